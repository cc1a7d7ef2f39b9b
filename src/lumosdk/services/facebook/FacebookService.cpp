/*
 * Fetches profiles from the social network and keeps them in the store, where a recent one saves
 * the next request. Requests and shared actions go out through the bridge, after
 * `addTrackingToData` has marked them with the referral and the user.
 */
#include "lumosdk/services/facebook/FacebookService.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/tracking/TrackingService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

static double now() {
    return double(World::current().clock.wallTime());
}

FacebookService &FacebookService::instance() {
    return World::current().get<FacebookService>();
}

std::vector<LumoFacebookProfile *> FacebookService::getCachedFacebookProfiles() const {
    return Store::instance().getModelsOfType<LumoFacebookProfile>();
}

LumoFacebookProfile *FacebookService::getCachedFacebookProfile(const QString &facebookId) const {
    return Store::instance().getModel<LumoFacebookProfile>(facebookId);
}

// Answers from the store while the profile's age is within the limit, which is multiplied by 1000
// to match the clock. A negative update time never counts as recent. `fields` matters only for a
// real request: a stored profile is returned whichever fields are asked for.
Future<LumoFacebookProfile *> FacebookService::getFacebookProfile(const QString &facebookId,
                                                                  const QStringList &fields) {
    LumoFacebookProfile *known = getCachedFacebookProfile(facebookId);
    if (known && known->updateTime() >= 0 && now() - known->updateTime() <= FACEBOOK_PROFILE_EXPIRATION_TIME * 1000)
        return Future<LumoFacebookProfile *>::completed(known);
    return Lumo::bridges().facebook->getUserInfo(facebookId, fields).map([this](const QJsonObject &answer) {
        // `true` stamps the profile with the current time, from which its age is counted on the
        // next call.
        LumoFacebookProfile *profile = processFacebookProfileData(answer, true);
        LumoSignalQueue::instance().releaseSignalDispatchQueue();
        return profile;
    });
}

Future<QJsonObject> FacebookService::sendRequest(const QString &message, const QStringList &friends,
                                                 const QJsonObject &custom, const QString &referral) {
    if (!Lumo::me()) {
        LUMO_LOG.error("FacebookService", "must be logged in to send a facebook request");
        return Future<QJsonObject>::failed();
    }
    return Lumo::bridges().facebook->inviteFriends(message, friends, addTrackingToData(custom, referral));
}

void FacebookService::shareAction(const QString &actionName, const QJsonObject &params, const QString &referral) const {
    Lumo::bridges().facebook->postOGAction(actionName, addTrackingToData(params, referral));
}

// Works on its own copy, so the caller's object stays as it was. The referral `wall` and the user
// `42` give the `ref` `wall__userId42`; with nobody signed in, the id at the end is left empty.
QJsonObject FacebookService::addTrackingToData(QJsonObject data, const QString &referral) const {
    const LumoMe *me = Lumo::me();
    data["ref"] = referral + "__userId" + (me ? me->id() : QString());
    const QString host = Lumo::app() ? Lumo::app()->host() : QString();
    // Every text contains the empty one, so without this return the loop would rewrite all values,
    // even those that are not text.
    if (host.isEmpty())
        return data;
    // `keys` returns a list of its own, so values can be replaced during the loop. Values that are
    // not strings read as empty text and are passed over.
    for (const QString &key : data.keys())
        if (const QString text = data.value(key).toString(); text.contains(host))
            data[key] = TrackingService::instance().addTrackingToURL(text, referral);
    return data;
}

// Returns null for a payload without an id, and makes no record then.
LumoFacebookProfile *FacebookService::processFacebookProfileData(const QJsonObject &payload, bool setUpdateTime) {
    const QString id = idOf(payload, u"facebookId");
    if (id.isEmpty())
        return nullptr;
    auto &profile = Store::instance().findOrCreate<LumoFacebookProfile>(id);
    if (setUpdateTime)
        profile.setUpdateTime(now());
    QJsonObject ours = payload; // under the names that the platform gives them
    ours["facebookId"] = id;
    // A name is copied only if the payload has it, so that a missing one does not reach the record
    // as an empty value.
    for (const auto &[theirName, ourName] : {std::pair("first_name", "firstName"), {"last_name", "lastName"}})
        if (payload.contains(QLatin1StringView(theirName)))
            ours[QLatin1StringView(ourName)] = payload[QLatin1StringView(theirName)];
    profile.take(ours);
    Store::instance().updateModel(profile);
    return &profile;
}

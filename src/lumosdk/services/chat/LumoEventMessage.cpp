/*
 * Gathers the display names of the people an event is about, from two lists in its content: the
 * ids of users, and the identifiers of people who are still pending. A name that isn't at hand is
 * left out. If it belongs to a Facebook profile, the profile is asked for and `updated` goes out
 * when it comes, so a listener has to ask for the names again.
 */
#include "lumosdk/services/chat/LumoEventMessage.h"

#include "lumosdk/services/connection/LumoDuo.h"
#include "lumosdk/services/facebook/FacebookService.h"
#include "lumosdk/services/user/UserService.h"

QStringList LumoEventMessage::usersNames() {
    QStringList names;
    const QStringList ids = getData("userIds").toVariant().toStringList();
    // Goes through the cached users and not the ids, so the names follow the order of the cache. A
    // user who is not cached or has no profile is passed over.
    for (const LumoUser *user : UserService::instance().getCachedUsers())
        if (ids.contains(user->id()) && user->profile())
            names << user->profile()->displayName();
    for (const QString &identifier : getData("pendingIdentifiers").toVariant().toStringList())
        if (const QString name = nameOf(identifier); !name.isEmpty())
            names << name;
    return names;
}

QString LumoEventMessage::nameOf(const QString &identifier) {
    const QLatin1StringView facebook(LumoDuo::FACEBOOK_PREFIX);
    if (!identifier.startsWith(facebook))
        return QString(identifier).remove(LumoDuo::PHONE_NUMBER_PREFIX).remove(LumoDuo::EMAIL_PREFIX);
    const QString id = identifier.mid(facebook.size());
    auto &service = FacebookService::instance();
    if (const LumoFacebookProfile *profile = service.getCachedFacebookProfile(id))
        return profile->displayName();
    service.getFacebookProfile(id).onSuccess([this](const LumoFacebookProfile *profile) {
        if (profile)
            updated.dispatch(this);
    });
    return {};
}

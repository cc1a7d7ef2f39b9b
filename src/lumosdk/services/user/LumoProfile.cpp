/*
 * Works out what to show of a user from the profile's own fields and, where these are empty, from
 * the contacts made with that user. The contact details are collected anew at each call through
 * the linked user, so they follow changes in its contacts without being stored here. The names
 * build on each other, with shortName() as the fallback of the longer ones.
 */
#include "lumosdk/services/user/LumoProfile.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/PersonName.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/connection/LumoDuo.h"
#include "lumosdk/services/user/LumoUser.h"

// `_user` and `_apps` have no further names, as they are linked in code by LumoUser::setProfile()
// and addApp().
const RecordClass LumoProfile::CLASS{
    "com.orbwell.lumosdk.services.user::LumoProfile",
    &LumoModel::CLASS,
    {
        field("_user", &LumoProfile::_user),
        field("_pictureURL", &LumoProfile::_pictureURL, {"pictureUrl"}),
        field("_location", &LumoProfile::_location, {"location"}),
        field("_firstName", &LumoProfile::_firstName, {"firstName"}),
        field("_lastName", &LumoProfile::_lastName, {"lastName"}),
        field("_userName", &LumoProfile::_userName, {"username"}),
        field("_facebookID", &LumoProfile::_facebookID, {"facebookId"}),
        field("_bio", &LumoProfile::_bio, {"bio", "description"}),
        field("_birthDate", &LumoProfile::_birthDate, {"birthdate"}),
        field("_gender", &LumoProfile::_gender, {"gender"}),
        field("_lastConnection", &LumoProfile::_lastConnection, {"lastConnection"}),
        field("_apps", &LumoProfile::_apps),
    },
};

namespace {

// What the contacts with a user know of him, each thing once.
QStringList known(const LumoUser *user, const QString &(LumoDuo::*identity)() const) {
    // Stays empty without a user. The order is that of the contacts, so the first entry comes from
    // the earliest contact that has one.
    QStringList all;
    if (user)
        for (const LumoDuo *duo : user->duos())
            if (const QString &one = (duo->*identity)(); !one.isEmpty() && !all.contains(one))
                all << one;
    return all;
}

} // namespace

QString LumoProfile::facebookID() const {
    // value(0) gives a null string for an empty list, where first() would not be allowed.
    return _facebookID.isEmpty() ? known(_user, &LumoDuo::facebookID).value(0) : _facebookID;
}

QString LumoProfile::pictureURL() const {
    return _pictureURL.isEmpty() ? Lumo::settings().facebookPicture(facebookID()) : _pictureURL;
}

QStringList LumoProfile::emails() const {
    return known(_user, &LumoDuo::email);
}

QStringList LumoProfile::phoneNumbers() const {
    return known(_user, &LumoDuo::phoneNumber);
}

QString LumoProfile::displayName() const {
    return PersonName::full(_firstName, _lastName, shortName());
}

QString LumoProfile::anonName() const {
    return PersonName::full(_firstName, PersonName::initial(_lastName), shortName());
}

// Listed by preference; an address or number from a contact stands in only after the names.
QString LumoProfile::shortName() const {
    return PersonName::anyOf({_firstName, _lastName, _userName, emails().value(0), phoneNumbers().value(0)});
}

// Relies on the app list, while lastTimeHasUsedApp() reads the connection times; the two come from
// different keys of the payload and may disagree.
bool LumoProfile::hasUsedApp(const QString &appId) const {
    return std::any_of(_apps.begin(), _apps.end(), [&](const LumoApp *app) { return app->id() == appId; });
}

// With times {"5": 100, "7": 300} the result is 300 without an id, 100 for "5" and -1 for "9".
// Only a null id means any app; an empty one that is not null is compared like the rest.
double LumoProfile::lastTimeHasUsedApp(const QString &appId) const {
    double last = -1;
    const QJsonObject times = _lastConnection.toObject();
    for (auto time = times.begin(); time != times.end(); ++time)
        if (appId.isNull() || time.key() == appId)
            last = std::max(last, loose::real(*time));
    return last;
}

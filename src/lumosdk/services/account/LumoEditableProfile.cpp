/*
 * Holds an editable copy of the user's profile next to a map of the changes, which is what gets
 * sent. The user is kept by reference and has to outlive the copy.
 */
#include "lumosdk/services/account/LumoEditableProfile.h"

#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"

LumoEditableProfile::LumoEditableProfile(const LumoMe &user)
    : LumoProfile(user.id())
    , _me(user) {
    reset();
}

void LumoEditableProfile::reset() {
    const LumoProfile &profile = *_me.profile();
    take({
        {"username", profile.userName()},
        {"firstName", profile.firstName()},
        {"lastName", profile.lastName()},
        {"birthdate", profile.birthDate()},
        {"gender", profile.gender()},
        {"location", profile.location()},
        {"description", profile.bio()},
    });
    _updateMap = {};
}

void LumoEditableProfile::change(const QString &key, const QString &current, const QString &value) {
    if (value == current)
        return;
    // Compared with the copy, not with the user: "Ann" to "Eve" and back leaves firstName "Ann" in
    // the map.
    _updateMap[key] = value;
    take({{key, value}});
}

bool LumoEditableProfile::setUserName(const QString &name) {
    const QString &current = _me.profile()->userName();
    if (name == current)
        return true;
    const bool canEdit = _me.account()->canEditUserName();
    // With canEdit false and the present name "1abc", which fails the check, the change is made,
    // yet the result is still false.
    if (canEdit || AccountService::instance().validateUsername(current) != LumoSdkFeedback::SUCCESS)
        change("username", userName(), name);
    return canEdit;
}

#include "lumosdk/services/account/LumoEditableProfile.h"

#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"
#include "lumosdk/services/user/LumoProfile.h"

LumoEditableProfile::LumoEditableProfile(const LumoMe &user)
    : _user(user)
    , _current{
          {"firstName", user.profile()->firstName()}, {"lastName", user.profile()->lastName()},
          {"birthdate", user.profile()->birthDate()}, {"gender", user.profile()->gender()},
          {"location", user.profile()->location()},   {"description", user.profile()->bio()},
      } {}

void LumoEditableProfile::change(const QString &key, const QString &value) {
    if (_current[key].toString() != value)
        _current[key] = _updateMap[key] = value;
}

bool LumoEditableProfile::setUserName(const QString &name) {
    const QString &current = _user.profile()->userName();
    if (name == current)
        return true;
    const bool canEdit = _user.account()->canEditUserName();
    if (canEdit || AccountService::instance().validateUsername(current) != LumoSdkFeedback::SUCCESS)
        _updateMap["username"] = name;
    return canEdit;
}

#include "lumosdk/services/login/LumoPotentialAccount.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/PersonName.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/app/LumoApp.h"

const RecordClass LumoPotentialAccount::CLASS{
    "com.orbwell.lumosdk.services.login::LumoPotentialAccount",
    &LumoModel::CLASS,
    {
        field("username", &LumoPotentialAccount::_username, {"username"}),
        field("firstName", &LumoPotentialAccount::_firstName, {"firstName"}),
        field("lastName", &LumoPotentialAccount::_lastName, {"lastName"}),
        field("pictureURL", &LumoPotentialAccount::_pictureURL, {"pictureUrl"}),
        field("facebookId", &LumoPotentialAccount::_facebookId, {"facebookId"}),
        field("email", &LumoPotentialAccount::_email, {"email"}),
        field("lastConnectionTime", &LumoPotentialAccount::_lastConnectionTime, {"lastConnectionTime"}),
        field("apps", &LumoPotentialAccount::_apps),
        field("loginMethods", &LumoPotentialAccount::_loginMethods, {"loginMethods"}),
        field("authToken", &LumoPotentialAccount::_authToken),
        field("authAppId", &LumoPotentialAccount::_authAppId, {"authAppId"}),
    },
};

QString LumoPotentialAccount::pictureURL() const {
    return _pictureURL.isEmpty() ? Lumo::settings().facebookPicture(_facebookId) : _pictureURL;
}

QString LumoPotentialAccount::displayName() const {
    return PersonName::full(_firstName, _lastName, shortName());
}

QString LumoPotentialAccount::shortName() const {
    return PersonName::anyOf({_firstName, _lastName, _username});
}

void LumoPotentialAccount::setAuthToken(const QString &token) {
    if (changeProperty(_authToken, token))
        changeIterableProperty(_loginMethods, {LOGIN_METHOD_SSO});
}

#include "lumosdk/services/account/LumoAccount.h"

#include "lumosdk/core/RecordClass.h"

const RecordClass LumoAccount::CLASS{
    "com.orbwell.lumosdk.services.account::LumoAccount",
    &LumoModel::CLASS,
    {
        field("authToken", &LumoAccount::_authToken, {"authToken"}),
        field("locale", &LumoAccount::_locale, {"locale"}),
        field("isNewAppUser", &LumoAccount::_isNewAppUser, {"isNewAppUser"}),
        field("canEditUserName", &LumoAccount::_canEditUserName, {"canEditUsername"}),
        field("hasPushEnabled", &LumoAccount::_hasPushEnabled, {"hasPushEnabled"}),
        // These come in an object of their own.
        field("appearInSearch", &LumoAccount::_appearInSearch, {"appearInSearch"}),
        field("showBirthdate", &LumoAccount::_showBirthdate, {"showBirthdate"}),
        field("showGender", &LumoAccount::_showGender, {"showGender"}),
        field("showLocation", &LumoAccount::_showLocation, {"showLocation"}),
        field("showLastName", &LumoAccount::_showLastName, {"showLastName"}),
        field("emails", &LumoAccount::_emails, {"emails"}),
        field("phoneNumbers", &LumoAccount::_phoneNumbers, {"phoneNumbers"}),
    },
};

void LumoAccount::setMainEmail(const QString &email) {
    QStringList emails = _emails;
    emails.removeAll(email);
    changeProperty(_emails, QStringList(email) + emails);
}

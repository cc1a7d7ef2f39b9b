/*
 * Ties the account's fields to the payload keys that fill them, and reorders the addresses when
 * another one becomes the main one. AccountRecords calls take twice for a payload, once with the
 * whole and once with its privacySettings. The table can therefore list flat keys: showGender
 * inside privacySettings is found by the second call.
 */
#include "lumosdk/services/account/LumoAccount.h"

#include "lumosdk/core/RecordClass.h"

// The keys have to match the payload letter by letter, and they can differ from the field:
// _canEditUserName is filled from canEditUsername.
const RecordClass LumoAccount::CLASS{
    "com.orbwell.lumosdk.services.account::LumoAccount",
    &LumoModel::CLASS,
    {
        field("_authToken", &LumoAccount::_authToken, {"authToken"}),
        field("_locale", &LumoAccount::_locale, {"locale"}),
        field("_isNewAppUser", &LumoAccount::_isNewAppUser, {"isNewAppUser"}),
        field("_canEditUserName", &LumoAccount::_canEditUserName, {"canEditUsername"}),
        field("_hasPushEnabled", &LumoAccount::_hasPushEnabled, {"hasPushEnabled"}),
        // These come in an object of their own.
        field("_appearInSearch", &LumoAccount::_appearInSearch, {"appearInSearch"}),
        field("_showBirthdate", &LumoAccount::_showBirthdate, {"showBirthdate"}),
        field("_showGender", &LumoAccount::_showGender, {"showGender"}),
        field("_showLocation", &LumoAccount::_showLocation, {"showLocation"}),
        field("_showLastName", &LumoAccount::_showLastName, {"showLastName"}),
        field("_contactRequestEmail", &LumoAccount::_contactRequestEmail, {"contactRequestEmail"}),
        field("_contactRequestNotif", &LumoAccount::_contactRequestNotif, {"contactRequestNotif"}),
        field("_newFriendEmail", &LumoAccount::_newFriendEmail, {"newFriendEmail"}),
        field("_newFriendNotif", &LumoAccount::_newFriendNotif, {"newFriendNotif"}),
        field("_newGroupMessageNotif", &LumoAccount::_newGroupMessageNotif, {"newGroupMessageNotif"}),
        field("_newMessageNotif", &LumoAccount::_newMessageNotif, {"newMessageNotif"}),
        field("_newVersionEmail", &LumoAccount::_newVersionEmail, {"newVersionEmail"}),
        field("_newVersionNotif", &LumoAccount::_newVersionNotif, {"newVersionNotif"}),
        field("_emails", &LumoAccount::_emails, {"emails"}),
        field("_phoneNumbers", &LumoAccount::_phoneNumbers, {"phoneNumbers"}),
    },
};

void LumoAccount::setMainEmail(const QString &email) {
    // Works on a copy, so that _emails changes in one step through changeProperty. From A, B, C
    // the choice of C makes C, A, B. An address that wasn't listed is put in front.
    QStringList emails = _emails;
    emails.removeAll(email);
    changeProperty(_emails, QStringList(email) + emails);
}

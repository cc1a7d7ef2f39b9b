#pragma once
#include "lumosdk/core/LumoModel.h"

#include <QStringList>

// The part of the signed-in user that nobody else sees.
class LumoAccount final : public LumoModel {
public:
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &authToken() const { return _authToken; }
    const QString &locale() const { return _locale; }
    bool isNewAppUser() const { return _isNewAppUser; } // uses this app for the first time
    bool canEditUserName() const { return _canEditUserName; }
    bool hasPushEnabled() const { return _hasPushEnabled; }

    bool appearInSearch() const { return _appearInSearch; }
    bool showBirthdate() const { return _showBirthdate; }
    bool showGender() const { return _showGender; }
    bool showLocation() const { return _showLocation; }
    bool showLastName() const { return _showLastName; }

    // The verified ones; the first is the main one.
    const QStringList &emails() const { return _emails; }
    const QStringList &phoneNumbers() const { return _phoneNumbers; }
    void setMainEmail(const QString &email);

private:
    QString _authToken, _locale;
    bool _isNewAppUser = false, _canEditUserName = true, _hasPushEnabled = false;
    bool _appearInSearch = false, _showBirthdate = false, _showGender = false, _showLocation = false,
         _showLastName = false;
    // Of what the user wants to hear. Only the database has a use for them.
    bool _contactRequestEmail = false, _contactRequestNotif = false, _newFriendEmail = false, _newFriendNotif = false,
         _newGroupMessageNotif = false, _newMessageNotif = false, _newVersionEmail = false, _newVersionNotif = false;
    QStringList _emails, _phoneNumbers;
};

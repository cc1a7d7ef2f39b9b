#pragma once
#include "lumosdk/core/LumoModel.h"

#include <QStringList>

class LumoApp;
class LumoUser;

// What everybody may know of a user.
class LumoProfile : public LumoModel {
public:
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    // None for somebody who is only known as the sender of a message.
    LumoUser *user() const { return _user; }
    const QString &userName() const { return _userName; }
    const QString &firstName() const { return _firstName; }
    const QString &lastName() const { return _lastName; }
    const QString &location() const { return _location; }
    const QString &bio() const { return _bio; }
    const QString &birthDate() const { return _birthDate; }
    const QString &gender() const { return _gender; }

    // The user's own, else the one through which a contact was made; null when there is none.
    QString facebookID() const;
    // The user's own picture, else the one at Facebook; null when there is none.
    QString pictureURL() const;
    // Those through which contacts were made.
    QStringList emails() const;
    QStringList phoneNumbers() const;
    bool hasEmail(const QString &email) const { return emails().contains(email); }
    bool hasPhoneNumber(const QString &number) const { return phoneNumbers().contains(number); }

    // "Ann Lee", "Ann L." and "Ann", or whatever is known in their place; "?" when nothing is.
    QString displayName() const;
    QString anonName() const;
    QString shortName() const;

    const std::vector<LumoApp *> &apps() const { return _apps; }
    bool hasUsedApp(const QString &appId) const;
    // In seconds since 1970; -1 when it is unknown. Without an id, of any app.
    double lastTimeHasUsedApp(const QString &appId = {}) const;

    void addApp(LumoApp *app) { changeIterableProperty(_apps, {app}); }

private:
    friend class LumoUser;

    LumoUser *_user = nullptr;
    QString _pictureURL, _location, _firstName, _lastName, _userName, _facebookID, _bio, _birthDate, _gender;
    QJsonValue _lastConnection;
    std::vector<LumoApp *> _apps;
};

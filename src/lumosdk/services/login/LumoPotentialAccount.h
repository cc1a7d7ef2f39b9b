#pragma once
#include "lumosdk/core/LumoModel.h"

#include <QStringList>

class LumoApp;

// An account that has signed in on this device, in any app of the family.
class LumoPotentialAccount final : public LumoModel {
public:
    static constexpr auto LOGIN_METHOD_FACEBOOK = "Facebook", LOGIN_METHOD_PASSWORD = "Password",
                          LOGIN_METHOD_SSO = "SSO";
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &firstName() const { return _firstName; }
    const QString &lastName() const { return _lastName; }
    const QString &username() const { return _username; }
    const QString &facebookId() const { return _facebookId; }
    const QString &email() const { return _email; }
    // The own one, else the one at Facebook; null when there is none.
    QString pictureURL() const;
    QString displayName() const;
    QString shortName() const;
    double lastConnectionTime() const { return _lastConnectionTime; }
    const std::vector<LumoApp *> &apps() const { return _apps; }
    const QStringList &loginMethods() const { return _loginMethods; }

    // With its token, the account is signed in at once.
    bool canLoginWithSSO() const { return !_authToken.isEmpty() && !_authAppId.isEmpty(); }
    const QString &authToken() const { return _authToken; }
    const QString &ssoAppId() const { return _authAppId; }

    void setAuthToken(const QString &token);
    void addApp(LumoApp *app) { changeIterableProperty(_apps, {app}); }

private:
    QString _authToken, _authAppId, _username, _firstName, _lastName, _pictureURL, _facebookId, _email;
    double _lastConnectionTime = 0;
    std::vector<LumoApp *> _apps;
    QStringList _loginMethods;
};

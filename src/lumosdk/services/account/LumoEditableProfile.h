#pragma once
#include <QJsonObject>

class LumoMe;

// What the signed-in user changes in the own profile, for `AccountService::updateMeProfile`.
class LumoEditableProfile {
public:
    explicit LumoEditableProfile(const LumoMe &user);

    // Says whether the account may still change its name. One that may not keeps it, unless it breaks today's rules.
    bool setUserName(const QString &name);
    void setFirstName(const QString &name) { change("firstName", name); }
    void setLastName(const QString &name) { change("lastName", name); }
    void setBirthDate(const QString &date) { change("birthdate", date); }
    void setGender(const QString &gender) { change("gender", gender); }
    void setLocation(const QString &location) { change("location", location); }
    void setBio(const QString &bio) { change("description", bio); }

    const LumoMe &user() const { return _user; }
    // The changed members of the payload.
    const QJsonObject &updateMap() const { return _updateMap; }

private:
    void change(const QString &key, const QString &value);

    const LumoMe &_user;
    QJsonObject _current, _updateMap;
};

#pragma once
#include "lumosdk/services/user/LumoProfile.h"

class LumoMe;

// A copy of the signed-in user's profile to edit, for `AccountService::updateMeProfile`.
class LumoEditableProfile final : public LumoProfile {
public:
    explicit LumoEditableProfile(const LumoMe &user);
    // Back to what the user has.
    void reset();

    // Says whether the account may still change its name. One that may not keeps it, unless it breaks today's rules.
    bool setUserName(const QString &name);
    void setFirstName(const QString &name) { change("firstName", firstName(), name); }
    void setLastName(const QString &name) { change("lastName", lastName(), name); }
    void setBirthDate(const QString &date) { change("birthdate", birthDate(), date); }
    void setGender(const QString &value) { change("gender", gender(), value); }
    void setLocation(const QString &place) { change("location", location(), place); }
    void setBio(const QString &text) { change("description", bio(), text); }
    // Only here; the platform learns of it through a pairing.
    void setFacebookID(const QString &id) { take({{"facebookId", id}}); }

    const LumoMe &me() const { return _me; }
    // The changed members of the payload.
    const QJsonObject &updateMap() const { return _updateMap; }

private:
    void change(const QString &key, const QString &current, const QString &value);

    const LumoMe &_me;
    QJsonObject _updateMap;
};

#pragma once
#include "lumosdk/core/LumoModel.h"

class LumoChat;
class LumoDuo;
class LumoProfile;

// Somebody whom the game has met. Contacts who are only known by an address have one as well, a placeholder.
class LumoUser : public LumoModel {
public:
    static constexpr auto PLACEHOLDER = "pending_"; // how the id of one begins
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    LumoProfile *profile() const { return _profile; }
    bool hasVIP() const { return _hasVip; }
    // Whether there is an account, so that this is no placeholder.
    bool isLumoUserCreated() const { return !id().startsWith(QLatin1StringView(PLACEHOLDER)); }

    // The contacts of the signed-in user with this one, in the order in which they became known.
    const std::vector<LumoDuo *> &duos() const { return _duos; }
    // The one between two accounts, which a conversation needs; or none.
    LumoDuo *defaultDuo() const;
    LumoChat *chat() const;
    bool blocking() const;
    // Whether a contact was made through this address or number.
    bool hasEmail(const QString &email) const;
    bool hasPhoneNumber(const QString &number) const;

    void setProfile(LumoProfile &profile);
    void setHasVIP(bool hasVip) { changeProperty(_hasVip, hasVip); }
    // Says whether the contact is new.
    bool addDuo(LumoDuo &duo);
    void removeDuo(LumoDuo &duo);

private:
    LumoProfile *_profile = nullptr;
    bool _hasVip = false, _deleted = false;
    std::vector<LumoDuo *> _duos;
};

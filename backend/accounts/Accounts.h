#pragma once
#include "accounts/LiveChannels.h"
#include "Call.h"
#include "facebook/Facebook.h"

namespace backend {

// Sign-up, log-in and the account itself. No mails are sent: whoever has given an address has read its mail a minute
// later, and an account without a password takes the first one that is typed at a log-in. One that has never played is
// still being made: its device signs in again without more ado, also when an answer was lost.
class Accounts {
public:
    Accounts(State &state, const LiveChannels &live, const Facebook &facebook)
        : _state(state)
        , _live(live)
        , _facebook(facebook) {}
    void addTo(Operations &platform, Operations &game);

    // As the link in the mail does.
    static void verify(Player &player);
    // Players choose a name once. Refuses one that may not be.
    static void rename(State &state, Player &player, const QString &name);

private:
    QJsonObject create(const Call &call);
    bool isBeingMade(const Player &player, const QString &device);
    QJsonObject signIn(Player &player, const QString &device);
    QJsonObject authenticate(const Call &call);
    Player &authenticateWithFacebook(const Call &call);
    QJsonObject update(const Call &call);
    QJsonObject initialise(const Call &call);
    QJsonObject accountsOn(const QString &device);
    QJsonObject pair(const Call &call);
    QJsonObject unpair(const Call &call);
    void connect(Player &player, const JsonReader &facebookAccount);
    Player *withEmail(const QString &email);
    Player *withFacebook(const QString &facebookId);

    State &_state;
    const LiveChannels &_live;
    const Facebook &_facebook;
};

} // namespace backend

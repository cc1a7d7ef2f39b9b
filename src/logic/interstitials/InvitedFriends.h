#pragma once
#include "logic/records/FacebookInvitation.h"

#include <functional>

class Game;

// Whom the player has invited for a free playlist, towards one goal. Once there are enough, the server is asked for the
// playlist, as often as it takes to hear yes or no: by its `v` it knows the claim, and answers as it did first.
class InvitedFriends {
public:
    InvitedFriends(Game &game, int goal);

    void add(const FacebookInvitation &invitation);
    // False when there are not enough. Without an answer they count as not allowed, and stay for the next time.
    bool claimPlaylist(std::function<void(bool isAllowed)> onEnd);

    const QStringList &ids() const { return _ids; }
    // Also of those invited for earlier goals.
    QStringList names() const { return _formerNames + _names; }

private:
    Game &_game;
    const int _goal;
    const QStringList _formerNames;
    QStringList _names, _ids, _requests;
};

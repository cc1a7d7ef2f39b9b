#pragma once
#include "logic/records/FacebookInvitation.h"
#include "util/Context.h"

#include <QJsonValue>

class Game;

// Whom the player has invited for a free playlist, towards one goal. Once there are enough, the server is asked for the
// playlist, as often as it takes to hear yes or no: by its `v` it knows the claim, and answers as it did first.
class InvitedFriends {
public:
    // With those for whom the last claim has had no answer.
    InvitedFriends(Game &game, int goal);

    void add(const FacebookInvitation &invitation);
    // False when there are not enough. Without an answer the playlist counts as not allowed, until the next time.
    bool claimPlaylist(std::function<void(bool isAllowed)> onEnd);

    const QStringList &ids() const { return _ids; }
    // Also of those invited for earlier goals.
    QStringList names() const { return _formerNames + _names; }

private:
    Game &_game;
    const int _goal;
    QStringList _formerNames, _names, _ids, _requests;
    QJsonValue _stamp; // the `v` of the claim that has had no answer
    Context _life;
};

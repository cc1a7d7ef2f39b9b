#pragma once
#include "platform/clips/Clip.h"

// The cell of an opponent: what the two players have won, and one button that says what comes next.
class PvpListElement final : public Clip {
public:
    enum State {
        PLAY_STATE,
        CHALLENGE_STATE, // the first quiz waits to be accepted
        NUDGE_STATE,
        WAITING_STATE, // nothing to do
        GAME_OVER_STATE,
        FB_CHALLENGE_STATE, // a player nearby
        BEST_MATCHES_STATE,
    };

    State currentState() const { return _state; }
    void updateState(State state);
    // The button turns into one that deletes, until the next `updateState`.
    void makeDeleteAppear(bool animated);

private:
    State _state = PLAY_STATE;
};

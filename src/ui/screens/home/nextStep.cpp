/*
 * Turns a challenge into the state of its cell, and the state of a cell into the caption on its
 * button.
 */
#include "ui/screens/home/nextStep.h"

#include "logic/records/PvPStatus.h"
#include "platform/World.h"
#include "ui/fill.h"

#include <map>

PvpListElement::State nextStep(const PvPStatus &challenge) {
    // Comes first, because a game that the opponent has deleted is over even when the turn would
    // be the player's.
    if (challenge.isOpponentDeleter())
        return PvpListElement::GAME_OVER_STATE;
    if (challenge.getIsUserTurn())
        return challenge.isFirstChallenge() ? PvpListElement::CHALLENGE_STATE : PvpListElement::PLAY_STATE;
    const bool canNudge = challenge.canNudge(World::current().clock.wallTime() / 1000);
    return canNudge ? PvpListElement::NUDGE_STATE : PvpListElement::WAITING_STATE;
}

void writeNextStep(PvpListElement &cell) {
    static const std::map<PvpListElement::State, QString> CAPTIONS{{PvpListElement::PLAY_STATE, "PLAY_BTN"},
                                                                   {PvpListElement::CHALLENGE_STATE, "ACCEPT_BTN"},
                                                                   {PvpListElement::NUDGE_STATE, "NUDGE_BTN"},
                                                                   {PvpListElement::GAME_OVER_STATE, "GAME_OVER_BTN"}};
    // This state has its caption in another text field than the rest. WAITING_STATE is not among
    // the captions, so nothing is written for it.
    if (cell.currentState() == PvpListElement::FB_CHALLENGE_STATE)
        fill(cell, {{"action.upperTextfield", "CHALLENGE_BTN"}});
    else if (const auto caption = CAPTIONS.find(cell.currentState()); caption != CAPTIONS.end())
        fill(cell, {{"action.textfield", caption->second}});
}

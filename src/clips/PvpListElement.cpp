/*
 * Shows a state as a frame of the cell and a label of its button.
 */
#include "clips/PvpListElement.h"

void PvpListElement::updateState(State state) {
    struct Look {
        int frame;
        const char *button; // none hides it
    };
    static constexpr Look LOOKS[]{
        {1, "PlayNormal"},     {2, "ChallengeNormal"},   {1, "NudgeNormal"}, {1, nullptr},
        {1, "GameOverNormal"}, {3, "FBChallengeNormal"}, {4, "BestNormal"},
    };
    // The state is the index, so the rows must keep the order of the enum: FB_CHALLENGE_STATE is 5
    // and gives frame 3 with "FBChallengeNormal".
    const auto [frame, button] = LOOKS[_state = state];
    gotoAndStop(frame);
    // Looked up after the change of frame, to get the button that belongs to the new one.
    Clip &action = *child<Clip>("action");
    action.visible = button;
    if (button)
        action.gotoAndStop(button);
}

void PvpListElement::makeDeleteAppear(bool animated) {
    Clip &action = *child<Clip>("action");
    action.visible = true;
    animated ? action.gotoAndPlay("DeletePlay") : action.gotoAndStop("DeleteNormal");
}

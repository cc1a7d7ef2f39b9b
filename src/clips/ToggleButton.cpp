/*
 * Turns touches into looks, and a click into the other state; when the finger leaves, the look
 * follows the state again.
 */
#include "clips/ToggleButton.h"

ToggleButton::ToggleButton() {
    on(Event::OVER,
       [this] { gotoAndStop(hasSelectedOverState && _state == SELECTED ? "selectedClicked" : "clicked"); });
    on(Event::DOWN, [this] { gotoAndStop("clicked"); });
    // Set up in the constructor, ahead of listeners from outside, so that they find the new state.
    on(Event::CLICK, [this] { setState(_state == SELECTED ? UNSELECTED : SELECTED); });
    on(Event::OUT, [this] { showState(); });
}

void ToggleButton::setState(const QByteArray &state) {
    _state = state;
    showState();
}

void ToggleButton::showState() {
    gotoAndStop(_state == SELECTED ? "selected" : "normal");
}

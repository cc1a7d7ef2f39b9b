/*
 * Shows frame 1 on OUT, 2 on OVER and UP, and 3 on DOWN.
 */
#include "platform/clips/SimpleButton.h"

SimpleButton::SimpleButton() {
    childrenTakeTouches = false;
    on(Event::OUT, [this] { gotoAndStop(1); });
    on(Event::OVER, [this] { gotoAndStop(2); });
    on(Event::DOWN, [this] { gotoAndStop(3); });
    on(Event::UP, [this] { gotoAndStop(2); });
}

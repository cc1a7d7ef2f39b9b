/*
 * Switches frames on touch; only OUT brings "normal" back.
 */
#include "clips/Button.h"

Button::Button() {
    on(Event::OVER, [this] { gotoAndStop("clicked"); });
    on(Event::DOWN, [this] { gotoAndStop("clicked"); });
    on(Event::OUT, [this] { gotoAndStop("normal"); });
}

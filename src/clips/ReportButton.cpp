/*
 * Follows the finger with its look until the first click, which switches off its own touches.
 */
#include "clips/ReportButton.h"

ReportButton::ReportButton() {
    childrenTakeTouches = false;
    const auto showIfActive = [this](const char *label) {
        return [this, label] {
            // Without this, the finger that leaves after the click would turn "feedback" back into
            // "normal".
            if (takesTouches)
                gotoAndStop(label);
        };
    };
    on(Event::OVER, showIfActive("clicked"));
    on(Event::DOWN, showIfActive("clicked"));
    on(Event::OUT, showIfActive("normal"));
    on(Event::CLICK, [this] {
        takesTouches = false;
        gotoAndStop("feedback");
    });
}

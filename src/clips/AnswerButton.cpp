/*
 * Sets a tint on OVER and the default one on OUT.
 */
#include "clips/AnswerButton.h"

AnswerButton::AnswerButton() {
    static constexpr Tint LIT{{1.2f, 1.2f, 1.2f}, {32, 24, 16}};
    on(Event::OVER, [this] { tint = LIT; });
    on(Event::OUT, [this] { tint = {}; });
}

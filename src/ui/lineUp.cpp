/*
 * Measures everything first and then places it from the start, half of the whole length before the
 * middle.
 */
#include "ui/lineUp.h"

#include "platform/text/Text.h"

void lineUp(const std::vector<Node *> &things, double gap, double middle) {
    constexpr double ROOM_FOR_THE_LAST_LETTER = 4;
    // Starting at -gap leaves one gap less than there are things: widths of 20 and 30 with a gap
    // of 10 make 60, so round a middle of 100 the first begins at 70.
    double width = -gap;
    for (Node *const thing : things) {
        if (auto *const text = dynamic_cast<Text *>(thing))
            text->setWidth(text->textWidth() + ROOM_FOR_THE_LAST_LETTER);
        width += thing->width() + gap;
    }
    double left = middle - width / 2;
    for (Node *const thing : things) {
        thing->x = left;
        left += thing->width() + gap;
    }
}

void stackUp(const std::vector<Text *> &texts, double gap, double middle) {
    double height = -gap;
    for (const Text *const text : texts)
        height += text->textHeight() + gap;
    double top = middle - height / 2;
    for (Text *const text : texts) {
        text->y = std::round(top);
        top += text->textHeight() + gap;
    }
}

/*
 * Writes the label first, as only then its final letter size and width are known for the placing.
 */
#include "ui/fillIconButton.h"

#include "platform/clips/Clip.h"
#include "platform/text/Text.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/lineUp.h"

void fillIconButton(Node &clip, const QByteArray &button, const QString &key, const QByteArray &labelName) {
    constexpr double GAP = 18, MIDDLE_OF_CAPITALS = 0.35; // above the line, in sizes of the letters
    fill(clip, {{button.isEmpty() ? labelName : button + '.' + labelName, key}});
    auto *const view = descendant<Clip>(clip, button);
    Text &label = *view->child<Text>(labelName);
    // Smaller letters would sit too high. Shrunk from 30 to 24 with a baseline at 24, the label
    // goes down by 6 * (1 - 0.35) = 3.9, which keeps the middle of its capitals in place.
    const double size = label.format().size, lost = label.defaultFormat().size - size;
    label.y += lost * (label.baseline() / size - MIDDLE_OF_CAPITALS);
    lineUp({view->child("icon"), &label}, GAP, view->canvas().width() / 2);
}

/*
 * Swaps the ending of the current label for that of its twin, and so keeps whichever look the
 * button has.
 */
#include "clips/PlayQuizButton.h"

PlayQuizButton::PlayQuizButton() {
    on(Event::OVER, [this] { changeLook("Normal", "Clicked"); });
    on(Event::DOWN, [this] { changeLook("Normal", "Clicked"); });
    on(Event::OUT, [this] { changeLook("Clicked", "Normal"); });
}

void PlayQuizButton::changeLook(const char *from, const char *to) {
    // A DOWN after an OVER finds "PlayClicked", which doesn't end in "Normal", and changes
    // nothing.
    if (const QByteArray label = currentLabel(); label.endsWith(from))
        gotoAndStop(label.chopped(qsizetype(qstrlen(from))) + to);
}

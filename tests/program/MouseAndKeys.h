#pragma once
#include "support/Hands.h"

class StageWidget;

// Plays at the window of the program, in real time.
class MouseAndKeys final : public Hands {
public:
    MouseAndKeys();

    const NodePtr &root() const override;
    void tap(const Node &node) override;
    void pressKey(int key, const QString &character = {}) override;
    // Throws when a text is missing on the display, and its key stands in its place.
    void wait(double milliseconds) override;
    void savePicture(const QString &name) override;
    // In a window that the phone has opened over the game, if there is one: takes the first choice.
    static void agree();
    void close();

private:
    StageWidget &_window;
};

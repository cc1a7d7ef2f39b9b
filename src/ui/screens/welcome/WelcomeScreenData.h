#pragma once
#include <QString>

// What the displays of the welcome screen hand on to each other.
struct WelcomeScreenData {
    QString email, login; // as far as they are known

    // Whether a tap counts. For half a second after one that does, the player may just have tapped twice.
    bool hasClickEnabled();

private:
    double _lastClick = -500; // by the clock
};

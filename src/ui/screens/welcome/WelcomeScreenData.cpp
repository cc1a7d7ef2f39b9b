/*
 * Decides for the whole welcome screen which taps count.
 */
#include "ui/screens/welcome/WelcomeScreenData.h"

#include "logic/sounds/SoundManager.h"
#include "platform/World.h"

bool WelcomeScreenData::hasClickEnabled() {
    constexpr double DELAY_BEFORE_CLICK = 500;
    const double now = World::current().clock.now();
    // After a tap at 1000, 1500 is refused and 1501 counts. Refused taps do not prolong the wait.
    if (now - _lastClick <= DELAY_BEFORE_CLICK)
        return false;
    _lastClick = now;
    SoundManager::play(SoundBundler::SoundButtonClick);
    return true;
}

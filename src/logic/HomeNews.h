#pragma once
#include "logic/Popups.h"
#include "util/Context.h"

#include <deque>

class ICurrentScreen;

// What the player must still be told, whatever they do as the answer comes: the result of the week, a present, how a
// purchase has ended. One after the other, as soon as the home list shows with nothing over it, or the screen that
// still waits for it.
class HomeNews {
public:
    explicit HomeNews(const ICurrentScreen &screen)
        : _screen(screen) {}

    void tell(
        Callback show, std::function<bool()> isAwaited = [] { return false; });
    // While another app is in front, and until the return has taken away what lay over the screen.
    void hold() { _isHeld = true; }
    bool isHeld() const { return _isHeld; }
    void goOn();
    // The display has changed, which is not the moment to change it once more.
    void onDisplayChanged();
    void forget() { _waiting.clear(); }

private:
    struct News {
        Callback show;
        std::function<bool()> isAwaited; // by the screen that shows
    };

    void tellNext();

    const ICurrentScreen &_screen;
    std::deque<News> _waiting;
    bool _isHeld = false;
    Context _life;
    SlotPtr _nextFrame;
};

#pragma once
#include "logic/Popups.h"
#include "util/Context.h"

#include <deque>

class ICurrentScreen;

// What the player must still be told, whatever they do as the answer comes: the result of the week, a present, how a
// purchase has ended. One after the other, as soon as the home list shows with nothing over it.
class HomeNews {
public:
    explicit HomeNews(const ICurrentScreen &screen)
        : _screen(screen) {}

    void tell(Callback show);
    // The display has changed, which is not the moment to change it once more.
    void onDisplayChanged();
    void forget() { _waiting.clear(); }

private:
    void tellNext();

    const ICurrentScreen &_screen;
    std::deque<Callback> _waiting;
    Context _life;
    SlotPtr _nextFrame;
};

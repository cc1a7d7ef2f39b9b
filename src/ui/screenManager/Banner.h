#pragma once
#include "util/Context.h"

// Asks for the banner of the advertisements one frame after there is room for it, and takes it away at once.
class Banner {
public:
    explicit Banner(std::function<bool()> hasRoom)
        : _hasRoom(std::move(hasRoom)) {}

    // After each change on the display.
    void update();

private:
    const std::function<bool()> _hasRoom;
    bool _isAskedFor = false;
    SlotPtr _nextFrame;
    Context _life;
};

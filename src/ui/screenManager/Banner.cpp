/*
 * Compares the room for a banner with what was last asked for, and calls the advertisements only
 * on a change.
 */
#include "ui/screenManager/Banner.h"

#include "logic/Game.h"

void Banner::update() {
    const bool hasRoom = _hasRoom();
    if (hasRoom == _isAskedFor)
        return;
    _isAskedFor = hasRoom;
    if (!hasRoom) {
        // There is a frame to remove here: `_isAskedFor` is true only after one was asked for.
        _nextFrame->remove();
        return Game::instance().adManager->hideBanner();
    }
    _nextFrame = _life.nextFrame([this] {
        // The room may be gone again by this frame. Then the flag falls back to false, so that a
        // later `update` can ask anew.
        _isAskedFor = _hasRoom();
        if (_isAskedFor)
            Game::instance().adManager->showBanner();
    });
}

/*
 * Runs the queued callbacks one by one. A look for the next waits for a frame, so what one has
 * just shown can cover the screen and hold back the rest.
 */
#include "logic/HomeNews.h"

#include "logic/screens/ICurrentScreen.h"

void HomeNews::tell(Callback show, std::function<bool()> isAwaited) {
    _waiting.push_back({std::move(show), std::move(isAwaited)});
    tellNext();
}

void HomeNews::goOn() {
    _isHeld = false;
    onDisplayChanged();
}

void HomeNews::onDisplayChanged() {
    if (!_waiting.empty() && (!_nextFrame || _nextFrame->isRemoved()))
        _nextFrame = _life.nextFrame([this] { tellNext(); });
}

void HomeNews::tellNext() {
    if (_isHeld || _screen.isCovered())
        return;
    const auto next =
        std::ranges::find_if(_waiting, [this](const News &news) { return _screen.isPlayScreen() || news.isAwaited(); });
    if (next == _waiting.end())
        return;
    // Taken out before it runs: `show` may call `tell`, which would make `next` invalid.
    const Callback show = std::move(next->show);
    _waiting.erase(next);
    show();
    onDisplayChanged();
}

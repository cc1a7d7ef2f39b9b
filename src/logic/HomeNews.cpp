#include "logic/HomeNews.h"

#include "logic/screens/ICurrentScreen.h"

void HomeNews::tell(Callback show) {
    _waiting.push_back(std::move(show));
    tellNext();
}

void HomeNews::onDisplayChanged() {
    if (!_waiting.empty() && (!_nextFrame || _nextFrame->isRemoved()))
        _nextFrame = _life.nextFrame([this] { tellNext(); });
}

void HomeNews::tellNext() {
    if (_waiting.empty() || !_screen.isHomeListFree())
        return;
    const Callback show = std::move(_waiting.front());
    _waiting.pop_front();
    show();
    onDisplayChanged();
}

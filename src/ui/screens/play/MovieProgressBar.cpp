/*
 * Shows the time of a film as a clip that a timer moves on.
 */
#include "ui/screens/play/MovieProgressBar.h"

#include "clips/Clips.h"
#include "ui/screens/play/QuestionLook.h"

MovieProgressBar::MovieProgressBar(Node &playZone)
    : _playZone(playZone) {
    // Frames count from 1: tick 1 shows frame 2, and tick 29, the last, frame 30.
    _timer.ticked.add([this] { _bar->gotoAndStop(_timer.count() + 1); });
}

void MovieProgressBar::show(const QuestionLook &look) {
    if (_bar)
        _bar->removeFromParent();
    _bar = Clips::make(look.progressBar);
    _bar->name = "movieProgressBar";
    _playZone.add(_bar);
}

void MovieProgressBar::start() {
    _timer.reset();
    _timer.start();
}

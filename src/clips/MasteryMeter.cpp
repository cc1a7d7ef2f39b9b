/*
 * Sends each star to the frame for its state: those below `_current` are mastered, the one at
 * `_current` is filled by percentage.
 */
#include "clips/MasteryMeter.h"

#include "platform/data/Loose.h"

namespace {

// The frames of a star that show how full it is, from 0 to 100 %.
constexpr int EMPTY = 9, FULL = 127;

} // namespace

Clip *MasteryMeter::star(int index) const {
    return child<Clip>("star" + QByteArray::number(index));
}

void MasteryMeter::setLevelAndCompletion(int level, double completion) {
    _current = std::clamp(level, 0, STARS);
    for (int i = 0; i < STARS; ++i)
        if (Clip *const one = star(i))
            i < _current ? one->gotoAndStop("Mastered") : one->gotoAndStop(1);
    // At level 0 with nothing done, the first star stays on frame 1 instead of going to EMPTY.
    if (_current > 0 || completion > 0)
        increaseCompletion(completion);
}

void MasteryMeter::increaseCompletion(double completion) {
    // 50 % gives 50 * 118 / 100 = 59, plus 9 is frame 68. Less than 0 or more than 100 % ends at 9
    // or 127.
    if (Clip *const star = currentStar())
        star->gotoAndStop(std::clamp(loose::int32(completion * (FULL - EMPTY) / 100) + EMPTY, EMPTY, FULL));
}

void MasteryMeter::playLevelUp(int newLevel, double completion) {
    if (Clip *const completed = star(newLevel - 1))
        completed->gotoAndPlay("Completed");
    // Moves on first, because the next call fills the star at `_current`: level 3 completes
    // "star2" and fills "star3".
    _current = newLevel;
    increaseCompletion(completion);
}

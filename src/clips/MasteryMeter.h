#pragma once
#include "platform/clips/Clip.h"

// Five stars: those that were mastered, and the one that is being filled.
class MasteryMeter final : public Clip {
public:
    // So many stars are full, and the next one to this percentage.
    void setLevelAndCompletion(int level, double completion);
    void increaseCompletion(double completion);
    // The last star of the new level is completed before the player's eyes, and the next one begins.
    void playLevelUp(int newLevel, double completion);

    // The one that is being filled; none when all are mastered.
    Clip *currentStar() const { return star(_current); }

private:
    static constexpr int STARS = 5;
    Clip *star(int index) const;

    int _current = 0;
};

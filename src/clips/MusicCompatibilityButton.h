#pragma once
#include "platform/clips/Clip.h"

// Leads to what two players have in common; looks warmer when that is much.
class MusicCompatibilityButton final : public Clip {
public:
    MusicCompatibilityButton() {
        for (const QByteArray &touch : {Event::OVER, Event::DOWN})
            on(touch, [this] { gotoAndStop("clicked"); });
        on(Event::OUT, [this] { showRange(); });
    }

    void setIsHighRange(bool isHighRange) {
        _isHighRange = isHighRange;
        showRange();
    }

private:
    void showRange() { gotoAndStop(_isHighRange ? "highRange" : "normal"); }

    bool _isHighRange = false;
};

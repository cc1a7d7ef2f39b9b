#pragma once
#include "platform/clips/Clip.h"

// Leads to what two players have in common; looks warmer when that is much.
class MusicCompatibilityButton final : public Clip {
public:
    void setIsHighRange(bool isHighRange) { gotoAndStop(isHighRange ? "highRange" : "normal"); }
};

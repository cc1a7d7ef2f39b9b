#pragma once
#include "platform/display/Node.h"

class PvPStatus;

// A panel of the statistics, with the opponent above its left half and the player above its right one.
class StatsPanel : public Node {
public:
    static constexpr double WIDTH = 606;

protected:
    StatsPanel(const PvPStatus &challenge, double height, double playersTop);

    // Where the content begins, below the two players.
    const double _contentTop;
};

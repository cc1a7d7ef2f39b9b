#pragma once
#include "logic/Logger.h"

// How far a player has come in a playlist.
struct MasteryItem {
    int level;         // 0 to 5
    double completion; // percent of the way to the next level; 100 and more once a level was won
    double increment;  // what one more mastery point adds to it

    void doIncrement() {
        completion += increment;
        Logger::info("MasteryItem increment", QString("%1, now %2").arg(increment).arg(completion));
    }
};

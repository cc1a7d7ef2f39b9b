#pragma once

// The player's best quiz of the week, and what it had to beat.
struct NewHighscore {
    int oldScore, newScore;
};

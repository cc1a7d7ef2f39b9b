#pragma once

// A window of another app has covered the game, which hears of it only now that it is gone: one that never answers must
// not keep it waiting.
void backToGame();

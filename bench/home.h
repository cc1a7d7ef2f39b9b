#pragma once

// Opens and scrolls the home list of a player with 500 games: milliseconds, and copies for a frame.
void measureHome();

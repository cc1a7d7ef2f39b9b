#pragma once
#include "logic/records/Movie.h"

// Plays it outside the game, in whatever the device has for that. A movie without one says so.
void openTrailer(const Movie &movie);

#pragma once
#include "platform/display/Node.h"

class Movie;

// The poster of a film as soon as it comes, round the middle of an empty part of a clip. It covers this much. When so
// few pixels are enough, it is made as small at once: later that would take its time in the midst of a movement.
void showArtwork(Node &holder, const Movie &movie, QSizeF covered, std::optional<QSize> mostPixels = {});

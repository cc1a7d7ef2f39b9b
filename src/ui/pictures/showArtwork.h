#pragma once
#include "platform/display/Node.h"

class Movie;

// The poster of a film as soon as it comes, round the middle of an empty part of a clip. It covers this much.
void showArtwork(Node &holder, const Movie &movie, QSizeF covered);

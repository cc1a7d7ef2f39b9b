#pragma once
#include "catalogue/Film.h"

namespace backend {

// Makes the ten seconds of a film with ffmpeg, large and small, as `596x446/ID.mp4` and `low/ID.mp4` in the folder.
// Takes a second or two. False when that has failed; the log tells why.
bool printFilm(const Film &film, const QString &folder);

} // namespace backend

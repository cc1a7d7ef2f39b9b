#pragma once
#include "catalogue/Film.h"

namespace backend {

inline constexpr int SOUND_RATE = 22050;

// Ten quiet seconds, 16 bits a sample, one channel: a tune that only this film has, and the sound of its weather.
QByteArray soundTrack(const Film &film);

} // namespace backend

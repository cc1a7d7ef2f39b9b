#pragma once
#include "platform/World.h"

namespace backend {

// Seconds by which the clock of whoever runs the stand-in is wrong, for tests.
inline double deviceAhead = 0;

// Seconds since 1970.
inline double exactTime() {
    return double(World::current().clock.wallTime()) / 1000 - deviceAhead;
}
inline qint64 now() {
    return qint64(exactTime());
}

// When the tournament ends that runs at this time: on Sundays at 20:00 UTC.
inline qint64 endOfWeek(qint64 time) {
    constexpr qint64 WEEK = 7 * 86400, FIRST_END = 3 * 86400 + 20 * 3600; // 1970 began on a Thursday
    return FIRST_END + ((time - FIRST_END) / WEEK + 1) * WEEK;
}

} // namespace backend

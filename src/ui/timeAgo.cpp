#include "ui/timeAgo.h"

std::pair<QString, qint64> timeAgo(qint64 seconds) {
    constexpr qint64 MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR;
    const auto rounded = [seconds](qint64 unit) { return (seconds + unit / 2) / unit; };
    if (seconds >= DAY + DAY / 2)
        return {"NB_DAYS", rounded(DAY)};
    if (seconds >= 23 * HOUR)
        return {"NB_DAY", 1};
    if (seconds > HOUR + HOUR / 2)
        return {"NB_HOURS", rounded(HOUR)};
    if (seconds >= 59 * MINUTE)
        return {"NB_HOUR", 1};
    if (seconds > MINUTE + MINUTE / 2)
        return {"NB_MINS", rounded(MINUTE)};
    return {"NB_MIN", 1};
}

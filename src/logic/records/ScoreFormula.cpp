/*
 * Computes points from time and combo, by a power formula for versions 0 and 1 and by
 * interpolating a table for others.
 */
#include "logic/records/ScoreFormula.h"

#include <cmath>
#include <QJsonArray>

int ScoreFormula::points(int time, int combo) const {
    time = std::max(time, 0);
    int left;
    // Version 1 falls more slowly after 4000 ms: both its branches give 6000 there, but it reaches
    // 0 at 20000 ms instead of 10000.
    if (version == 0)
        left = 10000 - time;
    else if (version == 1)
        left = time <= 4000 ? 10000 - time : int(7500 - 3.0 * time / 8);
    else
        return fromTable(time / 1000.0, combo);
    // With 8000 left, combo 0 gives 100 * 9 = 900, and combo 4 squares the 9 for 8100.
    return int(100 * std::pow((std::max(left, 0) + 1000) / 1000.0, 1 + 0.25 * combo));
}

int ScoreFormula::fromTable(double seconds, int combo) const {
    struct Point {
        explicit Point(const QJsonValue &pair)
            : time(loose::real(pair[0]))
            , points(loose::real(pair[1])) {}
        double time, points;
    };
    // The points on both sides of the time. Before the first one the first two count, after the last one none.
    const QJsonArray table = params.value("points").toArray();
    Point lower(table.first()), upper(table.last());
    for (const QJsonValue &pair : table) {
        const Point point(pair);
        if (point.time < seconds) {
            lower = point;
        } else if (point.time != lower.time) {
            // For a time before the first point, lower is still that point, so upper becomes the
            // second.
            upper = point;
            break;
        }
    }

    double points = 0;
    if (seconds == upper.time)
        points = upper.points; // which rounding might miss by one
    else if (upper.time != lower.time)
        points = lower.points + (upper.points - lower.points) * (seconds - lower.time) / (upper.time - lower.time);
    // Cutting before multiplying matters: 150.7 times 1.5 gives 225 this way, not 226.
    points = std::trunc(points);
    if (combo == 4 && params.has("lastComboMultiplier"))
        points = std::trunc(points * params.real("lastComboMultiplier"));
    return loose::int32(points + loose::real(params.value("combo")[combo]));
}

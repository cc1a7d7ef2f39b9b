#pragma once
#include "logic/records/PvPWeeklyStats.h"

#include <array>
#include <QPointF>

// Where the graph of games won shows what, in its own units.
struct GraphPlaces {
    static constexpr double HEIGHT = 172, RADIUS = 11; // of the graph, and of a point
    static constexpr int ROWS = 5;

    struct Week {
        int weeksAgo;
        QPointF opponent, user;
        bool areClose; // one can hardly be told from the other
    };
    std::array<int, ROWS> labels; // from the top row down
    std::vector<Week> weeks;      // oldest first
};
// The scale has room for all weeks, also for those that are too old to be shown.
GraphPlaces graphPlaces(PvPWeeklyStats::Weeks weeks);

// Those that the graph shows.
PvPWeeklyStats::Weeks lastWeeks(PvPWeeklyStats::Weeks weeks);

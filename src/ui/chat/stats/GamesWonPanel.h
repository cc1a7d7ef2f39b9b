#pragma once
#include "logic/records/Lists.h"
#include "ui/chat/stats/StatsPanel.h"

// How many games each player has won: in all, lately, and week by week on the graph.
class GamesWonPanel final : public StatsPanel {
public:
    static constexpr double HEIGHT = 462;

    GamesWonPanel(const PvPStatus &challenge, const WeeklyStatsList &weeks, const NodePtr &graph);
};

#pragma once
#include "logic/records/Lists.h"
#include "platform/display/Node.h"

class GameUser;
class MostSentPanel;
class WeeksGraph;

// What the player and one opponent have done against each other, week by week. It is 640 units wide, and empty until
// the weeks have come.
class StatsScreen final : public Node {
public:
    StatsScreen(std::shared_ptr<PvPStatus> challenge, const std::shared_ptr<GameUser> &user);

    // From the oldest week to the current one.
    void update(const WeeklyStatsList &weeks);
    // The number over a point of the graph goes by itself as the statistics leave the stage.
    void cleanupTooltip();

private:
    const std::shared_ptr<PvPStatus> _challenge;
    const std::shared_ptr<MostSentPanel> _mostSent;
    std::shared_ptr<WeeksGraph> _graph;
};

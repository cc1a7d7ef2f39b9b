#pragma once
#include "platform/display/Node.h"
#include "ui/chat/stats/graphPlaces.h"

class GraphPoint;
class StatsTooltip;

// The games that both players won in each of the last weeks. A tap on a point tells their number.
class WeeksGraph final : public Node {
public:
    explicit WeeksGraph(PvPWeeklyStats::Weeks weeks);
    void removeTooltip();

protected:
    void departed() override { removeTooltip(); }

private:
    void addRows(const GraphPlaces &places);
    void addLines(const GraphPlaces &places);
    void addDates(const GraphPlaces &places);
    void addPoints(const GraphPlaces::Week &week, const PvPWeeklyStats &stats);
    void showTooltip(const GraphPoint &point);

    std::shared_ptr<StatsTooltip> _tooltip; // on the stage itself, above all that scrolls
};

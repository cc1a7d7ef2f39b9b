/*
 * Turns scores into a scale of five rows and a place for each point of the last weeks.
 */
#include "ui/chat/stats/graphPlaces.h"

GraphPlaces graphPlaces(PvPWeeklyStats::Weeks weeks) {
    constexpr int ROWS = GraphPlaces::ROWS;
    constexpr double FIRST_X = 50, WEEK_WIDTH = 90, CLOSE = 20;
    int highest = 0, lowest = weeks.empty() ? 0 : weeks.front()->getMinScore();
    for (const auto &week : weeks) {
        highest = std::max(highest, week->getMaxScore());
        lowest = std::min(lowest, week->getMinScore());
    }
    // The top number is a multiple of 5 above the highest score. Scores from 3 to 12 give a top of
    // 15 and a step of 12 / 5 = 2, so the labels are 15, 13, 11, 9 and 7; a score of 3 would lie
    // at 207 and is held at 161.
    const int top = (highest / ROWS + 1) * ROWS;
    const int step = std::max(1, (top - lowest) / ROWS);

    GraphPlaces places;
    for (int row = 0; row < ROWS; ++row)
        places.labels[row] = top - row * step;
    // At the upper edge of the row with its number. Whatever is lower than the last row stands on the ground.
    const auto heightOf = [&](int score) {
        const double y = std::ceil(GraphPlaces::HEIGHT * (top - score) / (ROWS * step));
        return std::min(y, GraphPlaces::HEIGHT - GraphPlaces::RADIUS);
    };
    double x = FIRST_X;
    const auto shown = lastWeeks(weeks);
    for (size_t i = 0; i < shown.size(); ++i, x += WEEK_WIDTH) {
        const QPointF opponent(x, heightOf(shown[i]->opponentScore)), user(x, heightOf(shown[i]->userScore));
        places.weeks.push_back({int(shown.size() - 1 - i), opponent, user, std::abs(opponent.y() - user.y()) < CLOSE});
    }
    return places;
}

// The count is held to the size, as last() must not be asked for more than there is.
PvPWeeklyStats::Weeks lastWeeks(PvPWeeklyStats::Weeks weeks) {
    return weeks.last(std::min<size_t>(5, weeks.size()));
}

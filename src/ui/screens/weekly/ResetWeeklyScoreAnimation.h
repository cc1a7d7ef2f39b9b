#pragma once
#include "ui/screens/Screen.h"
#include "ui/screens/weekly/BeatenOpponents.h"
#include "ui/screens/weekly/WeekDiagram.h"

// What a week has brought, once it is over: the games, who was beaten, and popcorn for each of them.
class ResetWeeklyScoreAnimation final : public Screen {
public:
    // It may wait for what the server makes of the week.
    ResetWeeklyScoreAnimation(const ChallengeList &challenges, bool waitForData);

    bool isWaiting() const { return _isWaiting; }
    // Ends the waiting.
    void updateData(const ChallengeList &challenges);

private:
    void refresh() override;
    void departed() override;

    void start();
    void showBeaten();
    void showReward();
    void countPowerUps();
    void showOff();
    void leave();

    const std::shared_ptr<Clip> _view;
    LastWeek _week;
    bool _isWaiting, _wasShown = false;
    WeekDiagram _diagram{*_view};
    BeatenOpponents _beaten;
    NodePtr _band;
    SlotPtr _movingBand, _counting;
};

#pragma once
#include "logic/controller/AbstractController.h"

class WeeklyTournamentController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    // When the week ends, in seconds since 1970; 0 until the server has told.
    qint64 weeklyScoreResetTimestamp = 0;
    void setWeeklyScoreResetTimestamp(qint64 time);
    bool hasReachedEndTournament() const;

private:
    bool _isDeviceAhead = false; // its clock, of that of the server
};

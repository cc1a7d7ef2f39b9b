#pragma once
#include "logic/controller/AbstractController.h"

// The carousel of the home list: on which of its panels it opens, and how the player uses it.
class MultiBarController final : public AbstractController {
public:
    static constexpr auto HIGH_SCORE_PANEL = "HighScore", WEEKLY_TOURNAMENT_PANEL = "WeeklyTournamentPanel",
                          CROSS_PROMO_PANEL = "CrossPromoPanel";

    using AbstractController::AbstractController;

    // Once, after a new high score.
    void forceHighScorePanel() { _forceHighScorePanel = true; }
    QString getPanelNameToShow();

    void trackSwipingAction(const QString &defaultPanel);
    void trackClickOnCrossPromo(const QString &defaultPanel, const QString &trackingSuffix = {});

private:
    bool _forceHighScorePanel = false, _wasTournament = false;
};

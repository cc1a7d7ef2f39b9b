/*
 * Opens the carousel on the tournament and the cross-promotion panel in turn, unless a high score
 * has claimed the next opening, and logs displays, swipes and clicks.
 */
#include "logic/controller/MultiBarController.h"

#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"

QString MultiBarController::getPanelNameToShow() {
    const char *panel = HIGH_SCORE_PANEL;
    // Reads the claim and clears it in one step. A claimed opening leaves the turn as it was:
    // tournament, high score, cross-promotion.
    if (!std::exchange(_forceHighScorePanel, false)) {
        _wasTournament = !_wasTournament;
        panel = _wasTournament ? WEEKLY_TOURNAMENT_PANEL : CROSS_PROMO_PANEL;
    }
    _game.trackerManager->logEvent(AnalyticsConstants::MULTIBAR_DISPLAYED_EVENT, {{"panel", panel}});
    return panel;
}

void MultiBarController::trackSwipingAction(const QString &defaultPanel) {
    _game.trackerManager->logEvent(AnalyticsConstants::MULTIBAR_SWIPED_EVENT, {{"defaultPanel", defaultPanel}});
}

void MultiBarController::trackClickOnCrossPromo(const QString &defaultPanel, const QString &trackingSuffix) {
    QString type = defaultPanel == CROSS_PROMO_PANEL ? "default" : "swiped";
    // A suffix "x" gives "default-x" or "swiped-x".
    if (!trackingSuffix.isEmpty())
        type += '-' + trackingSuffix;
    _game.trackerManager->logEvent(AnalyticsConstants::CADENZO_CROSSPROMO_CLICKED_EVENT,
                                   {{"screen", "home"}, {"type", type}});
}

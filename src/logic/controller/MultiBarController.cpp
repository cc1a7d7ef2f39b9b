#include "logic/controller/MultiBarController.h"

#include "logic/Game.h"

QString MultiBarController::getPanelNameToShow() {
    const char *panel = HIGH_SCORE_PANEL;
    if (!std::exchange(_forceHighScorePanel, false)) {
        _wasTournament = !_wasTournament;
        panel = _wasTournament ? WEEKLY_TOURNAMENT_PANEL : CROSS_PROMO_PANEL;
    }
    _game.trackerManager->logEvent("MultiBar Displayed", {{"panel", panel}});
    return panel;
}

void MultiBarController::trackSwipingAction(const QString &defaultPanel) {
    _game.trackerManager->logEvent("MultiBar Swiped", {{"defaultPanel", defaultPanel}});
}

void MultiBarController::trackClickOnCrossPromo(const QString &defaultPanel, const QString &trackingSuffix) {
    QString type = defaultPanel == CROSS_PROMO_PANEL ? "default" : "swiped";
    if (!trackingSuffix.isEmpty())
        type += '-' + trackingSuffix;
    _game.trackerManager->logEvent("Cadenzo CrossPromo Clicked", {{"screen", "home"}, {"type", type}});
}

/*
 * Keeps three panels in a ring and slides them sideways. slide() changes `_current` at once,
 * step() then moves all panels a little in each frame, and setupMultiBar() finally puts them in
 * their exact places. That also lays a panel ready on either side for the next swipe. The
 * constructor leaves the panels where they are; the first layout comes with arrived().
 */
#include "ui/screens/home/Carousel.h"

#include "clips/Clips.h"
#include "clips/PowerUpCount.h"
#include "logic/controller/AchievementController.h"
#include "logic/controller/MultiBarController.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/managers/MobileAppsUtil.h"
#include "logic/values/PlayerNumbers.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/registerCountdownUI.h"

namespace {

constexpr double X_CENTRAL_POSITION = 26, MARGIN = 26;
// Five steps of 100 move the panels by 500. They need not end exactly in place, since
// setupMultiBar() sets the final positions.
constexpr double SLIDE_STEP = 100;
constexpr int SLIDE_LENGTH = 5; // frames

// The numbers are indexes into `_panels` and must follow its order. Any other name leads to the
// high score panel at 0.
int pageOf(const QString &panelName) {
    return panelName == MultiBarController::WEEKLY_TOURNAMENT_PANEL ? 1
           : panelName == MultiBarController::CROSS_PROMO_PANEL     ? 2
                                                                    : 0;
}

} // namespace

// Members are set up in the order of the class: `_panels` has to stand before the three
// references, and `_defaultPanelName` before `_current`.
Carousel::Carousel()
    : _defaultPanelName(Game::instance().multiBarController->getPanelNameToShow())
    , _panels{Clips::make("PlaylistHighScorePanel"), Clips::make("TournamentPanel"), Clips::make("CadenzoPromoPanel")}
    , _highScore(*_panels[0])
    , _tournament(*_panels[1])
    , _crossPromo(*_panels[2])
    , _dots(Clips::make("CarouselDots"))
    , _current(pageOf(_defaultPanelName))
    , _crossPromoCount(Game::instance().sessionController->getPendingGames()) {
    for (const auto &panel : _panels)
        add(panel);
    _dots->x = X_CENTRAL_POSITION;
    _dots->y = _highScore.canvas().height();
    add(_dots);
    onTap(_highScore, "achievementsButton", [] { Game::instance().achievementController->showAchievements(); });
    onTap(_crossPromo, "", [this] { onCrossPromoClick(); });
    on(Event::SWIPE, [this](const Event &swipe) { slide(swipe.swipeOffset); });
}

void Carousel::arrived() {
    setupMultiBar();
    fill(_highScore, {{"textfield", "WEEKLY_HIGHSCORE_LABEL"}});
    PlayerPicture::ofUser().showIn(*_highScore.child<Clip>("picture"));
    BestWeeklyScoreUIManager::show(
        _context, [this](int score) { write(_highScore, "bestWeeklyScore", BestWeeklyScoreUIManager::text(score)); });
    registerCountdownUI(_context, _tournament);
    setupCrossPromo();
}

void Carousel::setupMultiBar() {
    // The index wraps around: at 0 the previous panel is (-1 + 3) % 3 = 2 and the next is 1, so
    // the three are always different panels.
    Node &shown = panel(_current), &previous = panel(_current - 1), &next = panel(_current + 1);
    shown.x = X_CENTRAL_POSITION;
    // Each neighbour sits one margin away from the shown panel. With widths of 600, the previous
    // one starts at -600 and the next at 652.
    previous.x = X_CENTRAL_POSITION - MARGIN - previous.width();
    next.x = X_CENTRAL_POSITION + shown.width() + MARGIN;
    setTappable(_crossPromo, true);
    _dots->gotoAndStop(_current + 1);
}

void Carousel::slide(int direction) {
    if (direction == 0 || isSliding())
        return;
    // A swipe to the right (1) from panel 0 gives (0 - 1 + 3) % 3 = 2, one to the left (-1) gives
    // 1. The added 3 matters because % keeps the sign in C++.
    _current = (_current - direction + 3) % 3;
    _direction = direction;
    _framesLeft = SLIDE_LENGTH;
    // No tap opens the app while the panels move; setupMultiBar() allows it again.
    setTappable(_crossPromo, false);
    _slide = _context.frame([this] { step(); });
    if (!std::exchange(_hasSwipedMultiBarOnce, true))
        Game::instance().multiBarController->trackSwipingAction(_defaultPanelName);
}

void Carousel::step() {
    // The count is tested before it drops, so frames one to five move the panels and the sixth
    // ends the slide.
    if (_framesLeft-- > 0) {
        for (const auto &panel : _panels)
            panel->x += SLIDE_STEP * _direction;
    } else {
        _slide->remove();
        setupMultiBar();
    }
}

void Carousel::refreshCrossPromoCount(int count) {
    if (std::exchange(_crossPromoCount, count) != count)
        setupCrossPromo();
}

void Carousel::setupCrossPromo() const {
    // Pending games come first here, even without the app. onCrossPromoClick() asks for the app
    // first, so with 2 games and no app the panel tells of challenges while the click is tracked
    // as "not_installed".
    const QString key = _crossPromoCount > 0                    ? "CADENZO_CROSS_PROMO_CHALLENGES"
                        : MobileAppsUtil::hasCadenzoInstalled() ? "CADENZO_CROSS_PROMO_APP_NO_CHALLENGE"
                                                                : "CADENZO_CROSS_PROMO_NO_APP_NO_CHALLENGE";
    auto &count = *_crossPromo.child<PowerUpCount>("count");
    count.setCount(_crossPromoCount);
    count.visible = _crossPromoCount > 0;
    constexpr double MIDDLE = 44, END = 560, GAP = 20;
    Text &description = *_crossPromo.child<Text>("description");
    // The text ends 20 before the count or, when that is hidden, at 560. From x = 200 with the
    // count at 500 it gets 280, otherwise 360. The width comes first, because the line breaks
    // decide the height that is then centred.
    description.setWidth((count.visible ? count.x - GAP : END) - description.x);
    fill(_crossPromo, {{"description", key, "{nb}", QString::number(_crossPromoCount)}});
    stackUp({&description}, 0, MIDDLE);
}

void Carousel::onCrossPromoClick() const {
    const QString state = !MobileAppsUtil::hasCadenzoInstalled() ? "not_installed"
                          : _crossPromoCount > 0                 ? "pending_challenges"
                                                                 : "no_challenge";
    MobileAppsUtil::launchCadenzo();
    Game::instance().multiBarController->trackClickOnCrossPromo(_defaultPanelName, state);
}

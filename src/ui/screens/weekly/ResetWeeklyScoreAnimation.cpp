/*
 * Plays the result of the week along the timeline of one clip. start() writes the numbers and sets
 * the clip going; from then on the clip's own events call for the diagram, the pictures, the
 * sliding and the power-ups, and a tap on the next button leads on to the reward. A screen built
 * to wait holds still until updateData() brings the week. What runs by the frame hangs on
 * _context, and departed() releases the strip.
 */
#include "ui/screens/weekly/ResetWeeklyScoreAnimation.h"

#include "clips/Clips.h"
#include "clips/PowerUpCount.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/ScreenshotController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/records/ScreenshotData.h"
#include "logic/sounds/SoundManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/backKey.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"
#include "ui/takeScreenshot.h"
#include "ui/UIColor.h"
#include "util/UIUtils.h"

namespace {

constexpr double BAND_ABOVE_PICTURES = 20;
constexpr int BEHIND_ALL_BUT_THE_SCENERY = 1;

NodePtr sky() {
    const double width = UIUtils::stageWidth(), height = UIUtils::stageHeight();
    // The gradient is given in fractions of the shape, so its centre and reach fit a stage of
    // whatever size.
    QRadialGradient light({0.5, 0.5}, 0.5);
    light.setCoordinateMode(QGradient::ObjectBoundingMode);
    light.setColorAt(0, "#47E3F5");
    light.setColorAt(1, "#188FCD");
    auto sky = std::make_shared<Shape>();
    sky->draw(rectangle({0, 0, width, height}), light);
    return sky;
}

} // namespace

ResetWeeklyScoreAnimation::ResetWeeklyScoreAnimation(const ChallengeList &challenges, bool waitForData)
    : _view(Clips::make("WeeklyReward"))
    , _week(challenges)
    , _isWaiting(waitForData) {
    add(sky());
    _view->x = UIUtils::stageWidth() / 2.;
    _view->y = UIUtils::stageHeight() / 2.;
    _view->scaleX = _view->scaleY = UIUtils::scaleRatio();
    add(_view);
    // In the clip's units, half of what the stage has beyond the design: 1200 high at a scale of
    // 1, with a design of 1000, gives 600 - 500 = 100. Both headers move up by that much to meet
    // the top edge.
    const double aboveTheDesign = _view->y / _view->scaleY - UIUtils::DEFAULT_HEIGHT / 2.; // on tall phones
    for (const auto *part : {"scenery.header", "weeklyHeader"})
        descendant(*_view, part)->y -= aboveTheDesign;
    fill(*_view, {{"weeklyHeader.textfield", "WEEKLY_TOURNAMENT_RESULT_TITLE"},
                  {"WithText.textfield", "WITH_DESC"},
                  {"youWonAgainstText", "YOU_WON_AGAINST_DESC"},
                  {"powerupsTextfield", "POWER_UPS_EARNED"},
                  {"exitButton.textfield", "NEXT_BTN"}});
    fillIconButton(*_view, "showOffButton", "SHOW_OFF");
    // With nobody beaten there are no power-ups to show, so the next button leaves at once.
    onTap(*_view, {{"nextButton", [this] { _week.beaten.empty() ? leave() : showReward(); }},
                   {"showOffButton", [this] { showOff(); }},
                   {"exitButton", [this] { leave(); }}});

    // The handlers are in place before start() lets the clip run, so that none of its events is
    // missed.
    _view->on("DIAGRAM_ADDED", [this] { _diagram.show(_week, _context); });
    _view->on("YELLOW_BACKGROUND_ADDED", [this] { showBeaten(); });
    _view->on("WAITING_FOR_NEXT", [this] { _beaten.startSliding(_context); });
    _view->on("SWITCH_POWERUP", [this] {
        // showReward() makes this slot, so the event must not come before it.
        _movingBand->remove();
        _beaten.showRewards();
        SoundManager::play(SoundBundler::SoundPowerUpsWon);
    });
    _view->on("POWERUP_WON_ADDED", [this] { countPowerUps(); });
    if (!_isWaiting)
        start();
}

void ResetWeeklyScoreAnimation::updateData(const ChallengeList &challenges) {
    // Only the first call on a waiting screen counts. Later ones are ignored, so the numbers
    // cannot change while the animation runs.
    if (!std::exchange(_isWaiting, false))
        return;
    _week = LastWeek(challenges);
    start();
}

// Also when the player comes back from publishing the picture.
void ResetWeeklyScoreAnimation::refresh() {
    // Without photos, as on the first showing, this does nothing. After a return it starts the
    // strip again, which departed() had released.
    _beaten.startSliding(_context);
    if (!_isWaiting)
        return;
    registerBackButtonForAndroid(_context, [this] { leave(); });
    const bool isBack = std::exchange(_wasShown, true);
    // Leaving is put off by a frame, so that refresh() has ended before the screen changes.
    if (isBack && !Game::instance().homeRefresh->isAwaited()) // what it waits for came under another page
        _context.nextFrame([this] { leave(); });
}

void ResetWeeklyScoreAnimation::departed() {
    _beaten.release();
    Screen::departed();
}

void ResetWeeklyScoreAnimation::start() {
    constexpr double GAP = 8;
    write(*_view, "gamePlayed.textfield", QString::number(_week.gamesPlayed));
    write(*_view, "opponentNumber.textfield", QString::number(_week.opponents));
    fill(*_view, {{"gamesPlayedText.textfield", _week.gamesPlayed == 1 ? "ONE_GAME_PLAYED_DESC" : "GAME_PLAYED_DESC"},
                  {"peopleText.textfield", LastWeek::peopleKey(_week.opponents)}});
    std::vector<Node *> words;
    for (const auto *part : {"gamePlayed", "gamesPlayedText", "WithText", "opponentNumber", "peopleText"})
        words.push_back(_view->child(part)->child("textfield"));
    // Joins five separate fields into one centred sentence. It goes by their widths, so the texts
    // must have been written before.
    lineUp(words, GAP, 0);
    _view->gotoAndPlay(2);
}

void ResetWeeklyScoreAnimation::showBeaten() {
    constexpr double HEIGHT = 130;
    Node &pictures = *_view->child("pictureList");
    const double width = UIUtils::stageWidth() / UIUtils::scaleRatio();
    const auto band = std::make_shared<Shape>();
    // The clip is centred on the stage, hence the start at minus half the width, in the clip's
    // units.
    band->draw(rectangle({-width / 2, 0, width, HEIGHT}), QColor("#FDC83D"));
    band->y = pictures.y - BAND_ABOVE_PICTURES;
    _view->add(_band = band, BEHIND_ALL_BUT_THE_SCENERY);
    // With nobody beaten, BeatenOpponents writes a consolation instead of pictures, and this
    // heading would contradict it.
    _view->child("youWonAgainstText")->visible = !_week.beaten.empty();
    _beaten.show(_week, pictures);
}

void ResetWeeklyScoreAnimation::showReward() {
    _beaten.stopSliding();
    // The lines were added by code, so the timeline would not take them away.
    _diagram.removeLines();
    // The band is not part of the timeline either. While the clip moves the picture list, the band
    // is set after it each frame, until SWITCH_POWERUP ends that.
    _movingBand = _context.frame([this] { _band->y = _view->child("pictureList")->y - BAND_ABOVE_PICTURES; });
    _view->gotoAndPlay("ClickedNext");
}

void ResetWeeklyScoreAnimation::countPowerUps() {
    constexpr int STEPS = 5;
    auto &badge = *_view->child("powerupWon")->child<PowerUpCount>("deleteNumber");
    badge.setLineStyle(UIColor::POWER_UP_LINE_COLOR);
    badge.setFillColor(UIColor::POWER_UP_FILL_COLOR);
    badge.setCount(0);
    _counting = _context.frame([this, &badge, count = 0, left = STEPS]() mutable {
        // Divides what is left by the frames left. Seven wins show as 1, 2, 3, 5, 7; the last
        // division is by 1, so the count ends exactly on the wins despite the rounding.
        count += (_week.wins() - count) / left;
        badge.setCount(count);
        if (--left == 0)
            _counting->remove();
    });
}

void ResetWeeklyScoreAnimation::showOff() {
    Node *const buttons[]{_view->child("showOffButton"), _view->child("nextButton")};
    const auto setVisible = [&](bool isVisible) {
        for (Node *const button : buttons)
            button->visible = isVisible;
    };
    // The buttons are hidden just for the call of takeScreenshot(), and come back as soon as it
    // returns.
    setVisible(false);
    // The callback carries its own copy of the week, so the texts need nothing from the screen.
    takeScreenshot(*this, _context.guard([week = _week](const QImage &picture) {
        const ShareController &share = *Game::instance().shareController;
        Game::instance().screenshotController->showScreenshotPublishOptions(
            {.screenshot = picture,
             .description = share.getDescriptionForWeeklyTournamentOnFb(week.gamesPlayed, week.opponents, week.wins()),
             .twitterDefaultText = share.getDescriptionForWeeklyTournamentOnTwitter(week.gamesPlayed, week.wins())},
            "Reset Weekly score");
    }));
    setVisible(true);
}

void ResetWeeklyScoreAnimation::leave() {
    Game &game = Game::instance();
    // The menu comes first, so that the challenge details, shown for one random version alone,
    // open from there. The game is held by reference, and nothing of this screen is used
    // afterwards.
    game.goBackToMenuWithoutRefresh();
    if (GameConstants::instance().randomVersion == 1)
        game.pvpController->showNewChallengeDetails();
}

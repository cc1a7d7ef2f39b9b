/*
 * Swaps the bars under a finished game for a way on. show picks one offer through offerNext,
 * slides the old bars out to the left, hides them, and then slides the new buttons in; with
 * nothing to offer, or in the tutorial, it goes straight home. Whichever button is tapped,
 * _cleanup runs first, and after it no member is touched.
 */
#include "ui/screens/result/NextChallengeDisplay.h"

#include "clips/Clips.h"
#include "clips/PowerUpCount.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/TutorialController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/MobileAppsUtil.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

namespace {

constexpr double BEYOND_THE_STAGE = 370, PLACE = -303;

} // namespace

NextChallengeDisplay::NextChallengeDisplay(const std::shared_ptr<Clip> &gameOutro, NodePtr chatBox, NodePtr tutorialBox,
                                           Callback cleanup)
    : _gameOutro(gameOutro)
    , _nextChallengeButtons(Clips::make("NextChallengeActions"))
    , _chatBox(std::move(chatBox))
    , _tutorialBox(std::move(tutorialBox))
    , _cleanup(std::move(cleanup)) {}

void NextChallengeDisplay::show() {
    // In the tutorial offerNext isn't even called, so no offer is logged as displayed.
    if (Game::instance().tutorialController->isInTutorialMode() || !offerNext())
        return goHome();
    onTap(*_nextChallengeButtons, "homeButton", [this] { goHome(); });
    const NodePtr button = _gameOutro->child("nextButton")->shared_from_this();
    _nextChallengeButtons->x = BEYOND_THE_STAGE;
    _nextChallengeButtons->y = button->y;
    setTappable(*_nextChallengeButtons, false);
    _gameOutro->add(_nextChallengeButtons);

    std::vector<NodePtr> bars{button, _chatBox, _tutorialBox};
    // The boxes are optional, and slide uses its parts without a check for null.
    std::erase(bars, nullptr);
    // The bars start from their own x but share one step, which is reckoned from the chat box, or
    // from the button where there is none.
    slide(bars, (_chatBox ? _chatBox : button)->x, -UIUtils::stageWidth(), [this, bars] {
        for (const NodePtr &bar : bars)
            bar->visible = false;
        slide({_nextChallengeButtons}, BEYOND_THE_STAGE, PLACE, [this] {
            setTappable(*_nextChallengeButtons, true);
            Game::instance().askFacebookPublishPermissionsIfNecessary("send_challenge", {}, {});
        });
    });
}

// The first that applies wins: waiting challenges, then the music quiz if it has games and the
// constant allows it, then a new game. False means that nothing was offered.
bool NextChallengeDisplay::offerNext() {
    Game &game = Game::instance();
    const int pending = game.quizController->getPendingChallengeNumber();
    if (pending > 0) {
        offer(
            "nextButton", [this] { startNextChallenge(); }, "challengeCount", pending);
        fill(*_nextChallengeButtons, {{"nextButton.textfield", "NEXT_CHALLENGE_BTN"}});
        constexpr double GAP = 16;
        Node &button = *_nextChallengeButtons->child("nextButton"),
             &number = *_nextChallengeButtons->child("challengeCount");
        // The text is a child of the button while the count is its sibling, so both are first
        // placed as seen from the button, around its middle; then the count is moved by the
        // button's x.
        lineUp({button.child("textfield"), &number}, GAP, button.width() / 2);
        number.x += button.x; // which it lies upon
        return true;
    }
    const int musicGames = game.sessionController->getPendingGames();
    if (musicGames > 0 && GameConstants::instance().showCadenzoNextChallenge) {
        offer(
            "cadenzoPending", [this] { openMusicQuiz(); }, "cqCount", musicGames);
        game.trackerManager->logEvent(AnalyticsConstants::CADENZO_CROSSPROMO_DISPLAYED_EVENT, {{"screen", "next"}});
        return true;
    }
    if (!game.quizController->canShowCreateGameAfterChallenge())
        return false;
    offer("createGame", [this] { startNextChallenge(); });
    fill(*_nextChallengeButtons, {{"createGame.textfield", "START_GAME_BTN"}});
    game.trackerManager->logEvent(AnalyticsConstants::CREATE_PVP_DISPLAY_EVENT);
    return true;
}

void NextChallengeDisplay::offer(const QByteArray &button, const Callback &onTapped, const QByteArray &badge,
                                 int count) {
    constexpr QColor GREEN(0x79, 0xA5, 0x00), RING(0xEF, 0xEF, 0xEF), NUMBER(0x1D, 0x2B, 0x00);
    // Shows just the chosen button and its badge and hides the others named here; an empty badge
    // matches no name.
    for (const auto *name : {"nextButton", "challengeCount", "cadenzoPending", "cqCount", "createGame"})
        _nextChallengeButtons->child(name)->visible = name == button || name == badge;
    onTap(*_nextChallengeButtons, button, onTapped);
    if (badge.isEmpty())
        return;
    auto &number = *_nextChallengeButtons->child<PowerUpCount>(badge);
    number.takesTouches = number.childrenTakeTouches = false; // they are for the button beneath
    number.setFillColor(GREEN);
    number.setLineStyle(RING);
    number.child<Text>("textfield")->setColor(NUMBER);
    number.setCount(count);
}

void NextChallengeDisplay::goHome() {
    _cleanup();
    Game::instance().quizController->showInterstitialAndGoBackToMenu();
}

void NextChallengeDisplay::startNextChallenge() {
    _cleanup();
    Game::instance().quizController->startNewChallengeWithDifferentOpponent();
}

void NextChallengeDisplay::openMusicQuiz() {
    _cleanup();
    Game &game = Game::instance();
    game.goBackToMenuWithoutRefresh();
    MobileAppsUtil::launchCadenzo();
    game.trackerManager->logEvent(AnalyticsConstants::CADENZO_CROSSPROMO_CLICKED_EVENT, {{"screen", "next"}});
}

void NextChallengeDisplay::slide(const std::vector<NodePtr> &parts, double from, double to, Callback then) {
    constexpr int FRAMES_ALLOWED = 5;
    // The step is cut to whole units: from 370 to -303 it is -673 / 5 = -134.6, so -134. Five
    // frames bring the buttons to -300, and the sixth sets -303 exactly and ends the slide.
    const double step = std::trunc((to - from) / FRAMES_ALLOWED);
    _sliding = _context.frame([this, parts, to, step, then = std::move(then), left = FRAMES_ALLOWED]() mutable {
        const bool isThere = left-- == 0;
        for (const NodePtr &part : parts)
            part->x = isThere ? to : part->x + step;
        if (!isThere)
            return;
        // Removing the frame handler may destroy this lambda and what it holds, so the callback is
        // moved to a local first. It runs after the removal because it may start the next slide,
        // which puts a new handler into _sliding.
        const Callback next = std::move(then);
        _sliding->remove();
        next();
    });
}

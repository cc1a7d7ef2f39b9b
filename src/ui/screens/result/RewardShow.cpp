/*
 * Plays the rewards as one long clip and answers its events. The constructor fills the panels,
 * registers the handlers and starts the outro; from then on the events play sounds, count the
 * coins and give the button its next task. The coin part ends in showWeek(), either by a tap or
 * when the clip reaches its exit event, and there the button receives the callback that leads to
 * the next turn. A friend's bonus is an extra jump in between.
 */
#include "ui/screens/result/RewardShow.h"

#include "clips/Clips.h"
#include "clips/GameOutro.h"
#include "logic/quiz/QuizManager.h"
#include "logic/sounds/SoundManager.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/PlayerNumbers.h"
#include "platform/text/TextFitting.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "util/Tween.h"

#include <cmath>

namespace {

// The reel on which the clips of the quiz came.
void addReel(Node &holder) {
    const auto reel = Clips::make("Reel");
    reel->scaleX = reel->scaleY = 0.342;
    reel->y = -10;
    holder.add(reel);
}

} // namespace

// The outcome is computed from the member _quiz, as the parameter has been moved from by then.
// Members are initialised in the order of their declaration, so _quiz must stay declared before
// _outcome.
RewardShow::RewardShow(Context &scope, GameOutro &outro, std::shared_ptr<const QuizManager> quiz,
                       std::function<void()> callback)
    : _scope(scope)
    , _outro(outro)
    , _quiz(std::move(quiz))
    , _outcome(QuizOutcome::of(*_quiz))
    , _callback(std::move(callback)) {
    // A temporary is enough, since filling these panels uses none of the display's state.
    ScoreDisplay().setupFriendsAndUserPanel(*_quiz, *_outro.child<Clip>("friendsPanel"),
                                            *_outro.child<Clip>("userPanel"));
    fill(_outro, {{"fbSparkle.textfield", "X2_FRIEND_BONUS"}});
    verticalCenterTextfield(*descendant<Text>(_outro, "fbSparkle.textfield"));
    addReel(*_outro.child("reel"));
    showCoins(0);
    followCoins();
    followWeek();
    // Starts only after all handlers are registered, so that no event passes unheard.
    _outro.play();
}

void RewardShow::tapButton() {
    // The copy keeps the running function alive while setButton() replaces _onButton. Before the
    // first offer it is empty and a tap does nothing.
    if (const auto action = _onButton) // which may give it another one
        action();
}

void RewardShow::followCoins() {
    // The handlers outlive this call, so they capture the sound by value.
    const auto sound = [this](const char *event, SoundBundler::Sound played) {
        _outro.on(event, [played] { SoundManager::play(played); });
    };
    sound("PLAY_WIN_SOUND", SoundBundler::SoundWin);
    sound("PLAY_COIN_DROP_SOUND", _outcome.hasWon ? SoundBundler::SoundCoinDrop : SoundBundler::SoundLoseCoin);
    _outro.on("PLAY_COIN_DROP_SOUND", [this] { explainCoins(); });

    const auto title = [this](const char *event, const char *key) {
        _outro.on(event, [this, key] { fill(_outro, {{"titleBox.textfield", key}}); });
    };
    title("YOU_WON_ADDED", "YOU_WON");
    title("YOU_LOST_ADDED", "YOU_LOST");
    title("FRIEND_BONUS", "COIN_BONUS");

    for (const char *event : {"ENTER_WIN", "ENTER_LOST"})
        _outro.on(event, [this] { offerNextStep(); });
    // Whoever does not tap gets to the week as well, when the clip leaves this part.
    for (const char *event : {"EXIT_WIN", "EXIT_LOST"})
        _outro.on(event, [this] { showWeek(); });
    _outro.on("COINS_AMOUNT_ADDED", [this] { showCoins(0); });
    // Each event adds a single coin, so the clip sets both the pace and the final count.
    _outro.on("INCREMENT_CASH_AMOUNT", [this] { showCoins(_countedCoins + 1); });
}

void RewardShow::followWeek() {
    const auto panel = [this]() -> Clip & { return *_outro.child<Clip>("scorePanel"); };
    _outro.on("ENTER_SCORE", [=, this] { _week.setupWeeklyScorePanel(_scope, panel(), *_quiz, _outcome.hasWon); });
    _outro.on("UPDATE_COUNTER", [=, this] {
        SoundManager::play(SoundBundler::SoundNumChange);
        _week.updateCounter(panel(), _outcome.hasWon);
    });
}

// The coins are the player's already, so the counter ends on what they have.
void RewardShow::showCoins(int counted) {
    // With a balance of 120 and 20 coins earned, the counter starts at 100 and shows 120 after 20
    // steps.
    _countedCoins = counted;
    write(_outro, "coinsAmount.textfield",
          CashAmountUIManager::text(CashAmountUIManager::get() - _outcome.coins + counted));
}

// A friend's bonus is the second half.
void RewardShow::explainCoins() {
    // Of 20 coins a friend's quiz explains 10 at first and 20 once the bonus is claimed; other
    // quizzes explain 20 at once. An odd amount is rounded down, so 15 gives 7.
    const int coins = _outro.friendIsFB && !_isBonusClaimed ? _outcome.coins / 2 : _outcome.coins;
    write(_outro, "coinsExplanation.textfield",
          TranslationManager::getLabelledText("EARNED_COINS_LABEL", QString::number(coins)));
}

void RewardShow::offerNextStep() {
    if (_outro.friendIsFB)
        setButton(TranslationManager::getText("X2_FRIEND_BONUS_BTN"), [this] { claimBonus(); });
    else
        setButton(TranslationManager::getText("SKIP_BTN"), [this] { showWeek(); });
}

void RewardShow::claimBonus() {
    // Set before the jump, so that explainCoins() names the full amount from here on.
    _isBonusClaimed = true;
    setButton(TranslationManager::getText("SKIP_BTN"), [this] { showWeek(); });
    _outro.gotoAndPlay(_outcome.hasWon ? "facebookMultiplierWin" : "facebookMultiplierLose");
}

void RewardShow::showWeek() {
    setButton("Next Turn", _callback); // in every language
    constexpr double ABOVE_THE_STAGE = -330;
    const Node &title = *_outro.child("titleBox");
    // Read before the jump, which may move the title. If the title is not on stage yet, it starts
    // from above.
    const double height = _outro.isThere("titleBox") ? title.y : ABOVE_THE_STAGE;
    _outro.gotoAndPlay(_outcome.hasWon ? "WeeklyScoresWon" : "WeeklyScoresLose");
    // The reference now gives the height after the jump; if nothing has changed, there is nothing
    // to animate.
    if (height != title.y)
        letTitleDown(height);
}

// Whoever skips at once has not seen it yet. The light behind it follows by itself.
void RewardShow::letTitleDown(double from) {
    constexpr double MILLISECONDS = 250;
    Node *const title = _outro.child("titleBox");
    // The resting height is captured before the tween overwrites it. From -330 to a rest of 40, an
    // eased value of 0.5 gives -145 and 1 gives 40.
    Tween(_scope, MILLISECONDS, [=, rest = title->y, ease = Tween::makeElasticEase(0)](double progress) {
        title->y = std::round(from + (rest - from) * ease(progress)); // where its pictures stay the same
    }).play();
    _outro.child("starBurst")->visible = false;
}

// Text and action change together, so that a tap does what the button says.
void RewardShow::setButton(const QString &text, std::function<void()> action) {
    _outro.child<Clip>("nextButton")->gotoAndStop(1);
    write(_outro, "nextButton.textfield", text);
    _onButton = std::move(action);
}

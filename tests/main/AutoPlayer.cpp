/*
 * Plays the game by looking at the display. Between waits of 250 milliseconds it takes one step:
 * it answers an open question, fills in the login form, or taps the first known control within
 * reach. playUntil repeats such steps until a condition holds, while waitUntil and await only let
 * time pass. What is on the stage and not covered is decided by reach, on which the other choices
 * rest. The names of tapped controls are kept, both to tell where it got stuck and to choose the
 * way after a notice.
 */
#include "main/AutoPlayer.h"

#include "clips/AnswerButton.h"
#include "logic/Game.h"
#include "logic/quiz/QuizManager.h"
#include "logic/texts/TranslationManager.h"
#include "platform/text/Text.h"
#include "support/GameStage.h"
#include "util/UIUtils.h"

#include <stdexcept>

namespace {

// What closes one.
const QByteArrayList NOTICES{"button", "closeButton"};

// The first one that can be reached is tapped.
const QByteArrayList WAYS_ON{
    // a pop-up
    "button",
    "noButton",
    // the welcome to those who are known
    "account1Button",
    "LOG_IN_BTN",
    // the home list
    "action",
    "START_GAME_BTN",
    "randomButton",
    // the first quiz
    "TUTORIAL_START_CLIP_CENTER_DESCRIPTION",
    // the playlist
    "awesomeBTN",
    "genre1",
    // the result
    "NEW_HIGH_SCORE_SKIP",
    "previousChallengeAction",
    "nextButton",
    "exitButton", // of a week with wins
    "closeButton",
};

// By its name, or by these words.
void collect(const NodePtr &node, const QByteArray &name, const QString &words, std::vector<NodePtr> &found) {
    // Children of a hidden node cannot be seen either, so the whole branch is left out.
    if (!node->isShown())
        return;
    const auto *const text = dynamic_cast<const Text *>(node.get());
    // Empty words must match nothing, or every blank text would be found.
    if (node->name == name || (text && !words.isEmpty() && text->text() == words))
        found.push_back(node);
    for (const NodePtr &child : node->children())
        collect(child, name, words, found);
}

// Climbs towards the root. The parent itself counts as within; a null node, or a climb that ends
// without meeting the parent, gives false.
bool isWithin(const Node *node, const Node &parent) {
    while (node && node != &parent)
        node = node->parent();
    return node;
}

} // namespace

void AutoPlayer::playUntil(const std::function<bool()> &isReached, const QByteArray &favourite) {
    repeat([&] { goOn(favourite); }, isReached);
}

void AutoPlayer::waitUntil(const std::function<bool()> &isReached) {
    repeat([] {}, isReached);
}

Node &AutoPlayer::await(const QByteArray &name) {
    waitUntil([&] { return reach(name) != nullptr; });
    // The wait returns only once the node is in reach, and throws otherwise; nothing moves in
    // between, so this is not null.
    return *reach(name);
}

void AutoPlayer::repeat(const std::function<void()> &step, const std::function<bool()> &isReached) {
    constexpr int STEP = 250; // milliseconds
    // The condition is asked before the first step, so nothing is touched if it holds already.
    // With a patience of 1000 there are five steps, at 0 to 1000, and it gives up at 1250.
    for (double waited = 0; !isReached(); waited += STEP) {
        if (waited > _patience) {
            _hands.savePicture("Stuck");
            throw std::runtime_error(
                "Stuck after " + _taps.last(std::min<qsizetype>(_taps.size(), 20)).join(", ").toStdString() +
                "; the display says " + GameStage::textsIn(_hands.root()).join(" | ").toStdString());
        }
        step();
        _hands.wait(STEP);
    }
}

void AutoPlayer::tap(const QByteArray &name, const Node &node) {
    _taps << name;
    _hands.tap(node);
}

void AutoPlayer::goOn(const QByteArray &favourite) {
    // With rightAnswers at 3, position 2 is answered right and position 3 wrong. If no fitting
    // button is in reach, the other ways are tried.
    if (isQuestionOpen() && answer(Game::instance().quizManager->getCurrentQuestionPosition() < rightAnswers))
        return;
    if (reach("passwordTextField")) {
        const QStringList words = GameStage::textsIn(_hands.root());
        // Types only what the display does not show yet, since typing adds to what a field holds.
        if (!words.contains(email))
            _hands.type(*reach("emailTextField"), email);
        if (!words.contains("secret"))
            _hands.type(*reach("passwordTextField"), "secret");
        return choose("goButton");
    }
    // Whatever is put in front last is tried first: closeButton, then backButton, then the
    // favourite, then the fixed list.
    QByteArrayList ways = WAYS_ON;
    if (!favourite.isEmpty())
        ways.prepend(favourite);
    if (!_taps.isEmpty() && NOTICES.contains(_taps.last())) // then this was not the way
        ways.prepend("backButton");
    if (_taps.size() > 1 && NOTICES.contains(_taps.last()) && _taps[_taps.size() - 2] == "button")
        ways.prepend("closeButton"); // an offer that was declined, or could not be taken, is still there
    for (const QByteArray &name : ways)
        if (const Node *const node = reach(name))
            return tap(name, *node);
}

bool AutoPlayer::isQuestionOpen() {
    const auto &quiz = Game::instance().quizManager;
    return quiz && quiz->getHasQuizStarted() && !quiz->getHasAnsweredCurrentQuestion();
}

bool AutoPlayer::answer(bool isRight) {
    // The cast gives null both for a name out of reach and for a node of another class, and such
    // names are passed over.
    for (const char *const name : {"answer0", "answer1", "answer2", "answer3"})
        if (auto *const button = dynamic_cast<AnswerButton *>(reach(name));
            button && button->isRightAnswer == isRight) {
            // Goes past tap, so answers are not among the kept names.
            _hands.tap(*button);
            return true;
        }
    return false;
}

Node *AutoPlayer::reach(const QByteArray &name) const {
    std::vector<NodePtr> found;
    // A name without small letters, such as START_GAME_BTN, is also taken as the key of a text and
    // found by its translated words; action is found by name only.
    const bool isKey = name == name.toUpper();
    collect(_hands.root(), name, isKey ? TranslationManager::getText(name) : QString(), found);
    // Parents were collected before their children and earlier siblings before later ones, so now
    // the last come first.
    std::ranges::reverse(found);
    const QRectF stage(0, 0, UIUtils::stageWidth(), UIUtils::stageHeight());
    for (const NodePtr &node : found) {
        const QPointF middle = node->bounds(_hands.root().get()).center();
        // Words lie on what is tapped.
        const Node &target = node->name == name ? *node : *node->parent();
        // The middle must lie on the stage, and a tap there must land on the target or something
        // inside it. That leaves out nodes that have slid away or are covered, for instance by a
        // pop-up.
        if (stage.contains(middle) && isWithin(_hands.root()->hit(middle).get(), target))
            return node.get();
    }
    return nullptr;
}

/*
 * Lists the player's challenges and turns taps and strokes into the next step, a chat or a
 * deletion. Cells know only an index into `_challenges`, so the handlers look up the challenge
 * when they are called. `_deletable` is the one challenge whose cell offers to delete it; show()
 * and refresh() clear it. When the order has changed, isMeant() holds taps back for a moment, so
 * that none hits a cell that has just moved under the finger.
 */
#include "ui/screens/home/GameList.h"

#include "clips/Clips.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/screens/home/nextStep.h"
#include "ui/writeName.h"

namespace {

using State = PvpListElement::State;

void showDelete(PvpListElement &cell, bool animated) {
    cell.makeDeleteAppear(animated);
    fill(cell, {{"action.textfield", "DELETE_BTN"}});
}

// Words are in the letters of names, scores in those of numbers.
void showAsWords(Text &score, bool isWords) {
    // Sets font and size in either case, so a cell that goes from words to a number gets its look
    // back.
    TextFormat format = score.defaultFormat();
    format.font = isWords ? "Sansation Bold" : "Bebas Neue";
    format.size = isWords ? 28 : 36;
    score.setDefaultFormat(format);
}

// In the room that the score leaves.
void writeOpponent(PvpListElement &cell, const QString &name) {
    constexpr double GAP = 12;
    Text &field = *cell.child<Text>("friendsName");
    const Text &score = *cell.child<Text>("friendsScore");
    // Measures to where the digits begin, which takes a score aligned to the right. A field at
    // 400, 100 wide with 40 of text, begins at 460; less the gap of 12 and a name at 100, that
    // leaves 348.
    field.setWidth(score.mapTo(&cell, {score.width() - score.textWidth(), 0}).x() - GAP - field.x);
    writeName(cell, "friendsName", name);
}

// Whether the two have written to each other, and what the player has not read yet.
void showMessages(Node &cell, const PvPStatus &challenge) {
    constexpr auto BUBBLE = "messages";
    constexpr int MOST_TOLD = 99;
    // Cells are filled again and again; without this the bubbles would pile up.
    if (Node *const former = cell.child(BUBBLE))
        former->removeFromParent();
    const int unread = challenge.getUnreadMessageCount();
    if (unread <= 0 && !challenge.hasAlreadyChatAgainstOpponent())
        return;
    const auto bubble = Clips::make(unread > 0 ? "NewMessageBubble" : "ExistingMessageBubble");
    bubble->name = BUBBLE;
    bubble->x = 66.65;
    bubble->y = 5;
    // The bubble must not catch taps that are meant for the cell.
    bubble->takesTouches = bubble->childrenTakeTouches = false;
    // 99 is still told as it is, 100 becomes "+99".
    if (unread > 0)
        write(*bubble, "count.text", unread > MOST_TOLD ? "+99" : QString::number(unread));
    cell.add(bubble);
}

} // namespace

GameList::GameList(std::function<void()> onLeave, std::function<void()> onChat)
    : _onLeave(std::move(onLeave))
    , _onChat(std::move(onChat)) {}

void GameList::show(const Challenges &challenges) {
    const auto isSame = [](const auto &before, const auto &now) { return before->opponentId == now->opponentId; };
    // Compares the opponents place by place: A, B turning into B, A counts as a move, a new score
    // does not. The first filling of an empty list does not either, so taps work at once.
    if (!_challenges.empty() && !std::ranges::equal(_challenges, challenges, isSame))
        _movedAt = World::current().clock.now();
    // Has to be stored before the cells are shown, because fillCell() reads from it.
    _challenges = challenges;
    _deletable = nullptr;
    const auto cellOf = [](Clip &row) -> PvpListElement & { return static_cast<PvpListElement &>(row); };
    _cells->show(
        {.count = count(),
         .drawing = "PvpListElement",
         .fill = [this, cellOf](Clip &row, int entry) { fillCell(cellOf(row), entry); },
         .taps = {{"action", [this](int entry) { goOn(entry); }},
                  {"friendsPicture", [this](int entry) { chat(entry); }}},
         .swipe = [this, cellOf](Clip &row, int entry, int direction) { stroke(cellOf(row), entry, direction); }});
}

void GameList::refresh() {
    _deletable = nullptr;
    _cells->refresh();
}

void GameList::fillCell(PvpListElement &cell, int entry) const {
    const PvPStatus &challenge = *_challenges[size_t(entry)];
    const State state = nextStep(challenge);
    cell.updateState(state);
    writeNextStep(cell);
    showAsWords(*cell.child<Text>("friendsScore"), state == PvpListElement::CHALLENGE_STATE);
    if (state == PvpListElement::CHALLENGE_STATE)
        fill(cell, {{"friendsScore", "NEW_CHALLENGE"}});
    else
        write(cell, "friendsScore", QString::number(challenge.getOpponentScoreWithoutSpoiler()));
    // Comes after the score, whose written width decides how much room the name gets.
    writeOpponent(cell, challenge.getOpponentName());
    write(cell, "userScore", QString::number(challenge.getUserScoreWithoutSpoiler()));
    fill(cell, {{"userName", "ME"}, {"waitingTextfield", "THEIR_TURN_LABEL"}});
    PlayerPicture::of(challenge).showIn(*cell.child<Clip>("friendsPicture"));
    cell.child<Clip>("status")->gotoAndStop(challenge.isOpponentOnline ? 1 : 2);
    showMessages(cell, challenge);
    // Keeps the delete key through a redraw, without playing its appearance again.
    if (_challenges[size_t(entry)] == _deletable)
        showDelete(cell, false);
}

bool GameList::isMeant() const {
    constexpr double TO_SEE_IT = 500; // milliseconds
    // Without a move each tap counts. After one, a tap at 500 is still dropped and one at 501 goes
    // through.
    return !_movedAt || World::current().clock.now() - *_movedAt > TO_SEE_IT;
}

void GameList::goOn(int entry) {
    if (!isMeant())
        return;
    // Challenge and state are taken before `_onLeave()`, so a change to the list during that call
    // cannot put another opponent in this place.
    const auto challenge = _challenges[size_t(entry)];
    const State state = nextStep(*challenge);
    const Game &game = Game::instance();
    _onLeave();
    // An open delete key comes before the state: the same tap would otherwise nudge or start a
    // game.
    if (challenge == _deletable || state == PvpListElement::GAME_OVER_STATE)
        game.pvpController->showDeleteConfirmationPopup(challenge->opponentId);
    else if (state == PvpListElement::NUDGE_STATE)
        game.chatController->nudgeUser(challenge->opponentId);
    else
        game.quizController->startChallenge(challenge->opponentId);
}

void GameList::chat(int entry) const {
    if (!isMeant())
        return;
    _onChat();
    Game::instance().chatController->showChat(_challenges[size_t(entry)]->opponentId);
}

void GameList::stroke(PvpListElement &cell, int entry, int direction) {
    const auto challenge = _challenges[size_t(entry)];
    // A stroke here changes nothing at all; a delete key that is open in another cell stays open.
    if (challenge->isOpponentDeleter())
        return;
    // A second stroke on the same cell only closes it, as does a direction of 0. A stroke on
    // another cell moves the delete key there.
    const auto former = std::exchange(_deletable, nullptr);
    if (direction != 0 && challenge != former)
        _deletable = challenge;
    // Redraws the cells so that the former one loses its key. The list's own refresh() would not
    // do, as it clears `_deletable`, which may just have been set.
    if (former)
        _cells->refresh();
    if (_deletable)
        showDelete(cell, true);
}

/*
 * Decides what stands below the result and keeps track of it. The constructor picks at most one
 * bar, and put() hides the outro's button in its favour; giveWay() reverses that. A null _bar
 * therefore means that the outro's button is in charge, which shown() and isOutrosButton() rely
 * on. Every way on calls the same _next, while the chat buttons open the chat or explain why it is
 * closed.
 */
#include "ui/screens/result/ResultBar.h"

#include "clips/Clips.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/TutorialController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/quiz/QuizManager.h"
#include "logic/screens/IChatScreens.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/result/EndingChatBox.h"

ResultBar::ResultBar(Node &screen, Context &scope, const std::shared_ptr<Clip> &outro,
                     std::shared_ptr<QuizManager> quiz, Callback next)
    : _screen(screen)
    , _scope(scope)
    , _outro(outro)
    , _quiz(std::move(quiz))
    , _next(std::move(next)) {
    // The button is shown first as the fallback; put() hides it again if a bar is chosen.
    _outro->child("nextButton")->visible = true;
    fill(*_outro, {{"nextButton.textfield", _quiz->hasOpponentPlayed() ? "NEXT_BTN" : "DONE_BTN"}});
    // A missing status is replaced by a default one, so the checks below can always ask it.
    const ChatStatus chat = _quiz->getPvpStatus()->chatStatus.value_or(ChatStatus());
    // The order matters: a previous quiz gets its bar even during the tutorial. In the tutorial a
    // locked chat gets the tutorial bar, and in other cases the outro's button remains alone.
    if (_quiz->hasPreviousQuiz())
        addPreviousChallengeBar();
    else if (!Game::instance().tutorialController->isInTutorialMode())
        addChatBox();
    else if (chat.getState() == ChatStatus::SERVICE_UNAVAILABLE && chat.hasNotUnlockedChat())
        addTutorialBar();
}

Node &ResultBar::shown() const {
    return _bar ? *_bar : *_outro->child("nextButton");
}

void ResultBar::put(const NodePtr &bar, Node &into) {
    _outro->child("nextButton")->visible = false;
    into.add(bar);
    _bar = bar;
}

void ResultBar::giveWay() {
    // Must come before _bar is cleared, as shown() would then return the outro's button. Without a
    // bar, that button is hidden and shown again at once. The bar is only hidden, not removed.
    shown().visible = false;
    _bar = nullptr;
    _outro->child("nextButton")->visible = true;
}

void ResultBar::hideComment() {
    if (_unavailableComment)
        _unavailableComment->removeFromParent();
}

void ResultBar::addPreviousChallengeBar() {
    const auto bar = Clips::make("PreviousChallengeAction");
    fill(*bar, {{"nextButton.textfield", "NEXT_BTN"}});
    onTap(*bar, {{"nextButton", _next}, {"chatButton", [this] { showChat(); }}});
    put(bar, *_outro);
    showUnreadMessages(*bar->child("chatButton"));
}

void ResultBar::showUnreadMessages(Node &chatButton) const {
    const PvPStatus &challenge = *_quiz->getPvpStatus();
    const int unread = challenge.getUnreadMessageCount();
    // Without unread messages a badge still appears if the two have chatted before, but it carries
    // no number.
    if (unread == 0 && !challenge.hasAlreadyChatAgainstOpponent())
        return;
    const auto badge = Clips::make(unread > 0 ? "NewMessageBubble" : "ExistingMessageBubble");
    // 99 is written out, while 100 becomes "99+".
    if (unread > 0)
        write(*badge, "count.text", unread > 99 ? "99+" : QString::number(unread));
    // Centres the badge on the button's corner: with a button 80 wide and a badge of 20 by 20, x
    // is 70 and y is -10.
    badge->x = chatButton.width() - badge->width() / 2;
    badge->y = -badge->height() / 2;
    chatButton.add(badge);
}

void ResultBar::addTutorialBar() {
    const Node &button = *_outro->child("nextButton");
    tutorialBar = Clips::make("TutorialSendChallenge");
    // The bar joins the same parent as the button, so it can take over its coordinates unchanged.
    tutorialBar->x = button.x;
    tutorialBar->y = button.y;
    fill(*tutorialBar, {{"nextButton.textfield", _quiz->hasOpponentPlayed() ? "NEXT_BTN" : "DONE_BTN"}});
    onTap(*tutorialBar, "nextButton", _next);
    onTap(*tutorialBar, "chatButton", [this] {
        const ChatStatus &chat = *_quiz->getPvpStatus()->chatStatus;
        Game::instance().chatScreens.showInfoChatMessageEnabledInPopup(
            _quiz->getOpponentName(), chat.getNumberMatchBeforeUnlock(), chat.getRequiredNumberMatchToUnlock());
    });
    put(tutorialBar, *_outro);
}

void ResultBar::addChatBox() {
    chatBox = std::make_shared<EndingChatBox>(_quiz->getPvpStatus());
    chatBox->name = "chatBox";
    // The box is added to the screen, not to the scaled outro, so the button's height has to be
    // converted: an outro at 400 with scale 1.5 and a button at 200 give 700.
    chatBox->y = _outro->y + _outro->child("nextButton")->y * _outro->scaleY;
    chatBox->registerNextButtonCliked(_next);
    chatBox->registerTextBoxClicked([this] { showChat(); });
    chatBox->registerOpponentUnavailableClicked([this] { explainUnavailableOpponent(); });
    put(chatBox, _screen);
}

// The first message is about the quiz just played.
void ResultBar::showChat() {
    // The exchange returns the old flag and sets it, so only the first call passes the quiz's
    // creation time. With a previous quiz it is not reached and the flag stays as it was.
    const bool isAboutThisQuiz = !_quiz->hasPreviousQuiz() && !std::exchange(_hasAlreadyClickOnChatBox, true);
    Game &game = Game::instance();
    game.trackerManager->logEvent(AnalyticsConstants::SHOW_CHAT_SCREEN_EVENT, {{"from", "quizResult"}});
    game.chatController->showChat(_quiz->getOpponentId(),
                                  isAboutThisQuiz ? QString::number(_quiz->getQuiz()->createdAt) : QString());
}

void ResultBar::explainUnavailableOpponent() {
    constexpr double OPPONENT_UNAVAILABLE_SHOWING_TIME = 10'000, GAP = 16;
    // Comes first, so that shown() below is the outro's button, in whose coordinates the comment
    // is placed.
    giveWay();
    _unavailableComment = Clips::make("CommentChatOpponentUnavailable");
    fill(*_unavailableComment,
         {{"titleTextfield", "OPPONENT_UNAVAILABLE_TITLE"},
          {"descriptionTextfield", "OPPONENT_UNAVAILABLE_DESCRIPTION", "{opponentName}", _quiz->getOpponentName()}});
    _unavailableComment->x = -_unavailableComment->width() / 2;
    // A button at 200 and a comment 80 high give 104, which leaves the gap of 16 between them.
    _unavailableComment->y = shown().y - _unavailableComment->height() - GAP;
    _outro->add(_unavailableComment);
    _scope.after(OPPONENT_UNAVAILABLE_SHOWING_TIME, [this] { hideComment(); });
}

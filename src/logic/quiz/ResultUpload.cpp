#include "logic/quiz/ResultUpload.h"

#include "logic/controller/AchievementController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/records/Friend.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"

ResultUpload::ResultUpload(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] {
        _next = Next::Nothing;
        _state = State::Idle;
    });
}

void ResultUpload::start(const QJsonObject &result, const std::shared_ptr<Friend> &invited) {
    _result = result;
    _invited = invited;
    if (invited)
        _state = State::Inviting;
    else
        send(State::Sending);
}

void ResultUpload::onInvitationEnded(const QString &requestId) {
    if (_state != State::Inviting)
        return;
    if (!requestId.isEmpty())
        _result["inviteData"] = QJsonObject{
            {"fbName", _invited->getFullName()}, {"fbPictureUrl", _invited->pictureUrl}, {"fbRequestId", requestId}};
    send(State::Sending);
}

void ResultUpload::goOnWith(Next next) {
    _next = std::max(_next, next);
    onInvitationEnded({}); // the player has gone on without it
}

void ResultUpload::send(State state) {
    _state = state;
    _game.serverCallManager.sendQuizResult(
        _result, [this](const JsonReader &answer) { onDelivered(answer); }, [this] { onFailed(); });
}

void ResultUpload::onDelivered(const JsonReader &answer) {
    GameUser &user = *_game.getUser();
    _game.achievementController->handleAchievementResponse(answer);
    const QJsonValue cash = answer.value("cash");
    if (cash.isDouble() && cash.toDouble() == cash.toInt())
        user.setCash(cash.toInt());
    user.clearQuizProgressWith(_result["opponentId"].toString());
    end();
}

void ResultUpload::onFailed() {
    const QString title = TranslationManager::getText("CONNECTION_ERROR_POPUP_TITLE");
    if (_state == State::Retrying) {
        _state = State::Idle;
        return _game.currentScreen.showOneButtonPopup(
            {.title = title,
             .text = TranslationManager::getText("CHECK_NETWORK_ERROR_POPUP_BODY"),
             .onButton =
                 [this] {
                     _next = Next::Nothing;
                     _game.goBackToMenu();
                 },
             .isError = true,
             .onDropped = [this] { end(); }});
    }
    _state = State::AskingToRetry;
    _game.currentScreen.showOneButtonPopup({.title = title,
                                            .text = TranslationManager::getText("SEND_CHALLENGE_FAIL_POPUP_BODY"),
                                            .onButton = [this] { send(State::Retrying); },
                                            .buttonText = TranslationManager::getText("RETRY_BTN"),
                                            .isError = true,
                                            .onDropped = [this] { end(); }});
}

// Delivered or not: the answers that did not get through are kept, and sent when the quiz comes again.
void ResultUpload::end() {
    _state = State::Idle;
    const Next next = std::exchange(_next, Next::Nothing);
    if (next == Next::Quiz && _game.quizController->loading.isAwaitingQuiz())
        _game.quizController->loading.fetchQuiz();
    else if (next != Next::Nothing)
        _game.homeRefresh->getUserData(HomeRefresh::CHANGE);
}

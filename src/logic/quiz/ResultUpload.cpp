#include "logic/quiz/ResultUpload.h"

#include "logic/controller/AchievementController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/server/Errors.h"
#include "logic/texts/TranslationManager.h"
#include "platform/time/isRecent.h"

ResultUpload::ResultUpload(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] {
        _next = Next::Nothing;
        _state = State::Idle;
        _kept.clear();
    });
}

void ResultUpload::start(const QJsonObject &result, qint64 quizArrival, const std::shared_ptr<Friend> &invited) {
    _result = result;
    _quizArrival = quizArrival;
    _invited = invited;
    onResultShown();
    keep();
    if (invited)
        _state = State::Inviting;
    else
        send(State::Sending);
}

void ResultUpload::onInvitationEnded(const QString &requestId) {
    if (_state != State::Inviting)
        return;
    if (!requestId.isEmpty()) {
        _result["inviteData"] = QJsonObject{
            {"fbName", _invited->getFullName()}, {"fbPictureUrl", _invited->pictureUrl}, {"fbRequestId", requestId}};
        keep();
    }
    send(State::Sending);
}

void ResultUpload::onResultShown() {
    _screen = _game.screenNumber();
}

void ResultUpload::goOnWith(Next next) {
    _next = std::max(_next, next);
    onInvitationEnded({}); // the player has gone on without it
}

void ResultUpload::onChallengesKnown() {
    QJsonObject &unsent = _game.getUser()->unsentResults;
    for (const QString &opponentId : unsent.keys()) {
        const JsonReader result(unsent.value(opponentId));
        const auto challenge = _game.pvpController->getPvpStatus(opponentId);
        if (!challenge || !challenge->quiz || !isFor(*challenge->quiz, result)) {
            unsent.remove(opponentId);
            continue;
        }
        challenge->quiz->setPlayed();
        if (!result.has("hasWon"))
            continue;
        challenge->updatePlayerAndOpponentScores(result.flag("hasWon"));
        _game.getUser()->setCash(_game.getUser()->cash() + result.int32("coins"));
    }
    _kept = unsent.keys();
    if (!_game.quizManager)
        sendNextKept();
}

void ResultUpload::sendNextKept() {
    while (_state == State::Idle && !_kept.isEmpty()) {
        _result = _game.getUser()->unsentResults.value(_kept.takeFirst()).toObject();
        if (_result.isEmpty()) // its game has been deleted
            continue;
        _state = State::SendingKept;
        submit();
    }
}

bool ResultUpload::sendBeforeQuiz(const QString &opponentId) {
    const QJsonObject result = _game.getUser()->unsentResults.value(opponentId).toObject();
    if (result.isEmpty())
        return false;
    start(result, 0);
    goOnWith(Next::Quiz);
    return true;
}

// Until the server has it, also when the game ends before.
void ResultUpload::keep() const {
    GameUser &user = *_game.getUser();
    user.unsentResults[_result["opponentId"].toString()] = _result;
    user.storeLocally();
}

void ResultUpload::send(State state) {
    constexpr qint64 SURELY_WAITS = 600; // seconds after the quiz has come
    _state = state;
    const bool isSure = isRecent(_quizArrival, World::current().clock.wallTime() / 1000, SURELY_WAITS);
    if (isSure && state == State::Sending)
        submit();
    else
        askWhatWaits();
}

void ResultUpload::submit() {
    QJsonObject result = _result;
    for (const char *ofDevice : {"createdAt", "hasWon", "coins"})
        result.remove(ofDevice);
    _game.serverCallManager.sendQuizResult(
        result,
        [this, changes = _game.serverCallManager.changes()](const JsonReader &answer) {
            _game.homeRefresh->takeFigures(answer, changes);
            onAnswer(answer);
        },
        [this] { onFailed(); });
}

void ResultUpload::askWhatWaits() {
    _game.serverCallManager.getUserData(
        _game.getUserId(), _game.deviceToken, {},
        [this](const JsonReader &answer) { answer.isSent("pvp") ? onWaitingKnown(answer) : onFailed(); },
        [this] { onFailed(); });
}

void ResultUpload::onWaitingKnown(const JsonReader &playerData) {
    const JsonReader result(_result);
    const QString opponentId = result.text("opponentId");
    const bool isWaiting = std::ranges::any_of(playerData.objects("pvp"), [&](const JsonReader &challenge) {
        return (challenge.text("aId") == opponentId || challenge.text("bId") == opponentId) &&
               isFor(Quiz(challenge.object("quiz"), _game.getUserId()), result);
    });
    _game.homeRefresh->askAgain(playerData);
    if (isWaiting)
        return submit();
    forgetAnswers();
    _next = std::max(_next, Next::PlayerData);
    end();
}

bool ResultUpload::isFor(const Quiz &quiz, const JsonReader &result) {
    return quiz.isAwaitingUser() && quiz.createdAt == result.int64("createdAt");
}

void ResultUpload::onAnswer(const JsonReader &answer) {
    if (!answer.isSent("error"))
        return onDelivered(answer);
    const QString code = answer.text("error");
    Logger::error("The result of a quiz was refused", code);
    if (code != Errors::WRONG_ANSWERS_FORMAT)
        return onFailed();
    forgetAnswers(); // they would be refused for ever
    _game.tell(_screen, [this] { _game.showErrorPopup({}, TranslationManager::getText("SERVER_ERROR_POPUP_BODY")); });
    end();
}

void ResultUpload::onDelivered(const JsonReader &answer) {
    _game.achievementController->handleAchievementResponse(answer);
    forgetAnswers();
    if (_state == State::SendingKept)
        _next = std::max(_next, Next::PlayerData);
    end();
}

void ResultUpload::onFailed() {
    if (_state == State::SendingKept || !isAwaited())
        return end();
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

// By the result itself, by the next quiz or by the home list.
bool ResultUpload::isAwaited() const {
    return _screen == _game.screenNumber() || _game.currentScreen.isQuizScreen() || _game.currentScreen.isPlayScreen();
}

void ResultUpload::forgetAnswers() {
    _game.getUser()->clearQuizProgressWith(JsonReader(_result).text("opponentId"));
}

// Delivered or not.
void ResultUpload::end() {
    _state = State::Idle;
    if (_next == Next::Quiz)
        _kept.clear(); // until the next refresh
    sendNextKept();
    if (isQuizResultBeingSent())
        return;
    const Next next = std::exchange(_next, Next::Nothing);
    if (next == Next::Quiz && _game.quizController->loading.isAwaitingQuiz())
        _game.quizController->loading.fetchQuiz();
    else if (next != Next::Nothing || _game.homeRefresh->isAwaited()) // its answer may have come too early to count
        _game.homeRefresh->getUserData(HomeRefresh::CHANGE);
}

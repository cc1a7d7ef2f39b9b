/*
 * Brings quiz results to the game server and keeps each on the device until it is accepted or has
 * become useless. Every send ends in onTried, which waits until none is under way and then runs
 * the postponed fetch of a quiz or tells of the failure. A retry asks for fresh user data instead
 * of sending at once, and onChallengesKnown sends those kept results whose quiz still awaits the
 * user. While an invitation is open, the new result is held back.
 */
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
        _underWay = _triesAwaited = 0;
        _invited = {};
        _fetchQuiz = {};
    });
}

void ResultUpload::start(const QJsonObject &result, qint64 quizArrival, const std::shared_ptr<Friend> &invited) {
    _result = result;
    _quizArrival = quizArrival;
    _invited = invited;
    // Two means that a failure may offer a retry. That retry sets it to one, and the next failure
    // then only leads back to the menu.
    _triesAwaited = 2;
    onResultShown();
    // Kept before anything is sent, so a send that fails or is cut short leaves the result for
    // onChallengesKnown.
    _game.getUser()->keepResult(_result);
    if (!invited)
        sendNew();
}

void ResultUpload::onInvitationEnded(const QString &requestId) {
    // Makes a repeated call harmless, which sendBeforeQuiz relies on: it calls this whether or not
    // an invitation is open.
    if (!_invited)
        return;
    if (!requestId.isEmpty()) {
        _result["inviteData"] = QJsonObject{
            {"fbName", _invited->getFullName()}, {"fbPictureUrl", _invited->pictureUrl}, {"fbRequestId", requestId}};
        _game.getUser()->keepResult(_result);
    }
    // Cleared before the sending, since onTried does nothing while it is set.
    _invited = {};
    sendNew();
}

void ResultUpload::onResultShown() {
    _screen = _game.screenNumber();
}

void ResultUpload::sendNew() {
    constexpr qint64 SURELY_WAITS = 600; // seconds after the quiz has come
    // Soon after its arrival the quiz can be taken to wait still for this result. Later the user
    // data is asked for first, as the challenge may have moved on.
    if (isRecent(_quizArrival, World::current().clock.wallTime() / 1000, SURELY_WAITS))
        send(_result, false);
    else
        _game.homeRefresh->getUserData(HomeRefresh::CHANGE);
}

void ResultUpload::sendBeforeQuiz(Callback fetchQuiz) {
    onInvitationEnded({}); // the player has gone on without it
    _fetchQuiz = std::move(fetchQuiz);
    // At least one try is awaited, so that a failure is told. A two that start has left stays, and
    // with it the offer to retry.
    _triesAwaited = std::max(_triesAwaited, 1);
    const bool isKept = _game.getUser()->unsentResults.contains(_game.quizController->getRequestedOpponentId());
    if (isKept && !isQuizResultBeingSent())
        tryAgain();
    else
        onTried();
}

void ResultUpload::onChallengesKnown() {
    GameUser &user = *_game.getUser();
    const QJsonObject kept = user.unsentResults;
    for (const QString &opponentId : kept.keys()) {
        const JsonReader result(kept.value(opponentId));
        const auto challenge = _game.pvpController->getPvpStatus(opponentId);
        const auto quiz = challenge ? challenge->quiz : nullptr;
        // A kept result counts only for the same quiz, known by its creation time, and only while
        // that awaits the user. Otherwise it is given up.
        if (!quiz || !quiz->isAwaitingUser() || quiz->createdAt != result.int64("createdAt")) {
            user.clearQuizProgressWith(opponentId);
            continue;
        }
        // The record does not know of the answers yet, so the turn and the win are entered here
        // again.
        challenge->setPlayed();
        if (result.has("hasWon"))
            challenge->updatePlayerAndOpponentScores(result.flag("hasWon"));
        // A result whose invitation is still open is left to onInvitationEnded, which may add to
        // it first.
        if (!_invited || _result["opponentId"] != opponentId)
            send(result.all(), true);
    }
}

void ResultUpload::send(const QJsonObject &result, bool isOld) {
    QJsonObject sent = result;
    // These serve the device alone: the creation time and the win are read in onChallengesKnown,
    // the coins in onAnswer, which is why the latter gets the full result.
    for (const char *ofDevice : {"createdAt", "score", "hasWon", "coins"})
        sent.remove(ofDevice);
    ++_underWay;
    const auto end = [this] {
        --_underWay;
        onTried();
    };
    // The number of changes is taken at the sending, not when the answer comes, so takeFigures
    // learns from which state the request started.
    const auto take = [=, this, changes = _game.serverCallManager.changes()](const JsonReader &answer) {
        onAnswer(result, answer, changes);
        if (isOld && !_game.getUser()->unsentResults.contains(result["opponentId"].toString()))
            _game.homeRefresh->getUserData(HomeRefresh::CHANGE); // what else it has brought, such as mastery
        // Must follow onAnswer, because onTried judges success by whether the result is still
        // kept.
        end();
    };
    _game.serverCallManager.sendQuizResult(sent, take, end);
}

void ResultUpload::onAnswer(const QJsonObject &result, const JsonReader &answer, int changes) {
    GameUser &user = *_game.getUser();
    const QString opponentId = result["opponentId"].toString();
    if (answer.isSent("error")) {
        const QString code = answer.text("error");
        Logger::error("The result of a quiz was refused", code);
        // After other errors the result stays kept for a later try.
        if (code != Errors::WRONG_ANSWERS_FORMAT)
            return;
        user.clearQuizProgressWith(opponentId); // it would be refused for ever
        return _game.tell(_screen,
                          [this] { _game.showErrorPopup({}, TranslationManager::getText("SERVER_ERROR_POPUP_BODY")); });
    }
    _game.achievementController->handleAchievementResponse(answer);
    user.clearQuizProgressWith(opponentId);
    user.earn(result["coins"].toInt()); // until the figures show it
    _game.homeRefresh->takeFigures(answer, changes);
}

void ResultUpload::onTried() {
    if (!_game.getUser() || _invited || isQuizResultBeingSent())
        return;
    // Taken and set to zero in one step, so one failure is told once and later calls stay silent.
    const int tries = std::exchange(_triesAwaited, 0);
    const QString opponentId =
        _fetchQuiz ? _game.quizController->getRequestedOpponentId() : _result["opponentId"].toString();
    if (!_game.getUser()->unsentResults.contains(opponentId)) {
        // Emptied before it is called, so that the same fetch cannot run twice.
        if (const Callback fetchQuiz = std::exchange(_fetchQuiz, {}))
            fetchQuiz();
    } else if (tries > 0 && (_screen == _game.screenNumber() || _game.currentScreen.isQuizScreen())) {
        tellFailure(tries > 1);
    }
}

void ResultUpload::tellFailure(bool mayRetry) {
    const Callback again = _game.ofPlayer.guard([this] { tryAgain(); });
    _game.currentScreen.showOneButtonPopup(
        {.title = TranslationManager::getText("CONNECTION_ERROR_POPUP_TITLE"),
         .text = TranslationManager::getText(mayRetry ? "SEND_CHALLENGE_FAIL_POPUP_BODY"
                                                      : "CHECK_NETWORK_ERROR_POPUP_BODY"),
         .onButton = mayRetry ? again : [this] { _game.goBackToMenu(); },
         .buttonText = mayRetry ? TranslationManager::getText("RETRY_BTN") : QString(),
         .isError = true,
         .onDropped = again});
}

void ResultUpload::tryAgain() {
    _triesAwaited = 1;
    _game.homeRefresh->getUserData(HomeRefresh::CHANGE);
}

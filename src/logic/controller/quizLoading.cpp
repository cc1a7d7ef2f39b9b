// From the request for a quiz to its first question.
#include "logic/controller/FriendsController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/UserDataController.h"
#include "logic/Failure.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/QuizManager.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IQuizScreens.h"
#include "logic/server/Errors.h"

// Both conditions are needed: there must be a request, and the player must still be on a quiz
// screen.
bool QuizController::isAwaitingQuiz() const {
    return !dataOpponent.isEmpty() && _game.currentScreen.isQuizScreen();
}

// Sends what `dataOpponent` holds, plus the player's id. Both callbacks ask `isAwaitingQuiz`
// again, because the player may have left while the request ran; a late answer or failure is then
// dropped without moving the player elsewhere.
void QuizController::fetchQuiz() {
    dataOpponent["userId"] = _game.getUserId();
    _game.serverCallManager.getQuiz(dataOpponent, _ofTurn.guard([this](const JsonReader &answer) {
        if (isAwaitingQuiz())
            onQuizReceived(answer);
    }),
                                    _ofTurn.guard([this] {
                                        if (isAwaitingQuiz())
                                            _game.goBackToMenuWithoutRefresh();
                                    }));
}

// Turns an answer into a running session. Whatever can refuse the quiz is checked first, so a
// refusal leaves no new challenge and no new `quizManager` behind.
void QuizController::onQuizReceived(const JsonReader &answer) {
    // Gives null for a quiz that can't be played. For the new quiz this is a refusal; a previous
    // quiz is simply left out.
    const auto read = [&](const char *key) {
        const auto quiz = std::make_shared<Quiz>(answer.object(key), _game.getUserId());
        return quiz->isPlayable() ? quiz : nullptr;
    };
    if (answer.isSent("error") || !answer.has("quiz") || !answer.has("opponentId"))
        return onQuizRefused(answer.text("error"));
    const auto quiz = read("quiz");
    if (!quiz)
        return onQuizRefused("The quiz can't be played");
    const auto previousQuiz = answer.has("previousQuiz") ? read("previousQuiz") : nullptr;

    // Looked up before `addChallenge` can add one, since `known` also decides below whether to
    // wait for the opponent's details.
    const auto known = findChallenge(answer);
    const auto session = std::make_shared<QuizManager>(_game, quiz, known ? known : addChallenge(answer), previousQuiz);
    // Has to be set before `earnCoins` and `renderChallenge`, which both read the session from
    // here.
    _game.quizManager = session;
    if (previousQuiz)
        earnCoins();
    if (known)
        return renderChallenge();
    // The loading screen shows who the new opponent is.
    _game.userDataController->refreshLumoInfo().onResult(_ofTurn.guard([this, session] {
        // Another quiz may have taken the place of this one while the details were on their way.
        if (_game.quizManager == session)
            renderChallenge();
    }));
}

// The code may come from the server, be a text of our own or be empty; the log shows an empty one
// as "No body". The menu is asked for before the popup.
void QuizController::onQuizRefused(const QString &code) {
    constexpr auto TITLE = "QUIZ_ERROR_POPUP_TITLE";
    Logger::error("Error when getting Quiz", code.isEmpty() ? "No body" : code);
    _game.goBackToMenu();
    showFailure(_game.currentScreen, code,
                {
                    {{Errors::TOO_MANY_TYPES_TO_CREATE_QUIZ}, TITLE, "QUIZ_CREATION_ERROR_POPUP_BODY"},
                    {{Errors::RANDOM_OPPONENT_FAILED}, TITLE, "QUIZ_RANDOM_OPPONENT_ERROR_POPUP_BODY"},
                    {{Errors::PVP_DELETED}, TITLE, "QUIZ_DELETED_OPPONENT_ERROR_POPUP_BODY"},
                    {{Errors::NOT_USER_TURNS}, TITLE, "QUIZ_TURN_ERROR_POPUP_BODY"},
                    {{Errors::TOO_MANY_OPPONENTS}, "TOO_MANY_CHALLENGE_POPUP_TITLE", "TOO_MANY_CHALLENGE_POPUP_BODY"},
                    {{Errors::OPPONENT_TOO_MANY_OPPONENTS}, TITLE, "QUIZ_OPPONENT_TOO_MANY_OPPONENTS_POPUP_BODY"},
                    {{Errors::MISSING_GENRE, Errors::UNKNOWN_OPPONENT, Errors::UNKNOWN_PLAYERS},
                     TITLE,
                     "QUIZ_UNKNOWN_OPPONENT_ERROR_POPUP_BODY"},
                    {{}, TITLE, "TRY_AGAIN_LATER_ERROR_POPUP_BODY"},
                });
}

// Prefers the challenge's own id and falls back on the opponent. Either way the opponent must
// match: if `pvpId` leads to a challenge with A but the answer names B, the result is null and the
// caller adds a new challenge.
std::shared_ptr<PvPStatus> QuizController::findChallenge(const JsonReader &answer) const {
    const PvPController &challenges = *_game.pvpController;
    const QString opponentId = answer.text("opponentId");
    const auto found = answer.has("pvpId") ? challenges.getPvPStatusFromPvpId(answer.text("pvpId"))
                                           : challenges.getPvpStatus(opponentId);
    return found && found->opponentId == opponentId ? found : nullptr;
}

std::shared_ptr<PvPStatus> QuizController::addChallenge(const JsonReader &answer) {
    const auto challenge = std::make_shared<PvPStatus>();
    // `_fbInvitableFriend` is only read here. It stays set until `sendQuizResult` hands it over
    // with the result.
    challenge->initWithOpponentData(answer, _fbInvitableFriend);
    if (answer.has("opponentChatInfo"))
        challenge->chatStatus->updateChatStatusWithOpponentInfo(answer.object("opponentChatInfo"));
    if (_game.friendsController->checkIfOpponentIdIsAFriend(challenge->opponentFacebookId))
        challenge->isOpponentFriendWithUser = true;
    _game.session.pvpStatusArray->push_back(challenge);
    // A request that named no opponent now gets the one the server chose; an opponent already
    // named is not overwritten.
    if (!dataOpponent.contains("opponentId"))
        dataOpponent["opponentId"] = challenge->opponentId;
    return challenge;
}

// Leads to one of three screens: the final result if all questions are answered, the result of the
// previous quiz if there is one, or else the loading screen. Samples are loaded only for the last
// two.
void QuizController::renderChallenge() {
    const auto session = _game.quizManager;
    _game.shareController->isLiked(session->getAllSamplesFromPrevAndCurrentQuiz(), session->getOpponentId());
    const bool isResumed = session->resume() > 0;
    if (isResumed && session->getQuiz()->isCreatedByUser())
        _game.adManager->cacheInterstitialIfNecessary();
    // Comes before the checks below, so that a resumed quiz goes on to loading and not to the
    // previous result.
    if (isResumed)
        session->removePreviousQuiz();
    if (session->hasReachedEndQuiz())
        return showResultScreen(true);
    session->samples.loadSamples(*session->getQuiz());
    // No high score is passed, as this result belongs to the earlier quiz.
    if (session->hasPreviousQuiz())
        _game.quizScreens.showResultScreen(session, nullptr, isChatFiltered(), true);
    else
        _game.quizScreens.updateLoadingScreenQuizData(session->getLoadingScreenData());
}

// The session would otherwise go on with a status object that is no longer in the list. The new
// one is found by the opponent; if there is none, the session keeps what it has.
void QuizController::onChallengesReplaced() const {
    const auto &session = _game.quizManager;
    const auto challenge = session ? _game.pvpController->getPvpStatus(session->getOpponentId()) : nullptr;
    if (challenge)
        session->setPvpStatus(challenge);
}

void QuizController::refreshLoadingScreen() const {
    if (_game.quizManager)
        _game.quizManager->samples.refreshLoadingCount();
}

// Loading time ends before the quiz screen is shown and playing time starts after it.
// `showResultScreen` stops the latter.
void QuizController::onAllSongsLoaded() {
    _game.trackerManager->stopTimedEvent(AnalyticsConstants::LOADING_QUIZ_EVENT);
    _game.quizScreens.showQuizScreen(_game.quizManager);
    _game.trackerManager->startTimedEvent(AnalyticsConstants::PLAY_QUIZ_EVENT);
}

void QuizController::prepareVideo(int position, Callback onReady) const {
    // Registered before the preparation starts, so that a video that is ready at once is not
    // missed.
    if (onReady)
        _game.videoManager->onVideoReady(std::move(onReady));
    _game.videoManager->prepareVideo(position);
}

void QuizController::prepareVideoFinished(Callback onFinished) const {
    _game.videoManager->onVideoStopped(std::move(onFinished));
}

void QuizController::pauseAndHidePlayer(int position) const {
    _game.videoManager->hidePlayer();
    _game.videoManager->pauseVideo(position);
}

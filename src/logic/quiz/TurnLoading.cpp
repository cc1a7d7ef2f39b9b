/*
 * Turns the request in `dataOpponent` into a `QuizManager` session and opens the screen that fits
 * its state. `start` lets the upload go first, `fetchQuiz` asks the server, and `onQuizReceived`
 * ties the quiz to a known or new challenge. `renderChallenge` then starts the clips, or shows the
 * result if no question is left. Since the player can leave during each wait for the server,
 * callbacks are bound to `_ofTurn`, and most steps check again that the quiz is still wanted.
 */
#include "logic/quiz/TurnLoading.h"

#include "logic/controller/FriendsController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/UserDataController.h"
#include "logic/Failure.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/quiz/QuizManager.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IQuizScreens.h"
#include "logic/server/Errors.h"

TurnLoading::TurnLoading(Game &game)
    : AbstractController(game) {
    // An answer still on its way belongs to the player who has just left, so it must not open a
    // quiz for the next one.
    game.loggedOut.add([this] { _ofTurn.renew(); });
}

void TurnLoading::start() {
    // Renewed before anything is asked, so that a late answer to the previous request can't create
    // a session in this turn.
    _ofTurn.renew();
    _game.quizManager = nullptr;
    // The upload may take a while, so whether the quiz is still wanted is checked when it is done,
    // not now.
    _game.quizController->upload.sendBeforeQuiz(_ofTurn.guard([this] {
        if (isAwaitingQuiz())
            fetchQuiz();
    }));
}

bool TurnLoading::isAwaitingQuiz() const {
    return !_game.quizController->dataOpponent.isEmpty() && _game.currentScreen.isQuizScreen();
}

void TurnLoading::fetchQuiz() {
    QJsonObject &request = _game.quizController->dataOpponent;
    request["userId"] = _game.getUserId();
    GameUser &user = *_game.getUser();
    // This is a reference into the JSON object, so the assignment below changes the player's data.
    // The old value has to be read first, or each request would look like a repeated one.
    QJsonValueRef isAsked = user.askedQuizes[_game.quizController->getRequestedOpponentId()];
    const bool isRepeated = isAsked.toBool();
    isAsked = true;
    // Stored before the request goes out, so the mark is on the device even if no answer ever
    // arrives.
    user.storeLocally();
    // `changes` is read now, at the time of the request, and compared when the answer comes. That
    // shows whether anything else has changed the data in between.
    const auto take = [=, this, changes = _game.serverCallManager.changes()](const JsonReader &answer) {
        if (isAwaitingQuiz())
            onQuizReceived(answer, isRepeated || _game.serverCallManager.hasElseChangedSince(changes));
    };
    const auto giveUp = [this] {
        if (isAwaitingQuiz())
            _game.goBackToMenuWithoutRefresh();
    };
    _game.serverCallManager.getQuiz(request, _ofTurn.guard(take), _ofTurn.guard(giveUp));
}

void TurnLoading::onQuizReceived(const JsonReader &answer, bool mayKnowCoins) {
    const auto read = [&](const char *key) {
        const auto quiz = std::make_shared<Quiz>(answer.object(key), _game.getUserId());
        return quiz->isPlayable() ? quiz : nullptr;
    };
    // An answer without an error text is refused too if it lacks the quiz or the opponent; the
    // code is then empty.
    if (answer.isSent("error") || !answer.has("quiz") || !answer.has("opponentId"))
        return onQuizRefused(answer.text("error"));
    const auto quiz = read("quiz");
    if (!quiz)
        return onQuizRefused("The quiz can't be played");
    if (auto &sponsor = quiz->interstitial; sponsor && sponsor->advertiser.isEmpty())
        sponsor->userOwnsPlaylist = _game.getUser()->isOwningGenreId(sponsor->genreId);
    // Unlike the quiz itself, a previous quiz that can't be played doesn't end the turn. It
    // becomes null, and the session goes on without it.
    const auto previousQuiz = answer.has("previousQuiz") ? read("previousQuiz") : nullptr;

    const auto known = findChallenge(answer);
    const auto session = std::make_shared<QuizManager>(_game, quiz, known ? known : addChallenge(answer), previousQuiz);
    _game.quizManager = session;
    // The coins of the previous quiz may be in the player's data already if this quiz was asked
    // for before or other changes came in between. Adding them here could count them twice, so the
    // data are fetched anew. Otherwise they are added on the device.
    if (previousQuiz && mayKnowCoins) // they may have come with another answer, or not
        _game.homeRefresh->getUserData(HomeRefresh::CHANGE);
    else if (previousQuiz)
        _game.getUser()->earn(session->getEarnedCoins());
    if (known)
        return renderChallenge();
    // The loading screen shows who the new opponent is, and the platform may know them as a friend.
    _game.userDataController->refreshLumoInfo().onResult(_ofTurn.guard([this, session] {
        PvPStatus &challenge = *session->getPvpStatus();
        if (_game.friendsController->checkIfOpponentIdIsAFriend(challenge.getOpponentFacebookId()))
            challenge.isOpponentFriendWithUser = true;
        // The friend mark is kept in any case, but only the session that is still the current one
        // may open a screen.
        if (_game.quizManager == session)
            renderChallenge();
    }));
}

void TurnLoading::onQuizRefused(const QString &code) {
    constexpr auto TITLE = "QUIZ_ERROR_POPUP_TITLE";
    Logger::error("Error when getting Quiz", code.isEmpty() ? "No body" : code);
    // The menu comes first, so that the popup belongs to the screen the player ends up on.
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

std::shared_ptr<PvPStatus> TurnLoading::findChallenge(const JsonReader &answer) const {
    const PvPController &challenges = *_game.pvpController;
    const QString opponentId = answer.text("opponentId");
    const auto found = answer.has("pvpId") ? challenges.getPvPStatusFromPvpId(answer.text("pvpId"))
                                           : challenges.getPvpStatus(opponentId);
    // The opponent has to match even when the id of the challenge does. A mismatch counts as
    // unknown, and `onQuizReceived` then adds a new challenge.
    return found && found->opponentId == opponentId ? found : nullptr;
}

std::shared_ptr<PvPStatus> TurnLoading::addChallenge(const JsonReader &answer) {
    const auto challenge = std::make_shared<PvPStatus>();
    challenge->initWithOpponentData(answer, _game.quizController->invitedFriend);
    if (answer.has("opponentChatInfo"))
        challenge->chatStatus->updateChatStatusWithOpponentInfo(answer.object("opponentChatInfo"));
    _game.session.pvpStatusArray->push_back(challenge);
    // A request for a random opponent names nobody. It takes the id from the answer, so that
    // asking again means this opponent and not another one.
    if (QuizController &turn = *_game.quizController; turn.getRequestedOpponentId().isEmpty())
        turn.dataOpponent["opponentId"] = challenge->opponentId;
    return challenge;
}

void TurnLoading::renderChallenge() {
    const auto session = _game.quizManager;
    // Has to come before `removePreviousQuiz`, because it covers the samples of both quizzes.
    _game.shareController->isLiked(session->getAllSamplesFromPrevAndCurrentQuiz(), session->getOpponentId());
    const bool isResumed = session->resume() > 0;
    if (isResumed && session->getQuiz()->isCreatedByUser())
        _game.adManager->cacheInterstitialIfNecessary();
    // Without the previous quiz, the check further down leads a resumed turn to the loading screen
    // instead of the old result.
    if (isResumed)
        session->removePreviousQuiz();
    if (session->hasReachedEndQuiz())
        return _game.quizController->showResultScreen(true);
    // Loading starts before the screen is chosen, so the clips already arrive while the player
    // looks at the previous result.
    session->samples.loadSamples(*session->getQuiz());
    if (session->hasPreviousQuiz())
        _game.quizScreens.showResultScreen(session, nullptr, session->isChatFiltered(), true);
    else
        _game.quizScreens.updateLoadingScreenQuizData(session->getLoadingScreenData());
}

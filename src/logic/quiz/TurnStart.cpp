/*
 * Leads from the choice of an opponent to the loading screen. `selectGenre` keeps the request in
 * `QuizController::dataOpponent` and either lets the player pick a playlist or goes straight on
 * when a quiz is there. `startNewQuiz` adds the picked playlist to that same request, shows the
 * loading screen and starts `TurnLoading`, unless the session already holds the next quiz.
 */
#include "logic/quiz/TurnStart.h"

#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/TutorialController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/quiz/QuizManager.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/screens/IQuizScreens.h"
#include "logic/server/parameters.h"

namespace {

// For the analytics: how the opponent of a new challenge was found. The last one that fits counts.
QString kindOf(const QJsonObject &request) {
    static const std::pair<const char *, const char *> KINDS[]{
        {"random", "random"},         {"opponentEmail", "email"},
        {"opponentLogin", "login"},   {"suggestedFbFriend", "suggestedFbFriend"},
        {"opponentFuid", "facebook"}, {"bestMatch", "bestMatch"},
        {"profile", "profile"},       {"iOSConnect", "iOSConnect"},
    };
    QString kind;
    // There is no early exit, so the order of the table decides: a request with both `random` and
    // `bestMatch` is logged as `bestMatch`. One without any of the keys gives an empty kind.
    for (const auto &[key, name] : KINDS)
        if (request.contains(key))
            kind = name;
    return kind;
}

} // namespace

void TurnStart::selectGenre(const QJsonObject &request, const PlaylistPick::Genres &forcedPlaylists,
                            const std::shared_ptr<Friend> &invited, bool displayDummyLoadingScreen) {
    if (request.isEmpty())
        return Logger::error("No Body data");
    QuizController &turn = *_game.quizController;
    // Set even when null, so that a friend invited for an earlier request isn't carried into this
    // one.
    turn.invitedFriend = invited;
    // Checked before `dataOpponent` is replaced, so a refused request leaves the former one in
    // place.
    if (request.contains("random") && _game.pvpController->hasMaximumRandomPvps()) {
        _game.peopleScreens.showTooManyRandomChallengesPopUp();
        _game.trackerManager->logEvent(AnalyticsConstants::SHOW_GATE_RANDOM_POPUP_EVENT);
        return;
    }
    turn.dataOpponent = request;
    turn.shuffleGenres(forcedPlaylists);
    const auto challenge = _game.pvpController->getPvpStatus(request["opponentId"].toString());
    // A generated quiz has its playlist already, so there is nothing to pick.
    if (challenge && challenge->quiz && challenge->quiz->isQuizAlreadyGenerated()) {
        // The frozen screen only stands in for loading: no quiz is requested on this path.
        if (displayDummyLoadingScreen) {
            _game.quizScreens.showQuizLoadingScreen(false);
            _game.quizScreens.freezeQuizLoadingScreen();
        } else {
            turn.startNewQuiz();
        }
        _game.trackerManager->logEvent(AnalyticsConstants::TAKE_CHALLENGE_EVENT);
    } else if (_game.tutorialController->isFirstTimeUser()) {
        _game.quizScreens.showSelectGenreTutorialScreen();
    } else {
        _game.quizScreens.showSelectGenreScreen();
    }
    _game.pvpController->disableDiscovery();
}

void TurnStart::startChallenge(const QString &opponentId) {
    const auto challenge = _game.pvpController->getPvpStatus(opponentId);
    if (GameConstants::instance().randomVersion == 1 && challenge && challenge->isFirstChallenge())
        _game.pvpController->showNewChallengeScreen(opponentId);
    else
        _game.quizController->selectGenre({{"opponentId", opponentId}});
}

void TurnStart::startNewQuiz(const QString &genreId, const QStringList &suggestedGenres,
                             const FeaturedPlaylist *offer) {
    QuizController &turn = *_game.quizController;
    if (turn.dataOpponent.isEmpty())
        return;
    // An empty id means that no playlist was picked, as when `selectGenre` takes up a waiting
    // quiz.
    const bool isNew = !genreId.isEmpty();
    const auto challenge = _game.pvpController->getPvpStatus(turn.getRequestedOpponentId());
    LoadingScreenData data(challenge);
    if (isNew) {
        data.genreName = choosePlaylist(genreId, suggestedGenres, offer);
        data.sponsorPlaylistImageUrl = offer ? offer->sponsorLoadingImage : QString();
    }
    if (!challenge)
        _game.trackerManager->logEvent(AnalyticsConstants::CREATE_PVPSTATUS_EVENT,
                                       {{"kind", kindOf(turn.dataOpponent)}});

    // After the result of the previous quiz, the next one is there already.
    const auto quiz = _game.quizManager;
    // While the session still has its previous quiz, the player has seen only that result, and the
    // current quiz was fetched along with it. The challenge must be the same one, or the quiz of
    // another opponent would open.
    const bool isReady = !isNew && quiz && quiz->hasPreviousQuiz() && quiz->getPvpStatus() == challenge;
    if (isReady) {
        // This also makes the check above fail next time, so a later call asks the server for a
        // new quiz.
        quiz->removePreviousQuiz();
        data = quiz->getLoadingScreenData();
    }
    _game.quizScreens.showQuizLoadingScreen(isReady);
    _game.quizScreens.updateLoadingScreenQuizData(data);
    // Comes after the loading screen is shown, because `TurnLoading` drops its request unless a
    // quiz screen is open. The playlist must be in `dataOpponent` by now too, since that object is
    // what gets sent.
    if (!isReady)
        turn.loading.start();
    if (isNew) {
        turn.fetchFeaturedPlaylist();
        _game.adManager->cacheInterstitialIfNecessary();
    }
    _game.trackerManager->startTimedEvent(AnalyticsConstants::LOADING_QUIZ_EVENT);
}

// Writes the choice into the request that `TurnLoading` sends later, and returns the name for the
// loading screen.
QString TurnStart::choosePlaylist(const QString &genreId, const QStringList &suggestedGenres,
                                  const FeaturedPlaylist *offer) {
    QJsonObject &request = _game.quizController->dataOpponent;
    _game.getUser()->clearUnnamedQuizProgressWith(_game.quizController->getRequestedOpponentId());
    request["playlistId"] = genreId;
    if (!suggestedGenres.isEmpty())
        request["suggestedPlaylists"] = numericIds(suggestedGenres);
    if (offer && !offer->ref.isEmpty())
        request["featuredRef"] = offer->ref;
    const auto playlist = _game.getUser()->getGenreById(genreId);
    if (playlist && !offer)
        Logger::info("playlist playing " + playlist->name + ' ' + playlist->id);
    // The name in the offer wins over the player's own playlist; if neither is there, it stays
    // empty.
    const QString name = offer ? offer->name : playlist ? playlist->name : QString();
    _game.trackerManager->logEvent(AnalyticsConstants::CREATE_CHALLENGE_EVENT, {{"playlistName", name}});
    return name;
}

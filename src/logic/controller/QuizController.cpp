#include "logic/controller/QuizController.h"

#include "logic/controller/PvPController.h"
#include "logic/controller/TutorialController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/Logger.h"
#include "logic/records/PvPStatus.h"
#include "platform/data/Random.h"

QuizController::QuizController(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] {
        dataOpponent = {};
        _shuffledGenres.clear();
        _featuredPlaylist.reset();
        expireFeaturedPlaylist();
    });
}

void QuizController::selectGenre(const QJsonObject &request, const Genres &forcedPlaylists) {
    if (request.contains("random") && _game.pvpController->hasMaximumRandomPvps()) {
        _game.screenManager->showTooManyRandomChallengesPopUp();
        _game.trackerManager->logEvent("Show Gate Random Popup");
        return;
    }
    dataOpponent = request;
    shuffleGenres(forcedPlaylists);
    const auto challenge = _game.pvpController->getPvpStatus(request["opponentId"].toString());
    if (challenge && challenge->quiz && challenge->quiz->isQuizAlreadyGenerated()) {
        startNewQuiz();
        _game.trackerManager->logEvent("Take Challenge");
    } else if (_game.tutorialController->isFirstTimeUser()) {
        _game.screenManager->showSelectGenreTutorialScreen();
    } else {
        _game.screenManager->showSelectGenreScreen();
    }
    _game.pvpController->disableDiscovery();
}

void QuizController::startNewQuiz(const QString &genreId) {
    _game.screenManager->comingSoon("startNewQuiz");
}

void QuizController::closeInterstitial() {
    _game.goBackToMenu();
}

// Those of the last time come back only when there are not enough others.
void QuizController::shuffleGenres(const Genres &forcedPlaylists) {
    Genres candidates = _game.getUser()->getGenres();
    for (Genres last = std::exchange(_shuffledGenres, {}); !last.empty() && candidates.size() > Genre::MAX_GENRES;
         last.pop_back())
        std::erase(candidates, last.back());
    const auto take = [&](Genres::iterator candidate) {
        _shuffledGenres.push_back(*candidate);
        candidates.erase(candidate);
    };
    const auto forced = std::ranges::find_if(candidates, [&](const auto &candidate) {
        return std::ranges::find(forcedPlaylists, candidate->id, &Genre::id) != forcedPlaylists.end();
    });
    if (forced != candidates.end())
        take(forced);
    while (!candidates.empty() && _shuffledGenres.size() < Genre::MAX_GENRES)
        take(candidates.begin() + qsizetype(Random::next() * double(candidates.size())));
}

bool QuizController::featuredPlaylistExpired() const {
    constexpr double FEATURED_PLAYLIST_EXPIRATION = 3600'000;
    return !_featuredPlaylistTime ||
           World::current().clock.now() - *_featuredPlaylistTime > FEATURED_PLAYLIST_EXPIRATION;
}

void QuizController::fetchFeaturedPlaylist() {
    const QString displayed = _featuredPlaylist && !featuredPlaylistExpired() ? _featuredPlaylist->ref : QString();
    _featuredPlaylist.reset();
    _featuredPlaylistTime = World::current().clock.now();
    _game.serverCallManager.getFeaturedPlaylist(_game.getUserId(), displayed, [this](const JsonReader &answer) {
        if (answer.isSent("error"))
            Logger::error("Featured Playlist Error", answer.text("error"));
        else if (answer.isSent("featuredPlaylist"))
            _featuredPlaylist.emplace(answer.object("featuredPlaylist"));
    });
}

int QuizController::getPendingChallengeNumber() const {
    return int(std::ranges::count_if(*_game.session.pvpStatusArray, [](const auto &challenge) {
        return challenge->getIsUserTurn() && !challenge->hasBeenDeleted();
    }));
}

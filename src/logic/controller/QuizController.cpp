#include "logic/controller/QuizController.h"

#include "logic/controller/InterstitialController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/ShopController.h"
#include "logic/controller/TutorialController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/QuizManager.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/screens/IQuizScreens.h"
#include "logic/server/numericIds.h"
#include "platform/data/Random.h"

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
    for (const auto &[key, name] : KINDS)
        if (request.contains(key))
            kind = name;
    return kind;
}

} // namespace

QuizController::QuizController(Game &game)
    : AbstractController(game)
    , upload(game) {
    game.loggedOut.add([this] {
        _ofTurn.renew();
        dataOpponent = {};
        _shuffledGenres.clear();
        _featuredPlaylist.reset();
        expireFeaturedPlaylist();
    });
}

void QuizController::selectGenre(const QJsonObject &request, const Genres &forcedPlaylists,
                                 const std::shared_ptr<Friend> &invited, bool displayDummyLoadingScreen) {
    _fbInvitableFriend = invited;
    if (request.contains("random") && _game.pvpController->hasMaximumRandomPvps()) {
        _game.peopleScreens.showTooManyRandomChallengesPopUp();
        _game.trackerManager->logEvent(AnalyticsConstants::SHOW_GATE_RANDOM_POPUP_EVENT);
        return;
    }
    dataOpponent = request;
    shuffleGenres(forcedPlaylists);
    const auto challenge = _game.pvpController->getPvpStatus(request["opponentId"].toString());
    if (challenge && challenge->quiz && challenge->quiz->isQuizAlreadyGenerated()) {
        if (displayDummyLoadingScreen) {
            _game.quizScreens.showQuizLoadingScreen(false);
            _game.quizScreens.freezeQuizLoadingScreen();
        } else {
            startNewQuiz();
        }
        _game.trackerManager->logEvent(AnalyticsConstants::TAKE_CHALLENGE_EVENT);
    } else if (_game.tutorialController->isFirstTimeUser()) {
        _game.quizScreens.showSelectGenreTutorialScreen();
    } else {
        _game.quizScreens.showSelectGenreScreen();
    }
    _game.pvpController->disableDiscovery();
}

void QuizController::startChallenge(const QString &opponentId) {
    const auto challenge = _game.pvpController->getPvpStatus(opponentId);
    if (GameConstants::instance().randomVersion == 1 && challenge && challenge->isFirstChallenge())
        _game.pvpController->showNewChallengeScreen(opponentId);
    else
        selectGenre({{"opponentId", opponentId}});
}

void QuizController::startNewQuiz(const QString &genreId, const QStringList &suggestedGenres,
                                  const FeaturedPlaylist *offer) {
    if (dataOpponent.isEmpty())
        return;
    _ofTurn.renew();
    const bool isNew = !genreId.isEmpty();
    const auto challenge = _game.pvpController->getPvpStatus(dataOpponent["opponentId"].toString());
    LoadingScreenData data(challenge);
    if (isNew) {
        data.genreName = choosePlaylist(genreId, suggestedGenres, offer);
        data.sponsorPlaylistImageUrl = offer ? offer->sponsorLoadingImage : QString();
    }
    if (!challenge)
        _game.trackerManager->logEvent(AnalyticsConstants::CREATE_PVPSTATUS_EVENT, {{"kind", kindOf(dataOpponent)}});

    // After the result of the previous quiz, the next one is there already.
    const auto quiz = _game.quizManager;
    const bool isReady = !isNew && quiz && quiz->hasPreviousQuiz() && quiz->getPvpStatus() == challenge;
    if (isReady) {
        quiz->removePreviousQuiz();
        data = quiz->getLoadingScreenData();
    }
    _game.quizScreens.showQuizLoadingScreen(isReady);
    _game.quizScreens.updateLoadingScreenQuizData(data);
    if (!isReady) {
        _game.quizManager = nullptr;
        upload.isQuizResultBeingSent() ? upload.goOnWith(ResultUpload::Next::Quiz) : fetchQuiz();
    }
    if (isNew) {
        fetchFeaturedPlaylist();
        _game.adManager->cacheInterstitialIfNecessary();
    }
    _game.trackerManager->startTimedEvent(AnalyticsConstants::LOADING_QUIZ_EVENT);
}

QString QuizController::choosePlaylist(const QString &genreId, const QStringList &suggestedGenres,
                                       const FeaturedPlaylist *offer) {
    dataOpponent["playlistId"] = genreId;
    if (!suggestedGenres.isEmpty())
        dataOpponent["suggestedPlaylists"] = numericIds(suggestedGenres);
    if (offer && !offer->ref.isEmpty())
        dataOpponent["featuredRef"] = offer->ref;
    const auto playlist = _game.getUser()->getGenreById(genreId);
    const QString name = offer ? offer->name : playlist ? playlist->name : QString();
    _game.trackerManager->logEvent(AnalyticsConstants::CREATE_CHALLENGE_EVENT, {{"playlistName", name}});
    return name;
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

const QuizController::Genres &QuizController::getAllGenres() const {
    return _game.getUser()->getGenres();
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

void QuizController::usePowerUp(const QStringList &suggestedGenres, const QString &analyticsEvent) {
    if (!_game.shopController->takePowerUp())
        return;
    auto &tips = InterstitialManager::instance();
    suggestedGenres.isEmpty() ? tips.onRemoveTwo() : tips.onShuffle();
    _game.serverCallManager.usePowerUp(_game.getUserId(), suggestedGenres);
    if (!analyticsEvent.isEmpty())
        _game.trackerManager->logEvent(analyticsEvent);
}

int QuizController::getUserPowerUpsCount() const {
    return _game.getUser() ? _game.getUser()->powerups() : 0;
}

int QuizController::getPendingChallengeNumber() const {
    return int(std::ranges::count_if(*_game.session.pvpStatusArray,
                                     [this](const auto &challenge) { return isPending(*challenge); }));
}

bool QuizController::isPending(const PvPStatus &challenge) const {
    const bool isInPlay = _game.quizManager && _game.quizManager->getOpponentId() == challenge.opponentId;
    return challenge.getIsUserTurn() && !challenge.hasBeenDeleted() && !isInPlay;
}

void QuizController::startNewChallengeWithDifferentOpponent() {
    _willStartNewChallengeWithDifferentOpponent = true;
    const int pending = getPendingChallengeNumber();
    if (pending == 0 && !_game.pvpController->checkCanStartNewChallenge())
        return;
    _game.trackerManager->logEvent(pending == 0 ? AnalyticsConstants::CREATE_PVP_CLICK_EVENT
                                                : AnalyticsConstants::CLICK_NEXT_CHALLENGE_AFTER_QUIZ_EVENT);
    dataOpponent = {};
    _game.interstitialController->showInterstitial();
}

void QuizController::showInterstitialAndGoBackToMenu() {
    _willStartNewChallengeWithDifferentOpponent = false;
    _game.interstitialController->showInterstitial();
}

void QuizController::closeInterstitial(bool displayDummyLoadingScreen) {
    if (!_willStartNewChallengeWithDifferentOpponent)
        return _game.goBackToMenu();
    const auto &challenges = *_game.session.pvpStatusArray;
    const auto next = std::ranges::find_if(challenges, [this](const auto &challenge) { return isPending(*challenge); });
    if (next != challenges.end())
        return selectGenre({{"opponentId", (*next)->opponentId}}, {}, {}, displayDummyLoadingScreen);
    --createGameInARow;
    _game.goBackToMenu();
    _game.pvpController->showCreateGameScreen();
}

/*
 * Chooses what the player sees after a quiz and answers the questions on which such pages depend.
 * showInterstitial tries the sponsor of the current quiz, then the one startNextQuiz has kept,
 * then a scheduled page, then an advertisement for those who have not paid; if nothing is left, it
 * closes the step through the quiz controller. The schedule comes from the server's entries and is
 * made again when the VIP status changes.
 */
#include "logic/controller/InterstitialController.h"

#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/quiz/QuizManager.h"
#include "logic/screens/IInterstitialScreens.h"
#include "logic/values/VipTimeUIManager.h"

InterstitialController::InterstitialController(Game &game)
    : AbstractController(game) {
    _life.add(VipTimeUIManager::instance().statusChanged, [this] { onVipStatusChange(); });
    // The kept sponsor belongs to this player's quiz and must not be shown to the next one.
    game.loggedOut.add([this] { _sponsorOfLastQuiz.reset(); });
}

void InterstitialController::onVipStatusChange() {
    // The same entries are scheduled anew because the result depends on the status. Until the
    // server has sent some, there is nothing to do.
    if (const auto entries = InterstitialManager::instance().backEndInterstitials)
        schedule(*entries);
}

void InterstitialController::schedule(const std::vector<JsonReader> &entries) {
    // By the clock: the platform may not have told yet that the status has ended.
    const bool isVip = VipTimeUIManager::instance().isVip();
    InterstitialManager::instance().updateInterstitialsFromBackend(entries,
                                                                   isVip || GameConstants::instance().isPremium);
}

InterstitialController::Sponsor InterstitialController::getSponsor() const {
    // Empty without a quiz, for a VIP, and for a quiz without a sponsor.
    return _game.quizManager && !_game.isCurrentUserVip() ? _game.quizManager->getQuiz()->interstitial : std::nullopt;
}

void InterstitialController::startNextQuiz() {
    // Read before selectGenre, while quizManager still holds this quiz. It must not be null here.
    if (!_game.quizManager->hasPreviousQuiz())
        _sponsorOfLastQuiz = getSponsor();
    _game.quizController->selectGenre({{"opponentId", _game.quizManager->getOpponentId()}});
}

void InterstitialController::showInterstitial() {
    // Taken out even if the current quiz's sponsor goes first, so an old one cannot turn up after
    // a later quiz.
    const Sponsor sponsorOfLastQuiz = std::exchange(_sponsorOfLastQuiz, {});
    if (const Sponsor sponsor = getSponsor())
        return showSponsor(*sponsor, "sent");
    if (sponsorOfLastQuiz)
        return showSponsor(*sponsorOfLastQuiz, "received");
    auto &manager = InterstitialManager::instance();
    auto page = manager.getInterstitialToDisplay();
    // These two tell more about themselves.
    if (page && page->id != "buyPlaylist" && page->id != "freePl")
        _game.trackerManager->logEvent(AnalyticsConstants::DISPLAY_INTERSTITIAL_EVENT + (' ' + page->id));
    // Any one of the three spares the player the forced advertisement. Scheduled pages are shown
    // to those who pay as well.
    const bool isPaying = GameConstants::instance().isPremium || _game.getUser()->cents > 0 || _game.isCurrentUserVip();
    // Comes after the event above, so a forced advertisement is not logged as a scheduled page.
    if (!page && !isPaying)
        page = manager.getForcedAdInterstitial();
    if (page) {
        Logger::info("Displaying interstitial: " + page->id);
        return _game.interstitialScreens.showInterstitial(*page);
    }
    Logger::info("No interstitial to display, going back to menu");
    // No screen has opened that the player could close, so the step is ended from here.
    _game.quizController->closeInterstitial();
}

void InterstitialController::showSponsor(const PlaylistInterstitial &sponsor, const char *status) {
    Logger::info("Displaying interstitial for playlist: " + sponsor.genreName);
    _game.interstitialScreens.showPlaylistInterstitial(sponsor);
    _game.trackerManager->logEvent(AnalyticsConstants::SHOW_PLAYLIST_INTERSTITIAL_SCREEN_EVENT,
                                   {{"ref", sponsor.ref}, {"status", status}});
    logFeaturedPlaylistEvent(sponsor.ref, PlaylistInterstitial::INTERSTITIAL_VIEW_TRACKING_TYPE);
}

void InterstitialController::showStandaloneVipInterstitial() {
    _game.interstitialScreens.showStandaloneVipInterstitial();
}

bool InterstitialController::userCanAffordAPlaylist() const {
    constexpr int USUAL_PRICE = 249, MOST = 100'000;
    // Finds the cheapest playlist the player does not own. With 300 and 180 left and 200 coins,
    // the answer is yes, since 200 covers 180. If all are owned, or none costs less than MOST, the
    // value stays at MOST and 249 coins are needed.
    int lowest = MOST;
    for (const auto &[id, playlist] : _game.offers.allGenreList)
        if (!_game.getUser()->isOwningGenreId(id))
            lowest = std::min(lowest, playlist->price);
    return _game.getUser()->cash() >= (lowest == MOST ? USUAL_PRICE : lowest);
}

bool InterstitialController::userCanSeeNewPlaylists() const {
    const QStringList &ids = _game.session.userConfig->newPlaylistsIds;
    // Compares the ids as one text, so another order counts as new too. getNewPlaylists must join
    // them in the same way.
    return !ids.isEmpty() && ids.join(',') != _game.getUser()->lastSeenNewReleaseIds;
}

bool InterstitialController::userJustDidAPerfect() const {
    // Without a quiz the answer is no.
    return _game.quizManager && _game.quizManager->getNumberGoodAnswers() == _game.quizManager->getNumberQuestions();
}

void InterstitialController::getAdvertisedPlaylist(std::function<void(const JsonReader &)> callback) {
    _game.serverCallManager.getAdvertisedPlaylists(
        _game.getUserId(),
        [callback](const JsonReader &answer) {
            const auto playlists = answer.objects("playlists");
            // Must come before the remainder below, which cannot be taken by a size of zero. The
            // callback gets an empty reader here, as it does after a failure.
            if (playlists.empty())
                return callback({});
            auto &manager = InterstitialManager::instance();
            // The stored index may come from a longer list. With 5 stored and 3 playlists, 5 % 3
            // gives 2, the last one, and 0 is stored for the next time.
            const size_t index = size_t(manager.getAdvertisedPlaylistIndex()) % playlists.size();
            manager.setAdvertisedPlaylistIndex(int((index + 1) % playlists.size()));
            callback(playlists[index]);
        },
        [callback] { callback({}); });
}

void InterstitialController::getNewPlaylists(std::function<void(const std::vector<JsonReader> &)> callback) {
    // Marked as seen before the request, so userCanSeeNewPlaylists says no from now on until the
    // ids change, even if the request fails and the callback gets an empty list.
    _game.getUser()->lastSeenNewReleaseIds = _game.session.userConfig->newPlaylistsIds.join(',');
    _game.getUser()->storeLocally();
    _game.serverCallManager.getNewPlaylists(
        _game.getUserId(), [callback](const JsonReader &answer) { callback(answer.objects("playlists")); },
        [callback] { callback({}); });
}

void InterstitialController::logFeaturedPlaylistEvent(const QString &ref, const QString &type) {
    _game.serverCallManager.logFeaturedPlaylistEvent(ref, type);
}

void InterstitialController::sendRateFeedback(const QString &feedback, int rate) {
    _game.serverCallManager.sendRateFeedback(_game.getUserId(), feedback, rate);
}

std::vector<std::shared_ptr<PvPStatus>> InterstitialController::getVipFriendsPvp() const {
    std::vector<std::shared_ptr<PvPStatus>> friends;
    // FriendsController::connectWithChallenge sets isOpponentFriendWithUser when it finds a
    // friend's challenge. The vector is new, but its records are shared with the session.
    std::ranges::copy_if(*_game.session.pvpStatusArray, std::back_inserter(friends), [](const auto &challenge) {
        return challenge->hasVip && challenge->isOpponentFriendWithUser;
    });
    return friends;
}

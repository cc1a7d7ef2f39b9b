/*
 * Keeps the player's list of challenges: limits on new ones, lookups by different ids, deletion,
 * and the way into a new game. The list itself lives in the session and is shared with the
 * screens, while this class adds a record of deleted challenges and a cache of opponent details,
 * both emptied on logout. Lookups go through findChallenge and give null when nothing fits, which
 * callers have to check.
 */
#include "logic/controller/PvPController.h"

#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/OpponentDetails.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IHomeScreens.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/values/BestMatchesClockUIManager.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/user/UserService.h"

PvPController::PvPController(Game &game)
    : AbstractController(game) {
    // Both belong to the player who was signed in; the next one must not inherit them.
    game.loggedOut.add([this] {
        deletedPvps.clear();
        opponentsDetailsCache.clear();
    });
    BestMatchesClockUIManager::instance().expired.add([this] { bestMatchExpired(); });
}

bool PvPController::hasMaximumPvp() const {
    const int limit = PvPStatus::getMaxDisplayedChallenges(GameConstants::instance(), _game.isCurrentUserVip());
    // Counts every entry in the list, whereas the limit on random challenges leaves out deleted
    // ones.
    return _game.session.pvpStatusArray->size() >= size_t(limit);
}

bool PvPController::hasMaximumRandomPvps() const {
    // VIPs and premium players have no separate limit on random opponents, only the overall one.
    if (_game.isCurrentUserVip() || GameConstants::instance().isPremium)
        return false;
    return std::ranges::count_if(*_game.session.pvpStatusArray, [](const auto &challenge) {
               return challenge->isRandomEncounter && !challenge->hasBeenDeleted();
           }) >= GameConstants::maxRandomChallengesNonVip;
}

bool PvPController::checkCanStartNewChallenge() {
    constexpr auto HAS_SENT_TRIAL = "hasSentVipTrialEmail";
    if (!hasMaximumPvp())
        return true;
    if (_game.isCurrentUserVip() || GameConstants::instance().isPremium)
        _game.peopleScreens.showTooManyChallengesVipPopUp();
    else
        _game.peopleScreens.showTooManyChallengesPopUp();
    // The trial is asked for once, the first time the limit is hit. The flag is stored locally so
    // that this still holds after a restart.
    if (GameUser &user = *_game.getUser(); !user.flags.contains(HAS_SENT_TRIAL)) {
        _game.serverCallManager.activateOneTimeTrialVip(user.id);
        user.flags[HAS_SENT_TRIAL] = 1;
        user.storeLocally();
    }
    return false;
}

int PvPController::getActivePvpNumber() const {
    const qint64 now = World::current().clock.wallTime() / 1000;
    return int(std::ranges::count_if(*_game.session.pvpStatusArray, [now](const auto &challenge) {
        // A challenge counts if it is the player's turn or if it is new, and only once if both are
        // true.
        return challenge->getIsUserTurn() || challenge->hasBeenCreatedRecently(now);
    }));
}

std::shared_ptr<PvPStatus> PvPController::findChallenge(const std::function<bool(const PvPStatus &)> &fits) const {
    const auto &challenges = *_game.session.pvpStatusArray;
    // The first fit in list order wins.
    const auto found = std::ranges::find_if(challenges, [&](const auto &challenge) { return fits(*challenge); });
    return found == challenges.end() ? nullptr : *found;
}

std::shared_ptr<PvPStatus> PvPController::getPvpStatus(const QString &opponentId) const {
    return findChallenge(
        [&](const PvPStatus &challenge) { return !opponentId.isEmpty() && challenge.opponentId == opponentId; });
}

std::shared_ptr<PvPStatus> PvPController::getPvPStatusFromFacebookId(const QString &facebookId) const {
    return findChallenge([&](const PvPStatus &challenge) {
        return !facebookId.isEmpty() && challenge.getOpponentFacebookId() == facebookId;
    });
}

std::shared_ptr<PvPStatus> PvPController::getPvPStatusFromPvpId(const QString &pvpId) const {
    return findChallenge([&](const PvPStatus &challenge) { return !pvpId.isEmpty() && challenge.pvpId == pvpId; });
}

// Any one of three matches is enough: Facebook id, opponent id or, for a friend who does not play
// yet, the full name. Without either id the search is not even tried, so a name alone never finds
// a challenge. The first challenge that fits in any way is returned, even if a later one fits by a
// stronger key.
std::shared_ptr<PvPStatus> PvPController::getPvPStatusFromFriend(const Friend &person) const {
    if (person.facebookId.isEmpty() && person.opponentId.isEmpty())
        return nullptr;
    return findChallenge([&](const PvPStatus &challenge) {
        return (!person.facebookId.isEmpty() && person.facebookId == challenge.getOpponentFacebookId()) ||
               (!person.opponentId.isEmpty() && person.opponentId == challenge.opponentId) ||
               (!person.isPlaying && person.getFullName() == challenge.opponentFbName);
    });
}

bool PvPController::getIsUserBlockingTheOpponent(const QString &opponentId) const {
    const LumoUser *opponent = UserService::instance().getCachedUserById(opponentId);
    // Works from cached data only: an opponent who is not in the cache, or has no duo, counts as
    // not blocked.
    const LumoDuo *contact = opponent ? opponent->defaultDuo() : nullptr;
    return contact && contact->isBlocking();
}

void PvPController::showDeleteConfirmationPopup(const QString &opponentId) {
    const auto challenge = getPvpStatus(opponentId);
    // If the opponent has already deleted the challenge, there is nothing left to confirm.
    if (challenge && challenge->isOpponentDeleter())
        deletePvpStatus(opponentId);
    else if (challenge)
        _game.homeScreens.showDeleteUserConfirmationPopUp(challenge);
}

void PvPController::deletePvpStatus(const QString &opponentId, bool reportUser) {
    _game.serverCallManager.deletePvpStatus(_game.getUserId(), opponentId, reportUser);
    // Fetched before the list is changed, because the record below needs its quiz. The shared
    // pointer keeps the challenge alive after it has left the list.
    const auto challenge = getPvpStatus(opponentId);
    // Records when the deletion took place, in seconds, and when the quiz of that time was
    // created, or 0 if there was no challenge or no quiz.
    deletedPvps[opponentId] = {World::current().clock.wallTime() / 1000,
                               challenge && challenge->quiz ? challenge->quiz->createdAt : 0};
    // Has to come before the refresh, which draws from this same list.
    std::erase(*_game.session.pvpStatusArray, challenge);
    _game.homeScreens.refreshQuizList(_game.session.pvpStatusArray);
    _game.getUser()->clearQuizProgressWith(opponentId);
    _game.trackerManager->logEvent(AnalyticsConstants::DELETE_PVP_EVENT, {{"reportUser", reportUser}});
    const LumoDuo *contact = DuoService::instance().getCachedDuoById(opponentId);
    // The report to the chat service needs the cached contact; the game server has been told of it
    // above in any case.
    if (reportUser && contact)
        DuoService::instance().reportUser(*contact->user(), "trivella-chat");
}

void PvPController::showCreateGameScreen() {
    // At the limit the check has already shown its popup, so there is nothing more to do here.
    if (!checkCanStartNewChallenge())
        return;
    _game.peopleScreens.showCreateGameScreen(isCreateGameWithBestMatch);
    _nearbyPlayers.startSearch();
}

PvPController::BestMatchInfo PvPController::getBestMatchInfo() const {
    return {_game.session.displayedFriends, getAvailableBestMatches(), _game.session.friendsArray};
}

void PvPController::showBestMatchesScreen(const QString &trackingPage) {
    _game.trackerManager->logEvent(AnalyticsConstants::BEST_MATCH_EVENT, {{"page", trackingPage}});
}

std::shared_ptr<OpponentDetails> PvPController::addDetails(const JsonReader &json) {
    // Appends without looking for an earlier entry with the same id; showNewChallengeScreen
    // searches the cache before it asks the server.
    return opponentsDetailsCache.emplace_back(std::make_shared<OpponentDetails>(json));
}

void PvPController::showNewChallengeScreen(const QString &opponentId) {
    // Shared by both paths below: run at once when the details are cached, otherwise after the
    // answer.
    const auto start = [=, this] {
        _game.currentScreen.removeLoadingScreen();
        _game.quizController->selectGenre({{"opponentId", opponentId}});
    };
    if (std::ranges::find(opponentsDetailsCache, opponentId, &OpponentDetails::id) != opponentsDetailsCache.end())
        return start();
    _game.currentScreen.showLoadingScreen();
    _game.serverCallManager.getOpponentsDetails(
        _game.getUserId(), {opponentId}, [this, start = _game.ofScreen.guard(start)](const JsonReader &answer) mutable {
            // An error is only logged. The choice of genre opens all the same, since it needs just
            // the opponent's id, and the loading screen goes away with it.
            if (answer.isSent("error"))
                Logger::error("Opponent Details", answer.text("error"));
            for (const JsonReader &json : answer.objects("details"))
                addDetails(json);
            start();
        });
}

void PvPController::showNewChallengeDetails() {
    if (_game.currentScreen.isPlayScreen())
        _game.matchProxy.newChallengesDetails->clear();
}

#include "logic/controller/PvPController.h"

#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/IScreenManager.h"
#include "logic/records/PvPStatus.h"
#include "lumosdk/services/connection/DuoService.h"

PvPController::PvPController(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] { deletedPvps.clear(); });
}

bool PvPController::hasMaximumPvp() const {
    const int limit = PvPStatus::getMaxDisplayedChallenges(GameConstants::instance(), _game.isCurrentUserVip());
    return _game.session.pvpStatusArray->size() >= size_t(limit);
}

bool PvPController::hasMaximumRandomPvps() const {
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
        _game.screenManager->showTooManyChallengesVipPopUp();
    else
        _game.screenManager->showTooManyChallengesPopUp();
    if (GameUser &user = *_game.getUser(); !user.flags.contains(HAS_SENT_TRIAL)) {
        _game.serverCallManager.activateOneTimeTrialVip(user.id);
        user.flags[HAS_SENT_TRIAL] = 1;
        user.storeLocally();
    }
    return false;
}

void PvPController::showCreateGameScreen() {
    if (checkCanStartNewChallenge())
        _game.screenManager->showCreateGameScreen(isCreateGameWithBestMatch);
}

void PvPController::disableDiscovery() {
    _game.localDiscoveryManager->stopDiscovery();
}

std::shared_ptr<PvPStatus> PvPController::getPvpStatus(const QString &opponentId) const {
    const auto &challenges = *_game.session.pvpStatusArray;
    const auto found = std::ranges::find(challenges, opponentId, &PvPStatus::opponentId);
    return found == challenges.end() ? nullptr : *found;
}

std::shared_ptr<PvPStatus> PvPController::getPvPStatusFromFriend(const Friend &person) const {
    const auto isWith = [&person](const std::shared_ptr<PvPStatus> &challenge) {
        return (!person.facebookId.isEmpty() && person.facebookId == challenge->getOpponentFacebookId()) ||
               (!person.opponentId.isEmpty() && person.opponentId == challenge->opponentId);
    };
    const auto &challenges = *_game.session.pvpStatusArray;
    const auto found = std::ranges::find_if(challenges, isWith);
    return found == challenges.end() ? nullptr : *found;
}

OpponentList PvPController::getAvailableBestMatches() const {
    const auto available = emptyList<OpponentDetails>();
    std::ranges::copy_if(*_game.matchProxy.bestMatchesDetails, std::back_inserter(*available),
                         [this](const auto &opponent) { return !getPvpStatus(opponent->id); });
    return available;
}

void PvPController::showNewChallengeDetails() {
    if (_game.screenManager->isPlayScreen())
        _game.matchProxy.newChallengesDetails->clear();
}

void PvPController::showDeleteConfirmationPopup(const QString &opponentId) {
    const auto challenge = getPvpStatus(opponentId);
    if (challenge && challenge->isOpponentDeleter())
        deletePvpStatus(opponentId);
    else if (challenge)
        _game.screenManager->showDeleteUserConfirmationPopUp(challenge);
}

void PvPController::deletePvpStatus(const QString &opponentId, bool reportUser) {
    _game.serverCallManager.deletePvpStatus(_game.getUserId(), opponentId, reportUser);
    std::erase(*_game.session.pvpStatusArray, getPvpStatus(opponentId));
    _game.screenManager->refreshQuizList(_game.homeLists());
    _game.getUser()->clearQuizProgressWith(opponentId);
    _game.trackerManager->logEvent("Delete PvP", {{"reportUser", reportUser}});
    deletedPvps[opponentId] = World::current().clock.wallTime() / 1000;
    const LumoDuo *contact = DuoService::instance().getCachedDuoById(opponentId);
    if (reportUser && contact)
        DuoService::instance().reportUser(*contact->user(), "trivella-chat");
}

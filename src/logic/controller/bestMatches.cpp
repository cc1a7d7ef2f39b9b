// Players whom the server suggests, and what it tells of new opponents.
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/OpponentDetails.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/BestMatchesClockUIManager.h"

// Does nothing unless `randomVersion` is 1. When the request fails, the old suggestions are
// replaced by an empty list, so the pointer can still be dereferenced elsewhere.
void PvPController::fetchBestMatchesDetails() {
    if (GameConstants::instance().randomVersion != 1)
        return;
    // Set before the request goes out, so it also covers the time of waiting. A failed request or
    // an answer marked `incomplete` takes it back.
    bestMatchFetched = true;
    _game.serverCallManager.getBestMatchesDetails(
        _game.getUserId(), [this](const JsonReader &answer) { takeBestMatches(answer); },
        [this] {
            bestMatchFetched = false;
            _game.matchProxy.bestMatchesDetails = emptyList<OpponentDetails>();
        });
}

void PvPController::takeBestMatches(const JsonReader &answer) {
    if (answer.isSent("error") || !answer.has("details") || !answer.has("reset"))
        return showBestMatchError("Best Match Fetch", answer);
    // The list is filled apart and then put in place at once. A refused answer returns before this
    // and leaves the current suggestions untouched.
    const auto matches = emptyList<OpponentDetails>();
    for (const JsonReader &json : answer.objects("details"))
        matches->push_back(addDetails(json));
    _game.matchProxy.bestMatchesDetails = matches;
    BestMatchesClockUIManager::instance().initClock(answer.int64("reset"));
    // The matches that did come are kept, but the list does not count as fetched.
    if (answer.flag("incomplete"))
        bestMatchFetched = false;
}

// The cache and the caller share one object, so a change to the details shows in both.
std::shared_ptr<OpponentDetails> PvPController::addDetails(const JsonReader &json) {
    return opponentsDetailsCache.emplace_back(std::make_shared<OpponentDetails>(json));
}

void PvPController::showBestMatchError(const QString &title, const JsonReader &answer) {
    Logger::error(title, answer.text("error"));
    _game.showErrorPopup(TranslationManager::getText("BEST_MATCH_ERROR_POPUP_TITLE"));
}

// Leaves out opponents with whom a challenge exists: with A, B and C suggested and a challenge
// with B, the result holds A and C. It is a new list, and the suggestions themselves stay as they
// are.
OpponentList PvPController::getAvailableBestMatches() const {
    const auto available = emptyList<OpponentDetails>();
    std::ranges::copy_if(*_game.matchProxy.bestMatchesDetails, std::back_inserter(*available),
                         [this](const auto &opponent) { return !getPvpStatus(opponent->id); });
    return available;
}

// True means only that the request was sent; the new match comes later, through
// `takeOtherBestMatch`. False means that no power-up could be taken, and nothing was logged or
// sent.
bool PvPController::shuffleBestMatch(const std::shared_ptr<OpponentDetails> &match) {
    const bool isVip = _game.isCurrentUserVip();
    // The order of the test matters: for a VIP `takePowerUp` is not called, so nothing is used up.
    if (!isVip && !_game.shopController->takePowerUp())
        return false;
    _game.trackerManager->logEvent(
        AnalyticsConstants::SHUFFLE_BEST_MATCH_EVENT,
        {{"kind", getPvpStatus(match->id) ? "Empty Best Match Player" : "Replace Best Match Player"},
         {"type", isVip ? "No Power Up VIP" : "Power Up"}});
    _game.serverCallManager.shuffleBestMatch(
        _game.getUserId(), match->id, [=, this](const JsonReader &answer) { takeOtherBestMatch(match, answer); });
    return true;
}

void PvPController::takeOtherBestMatch(const std::shared_ptr<OpponentDetails> &former, const JsonReader &answer) {
    // `newbestmatch` has to be sent, but may come without a value. That is no error: it means
    // there is nobody else to suggest, and is told further down, after the power-ups are settled.
    if (answer.isSent("error") || !answer.isSent("newbestmatch") || !answer.has("powerups"))
        return showBestMatchError("Shuffle Best Match", answer);
    GameUser &user = *_game.getUser();
    // The lower count wins, so this answer can't raise it: 3 here and 5 from the server stay 3,
    // while 3 here and 2 from the server become 2.
    user.setPowerups(std::min(user.powerups(), answer.int32("powerups")));
    if (!answer.has("newbestmatch"))
        return _game.showErrorPopup(TranslationManager::getText("NO_OTHER_BEST_MATCH_FOUND"),
                                    TranslationManager::getText("PLEASE_TRY_AGAIN_LATER"));
    // The list may be a new one by now, without the former.
    std::ranges::replace(*_game.matchProxy.bestMatchesDetails, former, addDetails(answer.object("newbestmatch")));
}

void PvPController::showBestMatchesScreen(const QString &trackingPage) {
    _game.trackerManager->logEvent(AnalyticsConstants::BEST_MATCH_EVENT, {{"page", trackingPage}});
}

// Makes sure the opponent's details are asked for before the choice of a genre opens. Cached
// details skip the request and the loading screen. After an error the choice opens all the same,
// just without new details.
void PvPController::showNewChallengeScreen(const QString &opponentId) {
    const auto start = [=, this] { _game.quizController->selectGenre({{"opponentId", opponentId}}); };
    if (std::ranges::find(opponentsDetailsCache, opponentId, &OpponentDetails::id) != opponentsDetailsCache.end())
        return start();
    _game.currentScreen.showLoadingScreen();
    _game.serverCallManager.getOpponentsDetails(_game.getUserId(), {opponentId}, [=, this](const JsonReader &answer) {
        if (answer.isSent("error"))
            Logger::error("Opponent Details", answer.text("error"));
        for (const JsonReader &json : answer.objects("details"))
            addDetails(json);
        _game.currentScreen.removeLoadingScreen();
        start();
    });
}

void PvPController::showNewChallengeDetails() {
    if (_game.currentScreen.isPlayScreen())
        _game.matchProxy.newChallengesDetails->clear();
}

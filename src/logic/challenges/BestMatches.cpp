/*
 * Fetches the suggested opponents, keeps them in `matchProxy.bestMatchesDetails` and swaps one for
 * another on request. `fetch` leads to `take`, which puts a new list in place and sets the clock.
 * `shuffle` takes the power-up first and leads to `takeOther`, which replaces one entry of the
 * list. Both paths end in `handOver`, which gives the profile screens the full list and those who
 * are still free.
 */
#include "logic/challenges/BestMatches.h"

#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/OpponentDetails.h"
#include "logic/screens/IProfileScreens.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/BestMatchesClockUIManager.h"

BestMatches::BestMatches(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] {
        _isFetched = false;
        BestMatchesClockUIManager::instance().initClock(0);
    });
}

void BestMatches::fetch() {
    if (GameConstants::instance().randomVersion != 1)
        return;
    // Set before the answer is there, so that a refresh in the meantime does not ask again. A
    // failed call takes it back.
    _isFetched = true;
    _game.serverCallManager.getBestMatchesDetails(
        _game.getUserId(), [this](const JsonReader &answer) { take(answer); },
        [this] {
            _isFetched = false;
            _game.matchProxy.bestMatchesDetails = emptyList<OpponentDetails>();
        });
}

void BestMatches::take(const JsonReader &answer) {
    if (answer.isSent("error") || !answer.has("details") || !answer.has("reset"))
        return Logger::error("Best Match Fetch", answer.text("error"));
    const auto matches = emptyList<OpponentDetails>();
    for (const JsonReader &json : answer.objects("details"))
        matches->push_back(_game.pvpController->addDetails(json));
    _game.matchProxy.bestMatchesDetails = matches;
    BestMatchesClockUIManager::instance().initClock(answer.int64("reset"));
    // An incomplete list is shown all the same, but the next refresh asks for it again.
    if (answer.flag("incomplete"))
        _isFetched = false;
    handOver();
}

void BestMatches::handOver() const {
    _game.profileScreens.updateBestMatchesList(_game.matchProxy.bestMatchesDetails, getAvailable());
}

// Builds a new list at each call, since the status of a match can change while the suggestions
// stay the same. The records in it are shared with the full list.
OpponentList BestMatches::getAvailable() const {
    const auto available = emptyList<OpponentDetails>();
    std::ranges::copy_if(*_game.matchProxy.bestMatchesDetails, std::back_inserter(*available),
                         [this](const auto &opponent) { return !_game.pvpController->getPvpStatus(opponent->id); });
    return available;
}

bool BestMatches::shuffle(const std::shared_ptr<OpponentDetails> &match) {
    const bool isVip = _game.isCurrentUserVip();
    // For a VIP the condition ends before `takePowerUp`, so they lose none.
    if (!isVip && !_game.shopController->takePowerUp())
        return false;
    const bool isPlayed = _game.pvpController->getPvpStatus(match->id) != nullptr;
    _game.trackerManager->logEvent(AnalyticsConstants::SHUFFLE_BEST_MATCH_EVENT,
                                   {{"kind", isPlayed ? "Empty Best Match Player" : "Replace Best Match Player"},
                                    {"type", isVip ? "No Power Up VIP" : "Power Up"}});
    // The number of the screen is noted now. `takeOther` compares it when the answer comes, so
    // that an error does not pop up over a screen the player has since moved to.
    _game.serverCallManager.shuffleBestMatch(
        _game.getUserId(), match->id,
        [=, this, screen = _game.screenNumber(),
         changes = _game.serverCallManager.changes()](const JsonReader &answer) {
            _game.homeRefresh->takeFigures(answer, changes);
            takeOther(match, answer, screen);
            handOver();
        },
        [this] { handOver(); }); // who waits for another one waits no longer
    return true;
}

void BestMatches::takeOther(const std::shared_ptr<OpponentDetails> &former, const JsonReader &answer, int screen) {
    const auto tell = [=, this](const QString &title, const QString &text) {
        if (screen == _game.screenNumber())
            _game.showErrorPopup(TranslationManager::getText(title), TranslationManager::getText(text));
    };
    if (answer.isSent("error") || !answer.isSent("newbestmatch") || !answer.has("powerups")) {
        Logger::error("Shuffle Best Match", answer.text("error"));
        // The power-up of a player who is no VIP was taken before the call, so the figures are
        // fetched anew after a refusal.
        _game.homeRefresh->getUserData(HomeRefresh::REFUSED_PURCHASE);
        return tell("BEST_MATCH_ERROR_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY");
    }
    // Here the key was sent, but without a value: the server has nobody else to suggest. A missing
    // key was caught above as an error.
    if (!answer.has("newbestmatch"))
        return tell("NO_OTHER_BEST_MATCH_FOUND", "PLEASE_TRY_AGAIN_LATER");
    // The list may be a new one by now, without the former.
    std::ranges::replace(*_game.matchProxy.bestMatchesDetails, former,
                         _game.pvpController->addDetails(answer.object("newbestmatch")));
}

/*
 * Offers the best matches as a strip of pages, one for each available opponent. refresh() asks the
 * controller for them, and updateBestMatchesList() builds the pages anew and hands them to the
 * strip. A tap on the button of a page goes to challenge(), which returns to the menu and starts
 * the choice of a genre against that opponent.
 */
#include "ui/screens/interstitials/BestMatchesInterstitial.h"

#include "clips/Clips.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/records/OpponentDetails.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/widgets/opponentPanel.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

BestMatchesInterstitial::BestMatchesInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial) {
    add(MobileUIUtils::createDefaultBackground(), 1);
    add(_strip, 2);
}

void BestMatchesInterstitial::refresh() {
    updateBestMatchesList(Game::instance().pvpController->getAvailableBestMatches());
}

void BestMatchesInterstitial::updateBestMatchesList(const OpponentList &availableBestMatchesDetails) {
    constexpr double TOP = 70;
    std::vector<std::shared_ptr<Clip>> pages;
    for (const auto &opponent : *availableBestMatchesDetails)
        pages.push_back(makePage(*opponent));
    _strip->show(pages, TOP * UIUtils::scaleRatio());
}

std::shared_ptr<Clip> BestMatchesInterstitial::makePage(const OpponentDetails &opponent) {
    constexpr double GAP = 14;
    const auto page = Clips::make("BestMatchPanelInterstitial");
    const double middle = page->canvas().width() / 2;
    writeName(*page, "oppName", opponent.name);
    write(*page, "oppLocation", opponent.location);
    page->child("vipIcon")->visible = opponent.isVip;
    // Lined up after the name is written, since the place of the icon depends on the text. Without
    // the icon the name stays where it is.
    if (opponent.isVip)
        lineUp({page->child("oppName"), page->child("vipIcon")}, GAP, middle);
    page->child("pin")->visible = !opponent.location.isEmpty();
    lineUp({page->child("pin"), page->child("oppLocation")}, GAP / 2, middle);

    const bool isNew = opponent.bestPlaylists.empty();
    // Two questions choose among four texts: whether the opponent has any best playlists, and
    // whether the city is known. Neither of them gives the text for a new player without a city.
    const QString key = isNew ? opponent.city.isEmpty() ? "INTERSTITIAL_BEST_MATCH_NEW_PLAYER_NO_CITY"
                                                        : "INTERSTITIAL_BEST_MATCH_NEW_PLAYER_LABEL"
                        : opponent.city.isEmpty() ? "INTERSTITIAL_BEST_MATCH_DESCRIPTION_NO_CITY"
                                                  : "INTERSTITIAL_BEST_MATCH_DESCRIPTION";
    // A text like "{username} from {city}" becomes "Player1 from Lima".
    write(*page, "description",
          replaceFirst(replaceFirst(TranslationManager::getText(key), "{city}", opponent.city), "{username}",
                       opponent.name));
    fill(*page, {{"button.text", "CHALLENGE_BTN"}});
    showBestPlaylists(*page, *page, opponent);
    // The id is copied, because the tap comes after this method has returned and the reference to
    // the opponent may no longer hold.
    onTap(*page, "button", [this, id = opponent.id] { challenge(id); });
    return page;
}

void BestMatchesInterstitial::challenge(const QString &opponentId) {
    Game &game = Game::instance();
    // Checked before leaving, so a refusal keeps the player on this page and no action is tracked.
    if (!game.pvpController->checkCanStartNewChallenge())
        return;
    game.goBackToMenuWithoutRefresh();
    game.quizController->selectGenre({{"bestMatch", 1}, {"opponentId", opponentId}});
    trackAction();
}

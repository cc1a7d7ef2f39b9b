#include "ui/screens/interstitials/BestMatchesInterstitial.h"

#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/records/MasteryManager.h"
#include "logic/records/OpponentDetails.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

BestMatchesInterstitial::BestMatchesInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial) {
    constexpr double TOP = 70;
    _strip->scaleX = _strip->scaleY = UIUtils::scaleRatio();
    _strip->y = TOP * UIUtils::scaleRatio();
    add(_strip, 1);
    _dots->name = "dots";
    add(_dots, 2);
    _scroller.verticalScrollingEnabled = _scroller.displayHorizontalScrollbar = false;
    _scroller.pagingEnabled = true;
    _scroller.pageChange.add([this] { showCurrentDot(); });
}

void BestMatchesInterstitial::refresh() {
    updateBestMatchesList(Game::instance().pvpController->getAvailableBestMatches());
}

void BestMatchesInterstitial::departed() {
    _scroller.removeScrollControll();
    InterstitialScreen::departed();
}

void BestMatchesInterstitial::updateBestMatchesList(const OpponentList &availableBestMatchesDetails) {
    _scroller.removeScrollControll();
    _strip->removeChildren();
    _dots->removeChildren();
    const int count = int(availableBestMatchesDetails->size());
    if (count == 0)
        return;
    const double pageWidth = UIUtils::stageWidth() / UIUtils::scaleRatio();
    double height = 0;
    for (int i = 0; i < count; ++i) {
        const auto page = makePage(*(*availableBestMatchesDetails)[size_t(i)]);
        page->x = i * pageWidth + (pageWidth - page->canvas().width()) / 2;
        height = page->canvas().height();
        _strip->add(page);
    }
    addDots(count, _strip->y + height * UIUtils::scaleRatio());
    _scroller.addScrollControll(_strip, shared_from_this(),
                                QRectF(0, _strip->y, UIUtils::stageWidth(), UIUtils::stageHeight() - _strip->y),
                                QRectF(0, 0, count * pageWidth, height));
    _scroller.setCurrentPage({}, false, false);
    showCurrentDot();
}

std::shared_ptr<Clip> BestMatchesInterstitial::makePage(const OpponentDetails &opponent) {
    constexpr size_t MOST_PLAYLISTS = 4;
    constexpr double GAP = 14;
    const auto page = Clips::make("BestMatchPanelInterstitial");
    const double middle = page->canvas().width() / 2;
    writeName(*page, "oppName", opponent.name);
    write(*page, "oppLocation", opponent.location);
    page->child("vipIcon")->visible = opponent.isVip;
    if (opponent.isVip)
        lineUp({page->child("oppName"), page->child("vipIcon")}, GAP, middle);
    page->child("pin")->visible = !opponent.location.isEmpty();
    lineUp({page->child("pin"), page->child("oppLocation")}, GAP / 2, middle);

    const bool isNew = opponent.bestPlaylists.empty();
    const QString key = isNew ? opponent.city.isEmpty() ? "INTERSTITIAL_BEST_MATCH_NEW_PLAYER_NO_CITY"
                                                        : "INTERSTITIAL_BEST_MATCH_NEW_PLAYER_LABEL"
                        : opponent.city.isEmpty() ? "INTERSTITIAL_BEST_MATCH_DESCRIPTION_NO_CITY"
                                                  : "INTERSTITIAL_BEST_MATCH_DESCRIPTION";
    write(*page, "description",
          replaceFirst(replaceFirst(TranslationManager::getText(key), "{city}", opponent.city), "{username}",
                       opponent.name));
    fill(*page, {{"mostMasteredPlaylists", "MOST_MASTERED_PLAYLISTS"},
                 {"newPlayer", "NEW_TRIVELLA_PLAYER"},
                 {"button.text", "CHALLENGE_BTN"}});
    page->child("newPlayer")->visible = isNew;
    page->child("mostMasteredPlaylists")->visible = page->child("separators")->visible = !isNew;
    for (size_t i = 0; i < MOST_PLAYLISTS; ++i) {
        const QByteArray row = QByteArray::number(i);
        auto &stars = *page->child<MasteryMeter>("stars" + row);
        const bool isThere = i < opponent.bestPlaylists.size();
        page->child("playlistName" + row)->visible = stars.visible = isThere;
        if (!isThere)
            continue;
        writeName(*page, "playlistName" + row, opponent.bestPlaylists[i]->name);
        const MasteryItem mastery = MasteryManager::getMasteryFromXp(opponent.bestPlaylists[i]->user_xp);
        stars.setLevelAndCompletion(mastery.level, mastery.completion);
    }
    onTap(*page, "button", [this, id = opponent.id] { challenge(id); });
    return page;
}

void BestMatchesInterstitial::addDots(int count, double bottomOfPages) {
    constexpr double DISTANCE = 30;
    const double scale = UIUtils::scaleRatio();
    for (int i = 0; i < count; ++i) {
        const auto dot = Clips::make("NavigationDotWhite");
        dot->scaleX = dot->scaleY = scale;
        dot->x = UIUtils::stageWidth() / 2. + (i - (count - 1) / 2.) * DISTANCE * scale - dot->width() / 2;
        dot->y = (bottomOfPages + UIUtils::stageHeight() - dot->height()) / 2;
        _dots->add(dot);
    }
}

void BestMatchesInterstitial::showCurrentDot() {
    for (int i = 0; const NodePtr &dot : _dots->children())
        dot->alpha = i++ == _scroller.currentPage().x() ? 1 : 0.5;
}

void BestMatchesInterstitial::challenge(const QString &opponentId) {
    Game &game = Game::instance();
    if (!game.pvpController->checkCanStartNewChallenge())
        return;
    game.goBackToMenuWithoutRefresh();
    game.quizController->selectGenre({{"bestMatch", 1}, {"opponentId", opponentId}});
    trackAction();
}

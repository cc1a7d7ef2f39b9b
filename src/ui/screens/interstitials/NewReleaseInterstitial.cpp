/*
 * Offers up to three new playlists on one page, with a single button that leads to the shop. The
 * answer to request() reaches showPlaylists(), which picks a layout by the number of playlists and
 * fills it, using describe() for the line about films. An empty answer ends the page.
 */
#include "ui/screens/interstitials/NewReleaseInterstitial.h"

#include "clips/Clips.h"
#include "logic/controller/InterstitialController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/interstitials/showCover.h"
#include "ui/writeName.h"

QString NewReleaseInterstitial::describe(const QStringList &movies) {
    constexpr qsizetype MAX_LENGTH_ALLOWED = 80;
    const QString text = TranslationManager::getText("MOVIES_SIMILARITIES_LABEL");
    qsizetype room = MAX_LENGTH_ALLOWED - text.length();
    QStringList named;
    for (const QString &movie : movies)
        if (movie.length() < room) {
            room -= movie.length();
            named << movie;
        }
    // The sentence needs a film for each of its two places, so one alone gives an empty text.
    if (named.size() < 2)
        return {};
    const QString last = named.takeLast();
    return replaceFirst(replaceFirst(text, "{movie2}", last), "{movie}", named.join(", "));
}

void NewReleaseInterstitial::request() {
    Game::instance().interstitialController->getNewPlaylists(
        _context.guard([this](const std::vector<JsonReader> &playlists) { showPlaylists(playlists); }));
}

void NewReleaseInterstitial::showPlaylists(const std::vector<JsonReader> &playlists) {
    static constexpr const char *LAYOUTS[]{"NewReleaseOneArtist", "NewReleaseTwoArtists", "NewReleaseThreeArtists"};
    if (playlists.empty())
        return finish();
    // More playlists than layouts are cut off, which also keeps the index below in range.
    const size_t count = std::min(playlists.size(), std::size(LAYOUTS));
    const auto page = showOffer("InterstitialNewRelease");
    fill(*page,
         {{"title", "WEEK_NEW_RELEASE"}, {"button.textfield", count == 1 ? "CHECK_IT_OUT_BTN" : "CHECK_THEM_OUT_BTN"}});
    onTap(*page, "button", [this] { openShop(); });

    const auto layout = Clips::make(LAYOUTS[count - 1]);
    page->add(layout);
    for (size_t i = 0; i < count; ++i) {
        // The layout for one playlist has names without a number, such as "playlistName"; the
        // others count from "playlistName1".
        const QByteArray number = count == 1 ? QByteArray() : QByteArray::number(i + 1);
        fill(*layout, {{"newLabel" + number + ".textfield", "NEW_LABEL"}});
        writeName(*layout, "playlistName" + number, playlists[i].text("playlistName"));
        write(*layout, "description" + number, describe(playlists[i].texts("movies")));
        showCover(*layout->child("image" + number), playlists[i].text("picUrl"));
    }
}

void NewReleaseInterstitial::openShop() {
    finish(true);
    Game::instance().shopController->showGenreList("NewReleaseInterstitial");
    trackAction();
}

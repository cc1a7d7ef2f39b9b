/*
 * Asks the server for a playlist to advertise and turns the answer into an offer, or ends the page
 * when there is none. The answer to request() reaches showPlaylist(), and a tap on the button goes
 * on to openPlaylist() with copies of the id and tracker.
 */
#include "ui/screens/interstitials/BuyPlaylistInterstitial.h"

#include "logic/controller/InterstitialController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/interstitials/showCover.h"
#include "ui/writeName.h"

void BuyPlaylistInterstitial::request() {
    Game::instance().interstitialController->getAdvertisedPlaylist(
        _context.guard([this](const JsonReader &playlist) { showPlaylist(playlist); }));
}

void BuyPlaylistInterstitial::showPlaylist(const JsonReader &playlist) {
    const QString tracker = playlist.text("tracker");
    Game::instance().trackerManager->logEvent(AnalyticsConstants::DISPLAY_INTERSTITIAL_EVENT + (' ' + _interstitial.id),
                                              playlist.has("tracker") ? QJsonObject{{"tracker", tracker}}
                                                                      : QJsonObject());
    // An answer without an id has nothing to offer. The display event has been logged by then.
    if (playlist.text("id").isEmpty())
        return finish();
    const auto offer = showOffer("InterstitialPlaylistRecommend");
    fill(*offer, {{"title", "EXPAND_MUSIC_COLLECTION_LABEL"}, {"okButton.textfield", "CHECK_IT_OUT_BTN"}});
    writeName(*offer, "playlistName", playlist.text("name"));
    showCover(*offer->child("bigImage"), playlist.text("picUrl"));
    onTap(*offer, "okButton", [this, id = playlist.text("id"), tracker] { openPlaylist(id, tracker); });
}

void BuyPlaylistInterstitial::openPlaylist(const QString &id, const QString &tracker) {
    const QString from = "BuyPlaylistInterstitial";
    // True, because the shop opens right after it.
    finish(true);
    // With the tracker "abc" the shop gets "BuyPlaylistInterstitial-abc"; with none, the dash is
    // left out too.
    Game::instance().shopController->showPlaylistInfo(id, tracker.isEmpty() ? from : from + '-' + tracker);
    trackAction(tracker.isEmpty() ? QJsonObject() : QJsonObject{{"tracker", tracker}});
}

/*
 * Shows a sponsor's picture with buttons for Facebook, Twitter and the playlist, each shown only
 * if the sponsor data call for it. Every tap opens its target and then goes through log(). None of
 * these actions finishes the page, so it stays until the player closes it.
 */
#include "ui/screens/interstitials/PlaylistInterstitialScreen.h"

#include "logic/controller/InterstitialController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/data/replaceFirst.h"
#include "platform/device/AddressGate.h"
#include "ui/onTap.h"
#include "ui/pictures/intoHolder.h"
#include "ui/screens/interstitials/openFacebookPage.h"

PlaylistInterstitialScreen::PlaylistInterstitialScreen(const PlaylistInterstitial &sponsor)
    : InterstitialScreen({.id = Interstitial::SPONSOR})
    , _sponsor(sponsor) {
    constexpr QSizeF PICTURE(600, 600);
    const auto content = show("InterstitialTemplate");
    content->child("overlay")->visible = false;
    // The address may hold a place for the platform, filled with "mobile" here. With no address
    // the holder stays empty.
    if (!sponsor.image.isEmpty())
        PictureManager::loadImage(replaceFirst(sponsor.image, "{platform}", "mobile"),
                                  intoHolder(*content->child("image"), PICTURE));

    Node &facebook = *content->child("facebookButton"), &twitter = *content->child("twitterButton");
    facebook.visible = !sponsor.facebookUrl.isEmpty();
    twitter.visible = !sponsor.twitterLogin.isEmpty();
    // If just one of the two is visible, it moves to the middle. Moving both saves asking which,
    // as the other cannot be seen.
    if (facebook.visible != twitter.visible)
        facebook.x = twitter.x = 0; // both are drawn round their middle
    content->child("buyPlaylistButton")->visible = !sponsor.userOwnsPlaylist;
    // Without a link of its own the picture leads to the playlist, even if the player owns it and
    // the buy button is hidden.
    onTap(*content, {{"facebookButton", [this] { like(); }},
                     {"twitterButton", [this] { follow(); }},
                     {"buyPlaylistButton", [this] { openPlaylist(); }},
                     {"image", [this] { _sponsor.redirectionUrl.isEmpty() ? openPlaylist() : openLink(); }}});
}

void PlaylistInterstitialScreen::like() const {
    openFacebookPage(_sponsor.facebookPageId);
    log(AnalyticsConstants::PLAYLIST_INTERSTITIAL_LIKE_EVENT, PlaylistInterstitial::LIKE_TRACKING_TYPE);
}

void PlaylistInterstitialScreen::follow() const {
    NativeCapabilities::instance().redirectToTwitterAccount(_sponsor.twitterLogin);
    log(AnalyticsConstants::PLAYLIST_INTERSTITIAL_FOLLOW_EVENT, PlaylistInterstitial::FOLLOW_TRACKING_TYPE);
}

void PlaylistInterstitialScreen::openPlaylist() const {
    Game::instance().shopController->showPlaylistInfo(_sponsor.genreId, "PlaylistInterstitialScreen");
    log(AnalyticsConstants::PLAYLIST_INTERSTITIAL_BUY_PLAYLIST_EVENT, PlaylistInterstitial::BUY_TRACKING_TYPE);
}

void PlaylistInterstitialScreen::openLink() const {
    AddressGate::instance().open(_sponsor.redirectionUrl);
    log(AnalyticsConstants::PLAYLIST_INTERSTITIAL_ACTION_EVENT);
}

// The tracker gets each event. The server is told too if there is a type, and a null type leaves
// it out.
void PlaylistInterstitialScreen::log(const char *event, const char *type) const {
    const Game &game = Game::instance();
    game.trackerManager->logEvent(event, {{"ref", _sponsor.ref}});
    if (type)
        game.interstitialController->logFeaturedPlaylistEvent(_sponsor.ref, type);
}

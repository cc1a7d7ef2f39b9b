/*
 * Sends the player to a film's trailer in another app and closes itself. refresh() draws a loading
 * page and, two frames later, openTrailer() picks a channel, asks the device whether it can open
 * the address, goes back and opens it. If there is no trailer, or the device refuses the address,
 * a page with the reason takes the place of the loading page and stays until it is closed.
 */
#include "ui/screens/trailer/YouTubeScreen.h"

#include "logic/Game.h"
#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/Movie.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/CenterVideoBridge.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/data/replaceFirst.h"
#include "platform/net/Form.h"
#include "ui/backKey.h"
#include "ui/screens/trailer/YoutubeLoadingBackground.h"
#include "ui/screens/trailer/YoutubeNoResultBackground.h"

namespace {

struct Channel {
    QString name, address;
};

// Tries Chrome first, as its callback address can name the way back to the game, then the YouTube
// app, and falls back on the plain web page.
Channel channelTo(const QString &trailer) {
    const QString page = GameConfig::YOUTUBE_URL + "/watch?v=" + encodeComponent(trailer);
    const NativeCapabilities &device = NativeCapabilities::instance();
    if (device.canOpenURL("googlechrome-x-callback://")) {
        const bool isPremium = GameConstants::instance().isPremium;
        const QString wayBack = isPremium ? GameConstants::URL_SCHEME_PREMIUM : GameConstants::URL_SCHEME_FREE;
        // The page is encoded as a whole, although its id was encoded before: it travels as the
        // value of url, and its own "?" and "=" must not mix with those of the outer address.
        return {"Chrome App", "googlechrome-x-callback://x-callback-url/open/?x-source=Trivella&x-success=" +
                                  encodeComponent(wayBack) + "&url=" + encodeComponent(page)};
    }
    if (device.canOpenURL("youtube://"))
        return {"YouTube App", "youtube://" + encodeComponent(trailer)};
    return {"Default", page};
}

} // namespace

YouTubeScreen::YouTubeScreen(std::shared_ptr<const Movie> movie, Callback onClosed)
    : _movie(std::move(movie))
    , _onClosed(std::move(onClosed)) {}

void YouTubeScreen::refresh() {
    CenterVideoBridge::instance().showPlayer();
    registerBackButtonForAndroid(_context, [this] { goBack(); });
    showBackground(std::make_shared<YoutubeLoadingBackground>([this] { goBack(); }));
    // The other app covers the game at once, so its page is drawn before that.
    _context.nextFrame([this] { _context.nextFrame([this] { openTrailer(); }); });
}

void YouTubeScreen::departed() {
    CenterVideoBridge::instance().hidePlayer();
    // A screen that departs without goBack() drops the callback uncalled.
    _onClosed = {};
    Screen::departed();
}

void YouTubeScreen::goBack() {
    // The callback is taken out before it runs, so a second goBack() cannot call it again. It has
    // to come before Screen::goBack(), as departed() would clear it.
    if (const Callback onClosed = std::exchange(_onClosed, {}))
        onClosed();
    Screen::goBack();
}

void YouTubeScreen::openTrailer() {
    const QString trailer = _movie->getYoutubeTrailerId();
    if (trailer.isEmpty())
        return showFailure(
            replaceFirst(TranslationManager::getText("YOUTUBE_NOT_FOUND_LABEL"), "{songName}", _movie->title));
    const Channel channel = channelTo(trailer);
    NativeCapabilities &device = NativeCapabilities::instance();
    // The web page is checked too, so a device that can open none of the three ends here.
    if (!device.canOpenURL(channel.address))
        return showFailure(TranslationManager::getText("YOUTUBE_TIMEOUT_CANT_LOAD_LABEL"));
    Game::instance().trackerManager->logEvent(AnalyticsConstants::YOUTUBE_VIDEO_LOADED_EVENT,
                                              {{"channel", channel.name}});
    goBack(); // first, so that nothing covers what the device may have to say
    // Uses locals alone, so it does not matter what goBack() has done to the screen.
    device.openURL(channel.address);
}

void YouTubeScreen::showBackground(const NodePtr &background) {
    removeChildren();
    add(background);
}

void YouTubeScreen::showFailure(const QString &reason) {
    showBackground(std::make_shared<YoutubeNoResultBackground>(reason, [this] { goBack(); }));
}

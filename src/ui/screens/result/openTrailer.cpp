/*
 * Opens a movie's trailer by the first way the device offers: Chrome, then the YouTube app, then
 * the plain web page. channelTo picks both the address and the name under which the choice is
 * logged. A movie with no trailer id ends in a popup, with nothing logged or opened.
 */
#include "ui/screens/result/openTrailer.h"

#include "logic/Game.h"
#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/data/replaceFirst.h"
#include "platform/device/AddressGate.h"

namespace {

struct Channel {
    QString name, address;
};

QString encoded(const QString &text) {
    return QUrl::toPercentEncoding(text, "!*'()");
}

Channel channelTo(const QString &trailer) {
    const QString page = GameConfig::YOUTUBE_URL + "/watch?v=" + encoded(trailer);
    const NativeCapabilities &device = NativeCapabilities::instance();
    if (device.canOpenURL("googlechrome-x-callback://")) {
        const QString wayBack = GameConstants::instance().isPremium ? "trivella-premium://" : "trivella://";
        // The page is an address inside another one, so it is encoded whole; otherwise its own "?"
        // and "=" would mix with those outside. An id that needed encoding is thus encoded twice:
        // "%20" becomes "%2520", and taking the parameter out undoes one layer.
        return {"Chrome App", "googlechrome-x-callback://x-callback-url/open/?x-source=Trivella&x-success=" +
                                  encoded(wayBack) + "&url=" + encoded(page)};
    }
    if (device.canOpenURL("youtube://"))
        return {"YouTube App", "youtube://" + trailer};
    return {"Default", page};
}

} // namespace

void openTrailer(const Movie &movie) {
    const QString trailer = movie.getYoutubeTrailerId();
    if (trailer.isEmpty())
        return Game::instance().currentScreen.showOneButtonPopup(
            {TranslationManager::getText("YOUTUBE_NOT_FOUND_LABEL_2"),
             replaceFirst(TranslationManager::getText("YOUTUBE_NOT_FOUND_LABEL"), "{songName}", movie.title)});
    const Channel channel = channelTo(trailer);
    Game::instance().trackerManager->logEvent(AnalyticsConstants::YOUTUBE_VIDEO_LOADED_EVENT,
                                              {{"channel", channel.name}});
    AddressGate::instance().open(channel.address);
}

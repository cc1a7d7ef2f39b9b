/*
 * Turns a movie into a row of buttons, each described by a Key that names a child of the page, the
 * frame to show on it and what a tap does. Facebook, YouTube and the store are set up where they
 * stand. The other three come from sharing() and may be missing on a device, so they are laid out
 * anew over the places they had. The handlers hold their own pointer to the movie, which therefore
 * lives as long as they do.
 */
#include "ui/screens/result/movieKeys.h"

#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/Movie.h"
#include "logic/screens/ISharingScreens.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/bridges/PinterestBridge.h"
#include "platform/clips/Clip.h"
#include "platform/device/DeviceFacts.h"
#include "ui/onTap.h"

namespace {

using MoviePtr = std::shared_ptr<const Movie>;

// The part is the child's name in the page and must exist there even if isThere is false, as its
// place is still read.
struct Key {
    const char *part, *look;
    std::function<void()> press;
    bool isThere = true;
};

bool canPin() {
    const PinterestBridge &bridge = PinterestBridge::instance();
    return GameConstants::instance().isPinterestEnabled && bridge.isSupported() && bridge.canPin() &&
           !DeviceFacts::instance().isiPad();
}

std::vector<Key> sharing(const MoviePtr &movie) {
    // Looks the controller up at the press, not when the page is built.
    const auto share = [] { return Game::instance().shareController.get(); };
    return {{"twitter", "twitter",
             [=] { NativeCapabilities::instance().sendMsgWithTwitter(share()->getShareMovieTwitterMessage(*movie)); },
             NativeCapabilities::instance().hasTwitterEnabled()},
            {"pinterest", "pinterest",
             [=] {
                 PinterestBridge::instance().createPin(movie->getPictureUrl(true), GameConstants::SHARE_TO_RIGHT_STORE,
                                                       share()->getShareMoviePinterest(*movie));
             },
             canPin()},
            {"tellAFriend", "email", [=] { share()->sendShareMovieEmail(*movie); }}};
}

// One child, "amazon", serves three shops, and the look tells them apart. Android gets Google
// Play. Elsewhere iTunes comes first if the movie has an address there, and Amazon is what
// remains.
Key store(const MoviePtr &movie) {
    using Open = void (NativeCapabilities::*)(const QString &);
    // The inner handler copies the address, event and title, since it runs long after this
    // function's locals are gone.
    const auto key = [&movie](const char *look, const QString &address, const QString &event,
                              Open open = &NativeCapabilities::openURL) {
        return Key{"amazon", look, [=, title = movie->title] {
                       (NativeCapabilities::instance().*open)(address);
                       Game::instance().trackerManager->logEvent(event, {{"songName", title}});
                   }};
    };
    if (DeviceFacts::instance().isAndroid())
        return key("googlePlay", movie->getGooglePlayUrl(), AnalyticsConstants::BUY_MOVIE_AMAZON_CLICKED_EVENT);
    // This address goes through processReferralLink, where the other shops use openURL.
    if (const QString address = movie->getItunesUrl(); !address.isEmpty())
        return key("itunes", address, AnalyticsConstants::BUY_MOVIE_ITUNES_CLICKED_EVENT,
                   &NativeCapabilities::processReferralLink);
    return key("amazon", movie->getAmazonMovieUrl(), AnalyticsConstants::BUY_MOVIE_AMAZON_CLICKED_EVENT);
}

void show(Node &page, const Key &key) {
    page.child<Clip>(key.part)->gotoAndStop(key.look);
    onTap(page, key.part, key.press);
}

} // namespace

void setUpMovieKeys(Node &page, const MoviePtr &movie) {
    Game &game = Game::instance();
    show(page, {"facebook", "facebook", [=, &game] {
                    game.shareController->shareMovieOnFacebook(*movie);
                    game.trackerManager->logEvent(AnalyticsConstants::YOUTUBE_VIDEO_SHARED_EVENT);
                }});
    show(page, {"youTube", "youTube", [=, &game] {
                    game.sharingScreens.showYouTubePopUp(movie, {});
                    game.trackerManager->logEvent(AnalyticsConstants::OPEN_YOUTUBE_POPUP_EVENT);
                }});
    show(page, store(movie));

    // The places are read before anything moves. With keys at 10, 60 and 110 and the middle one
    // missing, the last moves to 60. The order in sharing() decides who gets which place.
    const std::vector<Key> keys = sharing(movie);
    std::vector<double> places;
    for (const Key &key : keys)
        places.push_back(page.child(key.part)->x);
    auto place = places.begin();
    for (const Key &key : keys) {
        Node &node = *page.child(key.part);
        node.visible = key.isThere;
        if (!key.isThere)
            continue;
        node.x = *place++;
        show(page, key);
    }
}

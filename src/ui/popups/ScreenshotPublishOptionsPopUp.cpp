/*
 * Offers the networks on which a picture of the game can be published. placeButtons() hides those
 * the device can't serve and closes the gap, and each tap passes the picture to the screenshot
 * controller. These taps don't call close() themselves, so the player can publish on a second
 * network.
 */
#include "ui/popups/ScreenshotPublishOptionsPopUp.h"

#include "logic/controller/ScreenshotController.h"
#include "logic/Game.h"
#include "logic/screens/ISharingScreens.h"
#include "platform/bridges/NativeCapabilities.h"
#include "ui/fill.h"
#include "ui/onTap.h"

#include <QPainter>

namespace {

// On phones, the app of Instagram takes square pictures only. They show the whole card, as large as it fits.
QImage squareOf(const ScreenshotData &data) {
    constexpr int SIZE = 640;
    // Without a card the whole screenshot is used.
    const QImage card = data.card.isNull() ? data.screenshot : data.screenshot.copy(data.card);
    // A card of 800 x 1000 becomes 512 x 640 and is drawn at x = 64, y = 0. The fill colour shows
    // in the bars at its sides.
    const QImage shown = card.scaled(SIZE, SIZE, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    QImage square(SIZE, SIZE, QImage::Format_RGB32);
    square.fill("#221111");
    // The painter is a temporary, so it has finished with the picture before this is returned.
    QPainter(&square).drawImage((SIZE - shown.width()) / 2, (SIZE - shown.height()) / 2, shown);
    return square;
}

} // namespace

ScreenshotPublishOptionsPopUp::ScreenshotPublishOptionsPopUp(const ScreenshotData &data)
    : BottomSheet("PopUpShowOffYourScore")
    , _data(data) {
    fill(*_panel, {{"title", "SHARE_RESULT"}});
    placeButtons();
    // A reference to the game's own controller, so the handlers below can still use it after the
    // constructor has returned.
    ScreenshotController &controller = *Game::instance().screenshotController;
    onTap(*_panel, {{"facebookButton",
                     [&, this] {
                         Game &game = Game::instance();
                         if (game.facebookInterface->isLogIn())
                             controller.showScreenshotPublishFacebook(_data);
                         else
                             game.sharingScreens.showNotSignedWithFBPopUp(ISharingScreens::TYPE_SOCIAL);
                     }},
                    {"twitterButton", [&, this] { controller.showScreenshotPublishTwitter(_data); }},
                    {"instagramButton",
                     [&, this] {
                         const DeviceFacts &device = DeviceFacts::instance();
                         // A copy, since the square must not replace the picture that the other
                         // networks get.
                         ScreenshotData sent = _data;
                         if (device.isiOS() && !device.isiPad())
                             sent.screenshot = squareOf(_data);
                         controller.showScreenshotPublishInstagram(sent);
                     }},
                    {"closeButton", [this] { close(); }}});
}

void ScreenshotPublishOptionsPopUp::placeButtons() {
    const NativeCapabilities &device = NativeCapabilities::instance();
    Node &facebook = *_panel->child("facebookButton"), &twitter = *_panel->child("twitterButton"),
         &instagram = *_panel->child("instagramButton");
    twitter.visible = device.canPostPictureOnTwitter();
    instagram.visible = device.hasInstagramEnabled();
    if (twitter.visible)
        return;
    // The others share its place.
    const double half = (twitter.y - facebook.y) / 2;
    // With Facebook at 100, Twitter at 200 and Instagram at 300, the two that remain go to 150 and
    // 250. Facebook alone takes the place at 200.
    facebook.y += instagram.visible ? half : 2 * half;
    instagram.y -= half;
}

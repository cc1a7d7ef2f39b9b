#include "ui/popups/ScreenshotPublishOptionsPopUp.h"

#include "logic/controller/ScreenshotController.h"
#include "logic/Game.h"
#include "logic/screens/ISharingScreens.h"
#include "platform/bridges/NativeCapabilities.h"
#include "ui/fill.h"
#include "ui/onTap.h"

#include <QPainter>

namespace {

// On phones, the app of Instagram takes square pictures only. The upper edge, a header, is cut off.
QImage squareOf(const QImage &picture) {
    constexpr int SIZE = 640, WIDTH = 580, LEFT = 35, CUT_OFF = 190;
    QImage square(SIZE, SIZE, QImage::Format_RGB32);
    square.fill("#221111");
    QPainter(&square).drawImage(LEFT, -CUT_OFF, picture.scaledToWidth(WIDTH, Qt::SmoothTransformation));
    return square;
}

} // namespace

ScreenshotPublishOptionsPopUp::ScreenshotPublishOptionsPopUp(const ScreenshotData &data)
    : BottomSheet("PopUpShowOffYourScore")
    , _data(data) {
    fill(*_panel, {{"title", "SHARE_RESULT"}});
    placeButtons();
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
                         ScreenshotData sent = _data;
                         if (device.isiOS() && !device.isiPad())
                             sent.screenshot = squareOf(sent.screenshot);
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
    facebook.y += instagram.visible ? half : 2 * half;
    instagram.y -= half;
}

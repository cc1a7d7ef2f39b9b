/*
 * Covers the stage with a card that shows the new score and ways to share it. A press and release
 * beside the sharing buttons, or the Back key once the card has arrived, leads to dismiss. That
 * starts the exit animation, whose NOTIFICATION_END removes the card and then calls back. A
 * sharing button logs an event and opens either the Facebook sign-in or the publishing popup with
 * a picture drawn for it; the card itself stays.
 */
#include "ui/notifications/NewHighScoreNotification.h"

#include "clips/Clips.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/photoTags.h"
#include "logic/records/ScreenshotData.h"
#include "logic/screens/ISharingScreens.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/display/Bitmap.h"
#include "ui/backKey.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/popups/ShareHighScorePopUp.h"
#include "util/UIUtils.h"

#include <QPainter>

NewHighScoreNotification::NewHighScoreNotification(const NewHighscore &score, QString playlist, QString facebookId,
                                                   std::function<void()> callback)
    : _score(score)
    , _playlist(std::move(playlist))
    , _facebookId(std::move(facebookId))
    , _clip(Clips::make(DeviceFacts::instance().isNewIPad() ? "NewHighScoreForHighRes" : "NewHighScore")) {
    add(MobileUIUtils::createDefaultBackground(Qt::transparent)); // takes the taps; the clip darkens the stage
    _clip->x = UIUtils::stageWidth() / 2.;
    _clip->y = UIUtils::stageHeight() / 2.;
    _clip->scaleX = _clip->scaleY = UIUtils::widthRatio();
    add(_clip);

    write(*_clip, "oldScore.textfield", QString::number(score.oldScore));
    // Without an earlier score there is nothing to compare with, so a 0 is not shown.
    _clip->child("oldScore")->visible = score.oldScore > 0;
    write(*_clip, "newScore.textfield", QString::number(score.newScore));
    fill(*_clip, {{"title.textfield", "NEW_HIGH_SCORE_TITLE2"},
                  {"sharingMC.share", "NEW_HIGH_SCORE_SHARE"},
                  {"sharingMC.tap", "NEW_HIGH_SCORE_SKIP"}});
    PlayerPicture::ofUser().showIn(*_clip->child<Clip>("picture"));
    setUpSharing();
    // No click, as that ends when something of the card comes or moves under the finger.
    on(Event::DOWN, [this] { _isPressed = true; });
    // Only a release after a press on the card counts. A press on a sharing button is stopped
    // there and does not set the flag, even if the finger is lifted elsewhere.
    on(Event::UP, [this] {
        if (std::exchange(_isPressed, false))
            dismiss();
    });
    _clip->on("NOTIFICATION_END", [this, callback = std::move(callback)] {
        removeFromParent();
        callback();
    });
}

void NewHighScoreNotification::arrived() {
    registerBackButtonForAndroid(_context, [this] { dismiss(); });
}

void NewHighScoreNotification::dismiss() {
    // The flag that setTappable clears below also marks that the exit has begun, so a second tap
    // or Back key can't start the animation again.
    if (!takesTouches)
        return; // it is leaving, and keeps the Back key until then
    setTappable(*this, false);
    _clip->gotoAndPlay("exitOut");
}

void NewHighScoreNotification::setUpSharing() {
    const NativeCapabilities &device = NativeCapabilities::instance();
    const struct {
        const char *button, *media, *event;
        bool isThere;
    } ways[]{{"facebookBTN", ShareHighScorePopUp::MEDIA_FACEBOOK,
              AnalyticsConstants::SHOW_FACEBOOK_SCREENSHOT_SCREEN_EVENT, true},
             {"twitterBTN", ShareHighScorePopUp::MEDIA_TWITTER,
              AnalyticsConstants::SHOW_TWITTER_SCREENSHOT_SCREEN_EVENT, device.canPostPictureOnTwitter()},
             {"instagramBTN", ShareHighScorePopUp::MEDIA_INSTAGRAM,
              AnalyticsConstants::SHOW_INSTAGRAM_SCREENSHOT_SCREEN_EVENT, device.hasInstagramEnabled()}};
    Node &sharing = *_clip->child("sharingMC");
    std::vector<Node *> shown;
    // The clip has places for three buttons. With the first at 100 and a step of 60, two shown
    // ones go to 130 and 190, and a single one to 160. Both numbers must be read before a button
    // moves.
    const double left = sharing.child(ways[0].button)->x, step = sharing.child(ways[1].button)->x - left;
    for (const auto &way : ways) {
        Node &button = *sharing.child(way.button);
        button.visible = way.isThere;
        if (way.isThere)
            shown.push_back(&button);
        // Takes a copy of way, as the array is gone by the time of the tap.
        onTap(sharing, way.button, [this, way] { publishOn(way.media, way.event); });
        for (const auto &touch : {Event::DOWN, Event::UP})
            button.on(touch, [](Event &event) { event.stop(); }); // it does not lead on
    }
    for (size_t i = 0; i < shown.size(); ++i)
        shown[i]->x = left + step * (double(i) + double(std::size(ways) - shown.size()) / 2);
}

// Only Facebook asks for a sign-in first; other media go straight to the publishing popup. The
// event is logged in either case, before the choice is made.
void NewHighScoreNotification::publishOn(const QString &media, const char *event) {
    Game &game = Game::instance();
    const bool isFacebook = media == ShareHighScorePopUp::MEDIA_FACEBOOK, isLogIn = game.facebookInterface->isLogIn();
    QJsonObject details{{"screen", "Highscore"}};
    if (isFacebook)
        details["has Facebook"] = isLogIn;
    game.trackerManager->logEvent(event, details);
    if (isFacebook && !isLogIn)
        game.sharingScreens.showNotSignedWithFBPopUp(ISharingScreens::TYPE_SOCIAL);
    else
        game.sharingScreens.showHighScorePublishPopup(media, takePicture());
}

ScreenshotData NewHighScoreNotification::takePicture() const {
    constexpr QSize SIZE(640, 480);
    const auto canvas = Clips::make("NewHighScoreScreenShotCanvas");
    fill(*canvas, {{"title1", "NEW_HIGH_SCORE_TITLE1"}, {"title.textfield", "NEW_HIGH_SCORE_TITLE2"}});
    write(*canvas, "newScore.textfield", QString::number(_score.newScore));
    // The player's picture is drawn again at the size it has on the card, measured by its bounds
    // in its parent, and put into the canvas as a bitmap.
    const Node &print = *_clip->child("picture");
    canvas->child("picture")->child("picture")->addNew<Bitmap>(
        print.picture(QTransform::fromScale(print.scaleX, print.scaleY), print.bounds(print.parent()).size().toSize()));
    QImage picture(SIZE, QImage::Format_RGB32);
    // A new QImage is uninitialised, so the ground is painted before the canvas.
    picture.fill("#221111");
    // The painter is a temporary and ends with this statement, before the image is handed on.
    QPainter(&picture).drawImage(0, 0, canvas->picture({}, SIZE));

    const ShareController &share = *Game::instance().shareController;
    return {picture, share.getShareHighScoreMessage(_playlist), share.getShareHighScoreTwitterMessage(),
            photoTags({_facebookId})};
}

/*
 * Shows the picture of a high score with a field for a comment and the button of one network. The
 * constructor builds and scales the clip, and the medium decides which button is visible. Facebook
 * has its own function for publishing, while the other two go through post(). It isn't a
 * BottomSheet, so it closes through the current screen.
 */
#include "ui/popups/ShareHighScorePopUp.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/sounds/SoundManager.h"
#include "ui/backKey.h"
#include "ui/onTap.h"
#include "ui/pictures/showPrint.h"
#include "ui/screens/publish/PictureNetwork.h"
#include "ui/screens/publish/publishOnFacebook.h"
#include "ui/screens/welcome/entries.h"
#include "util/UIUtils.h"

namespace {

const QJsonObject DETAILS{{"screen", "Highscore"}};

void closePopUp() {
    Game::instance().currentScreen.removePopup();
}

} // namespace

// The comment field is a reference into the clip, so the clip has to be declared before it in the
// class.
ShareHighScorePopUp::ShareHighScorePopUp(const QString &media, const ScreenshotData &data)
    : _data(data)
    , _clip(Clips::make("ShareHighScorePopUpMC"))
    , _comment(*_clip->child<ZefTextField>("textInput")) {
    constexpr double WIDTH = 620, HEIGHT = 750, BELOW_MIDDLE = 50;
    _clip->x = UIUtils::stageWidth() / 2.;
    _clip->y = UIUtils::stageHeight() / 2. + BELOW_MIDDLE;
    // The smaller ratio lets the clip fit both ways: on a stage of 640 x 960 it is 640 / 620,
    // about 1.03, and not 1.28.
    _clip->scaleX = _clip->scaleY = std::min(UIUtils::stageWidth() / WIDTH, UIUtils::stageHeight() / HEIGHT);
    add(_clip);

    Node &container = *_clip->child("screenshotContainer");
    showPrint(container, data.screenshot, {container.width(), container.height()});
    showEntry(*_clip->child<ZefTextField>("textInput"), {}, "ADD_COMMENT");

    // Any other medium falls back to Facebook.
    const QByteArray way = media == MEDIA_TWITTER     ? "twitterBTN"
                           : media == MEDIA_INSTAGRAM ? "instagramBTN"
                                                      : "facebookBTN";
    for (const char *button : {"facebookBTN", "twitterBTN", "instagramBTN"})
        _clip->child(button)->visible = button == way;
    onTap(*_clip, {{"facebookBTN", [this] { publishOnFacebook(*_clip, _context, _data, DETAILS, closePopUp); }},
                   {"twitterBTN",
                    [this] {
                        QJsonObject details = DETAILS;
                        // A field that would still clear its text on focus counts as left at its
                        // default.
                        details["message"] = _comment.removeTextOnFocus ? "default" : "custom";
                        post(PictureNetwork::TWITTER, details);
                    }},
                   {"instagramBTN", [this] { post(PictureNetwork::INSTAGRAM, DETAILS); }},
                   {"closeBTN", closePopUp}});
}

void ShareHighScorePopUp::arrived() {
    SoundManager::play(SoundBundler::SoundCamera);
    // Registered on each arrival, since departed() renews the context.
    registerBackButtonForAndroid(_context, closePopUp);
}

void ShareHighScorePopUp::post(const PictureNetwork &network, const QJsonObject &details) {
    network.post(entryOf(_comment), _data.screenshot);
    Game::instance().trackerManager->logEvent(network.uploadedEvent, details);
}

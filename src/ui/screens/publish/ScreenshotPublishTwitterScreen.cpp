/*
 * Publishes through the app of whichever PictureNetwork it was given: the record supplies the
 * event names and the call that posts. The field starts with a default text, a counter follows
 * what is typed, and showOff posts what the field holds one frame later.
 */
#include "ui/screens/publish/ScreenshotPublishTwitterScreen.h"

#include "logic/controller/ScreenshotController.h"
#include "logic/Game.h"
#include "logic/pictures/noHigherThan.h"
#include "logic/texts/FontManager.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/widgets/SendingMessageTootlipUtil.h"

namespace {

QString screenName() {
    return Game::instance().screenshotController->getScreenNameForTracking();
}

} // namespace

ScreenshotPublishTwitterScreen::ScreenshotPublishTwitterScreen(const ScreenshotData &data,
                                                               const PictureNetwork &network)
    : PublishScreen("ShareScreenshotTwitter", data, {500, 500})
    , _network(network) {
    fill(*_view, {{"showOffButton.textfield", "SHOW_OFF"}});
    FontManager::setFormatedText(&_field.input(), data.twitterDefaultText);
    _field.input().on(EntryField::CHANGE, [this] { countLetters(); });
    // The default text was set before the listener was there, so the first count is made by hand.
    countLetters();
}

void ScreenshotPublishTwitterScreen::refresh() {
    Game::instance().trackerManager->logEvent(_network.shownEvent, {{"screen", screenName()}});
}

// A text may be longer; the network says what becomes of it.
void ScreenshotPublishTwitterScreen::countLetters() {
    constexpr qsizetype LIMIT = 119; // what a picture leaves of a message
    reduceFontSizeIfHeightTooBig(_field.input());
    // Shows the letters left, not those typed: 20 letters give 99/119, and 130 give -11/119, as
    // nothing is cut off here.
    write(*_view, "letterCount", QString("%1/%2").arg(LIMIT - _field.input().text().size()).arg(LIMIT));
}

void ScreenshotPublishTwitterScreen::showOff() {
    Node &plate = *_view->child("plate");
    SendingMessageTootlipUtil::show(plate, SendingMessageTootlipUtil::createSendingMessage("UPLOADING_SCREENSHOT"));
    // Waiting a frame lets the plate appear before the picture is scaled and handed over.
    _context.nextFrame([this, &plate] {
        constexpr int LARGEST_HEIGHT = 960;
        const QString text = _field.input().text();
        _network.post(text, noHigherThan(LARGEST_HEIGHT, _data.screenshot));
        plate.removeChildren();
        Game::instance().trackerManager->logEvent(
            _network.uploadedEvent,
            {{"message", text == _data.twitterDefaultText ? "default" : "custom"}, {"screen", screenName()}});
    });
}

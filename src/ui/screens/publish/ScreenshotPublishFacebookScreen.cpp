/*
 * Fills the shared publishing screen for Facebook, with the description of the picture, and leaves
 * the upload to publishOnFacebook.
 */
#include "ui/screens/publish/ScreenshotPublishFacebookScreen.h"

#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/screens/publish/publishOnFacebook.h"
#include "ui/screens/welcome/entries.h"

ScreenshotPublishFacebookScreen::ScreenshotPublishFacebookScreen(const ScreenshotData &data)
    : PublishScreen("ShareScreenshotFacebook", data, {600, 384}) {
    showEntry(_field, {}, "ADD_COMMENT");
    write(*_view, "imageText", data.description);
    verticalCenterTextfield(*_view->child<Text>("imageText"));
    fillIconButton(*_view, "showOffButton", "SHOW_OFF");
}

void ScreenshotPublishFacebookScreen::refresh() {
    Game::instance().trackerManager->logEvent(AnalyticsConstants::SHOW_FACEBOOK_SCREENSHOT_SCREEN_EVENT);
}

void ScreenshotPublishFacebookScreen::showOff() {
    // No details are added, so the analytics get just the kind of message; the screen goes back
    // once the outcome has been shown for a while.
    publishOnFacebook(*_view, _context, _data, {}, [this] { goBack(); });
}

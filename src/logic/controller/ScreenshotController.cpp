/*
 * Passes a picture on to the sharing screens, remembers where it was taken, and keeps the album's
 * id both in the user and on the server.
 */
#include "logic/controller/ScreenshotController.h"

#include "logic/Game.h"
#include "logic/screens/ISharingScreens.h"

void ScreenshotController::showScreenshotPublishOptions(const ScreenshotData &screenshot, const QString &screenName) {
    // Kept because the later publishing calls bring the picture alone; `getScreenNameForTracking`
    // gives the name until the next picture replaces it.
    _screenName = screenName;
    _game.sharingScreens.showScreenshotPublishOptions(screenshot);
}

void ScreenshotController::showScreenshotPublishFacebook(const ScreenshotData &screenshot) {
    _game.sharingScreens.showScreenshotPublishFacebook(screenshot);
}
void ScreenshotController::showScreenshotPublishTwitter(const ScreenshotData &screenshot) {
    _game.sharingScreens.showScreenshotPublishTwitter(screenshot);
}
void ScreenshotController::showScreenshotPublishInstagram(const ScreenshotData &screenshot) {
    _game.sharingScreens.showScreenshotPublishInstagram(screenshot);
}

QString ScreenshotController::getAccessToken() const {
    return _game.facebookInterface->getAccessToken();
}

void ScreenshotController::saveAlbumId(const QString &albumId) {
    // Set here first, so that `getAlbumId` knows it without waiting for the server. Needs a user.
    _game.getUser()->albumId = albumId;
    _game.serverCallManager.saveAlbumId(_game.getUserId(), albumId);
}

QString ScreenshotController::getAlbumId() const {
    return _game.getUser() ? _game.getUser()->albumId : QString();
}

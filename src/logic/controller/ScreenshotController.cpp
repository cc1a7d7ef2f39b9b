#include "logic/controller/ScreenshotController.h"

#include "logic/Game.h"
#include "logic/screens/ISharingScreens.h"

void ScreenshotController::showScreenshotPublishOptions(const ScreenshotData &screenshot, const QString &screenName) {
    _screenName = screenName;
    _game.sharingScreens.showScreenshotPublishOptions(screenshot);
}

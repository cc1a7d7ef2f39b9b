#pragma once
#include "logic/controller/AbstractController.h"

struct ScreenshotData;

// Leads a picture of the game to the screens that publish it, and knows the player's album at Facebook.
class ScreenshotController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    // The name says in the analytics on which screen it was taken.
    void showScreenshotPublishOptions(const ScreenshotData &screenshot, const QString &screenName);
    const QString &getScreenNameForTracking() const { return _screenName; }
    void showScreenshotPublishFacebook(const ScreenshotData &screenshot);
    void showScreenshotPublishTwitter(const ScreenshotData &screenshot);
    void showScreenshotPublishInstagram(const ScreenshotData &screenshot);

    QString getAccessToken() const;
    void saveAlbumId(const QString &albumId);
    // Empty until there is one.
    QString getAlbumId() const;

private:
    QString _screenName;
};

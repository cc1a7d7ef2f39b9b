#pragma once
#include "ui/popups/NotSignedWithFBPopUp.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/trailer/YouTubeScreen.h"

class SharingScreens : public virtual ScreenManager {
    void showNotSignedWithFBPopUp(const QString &type, Callback onClosed) override {
        showPopUp<NotSignedWithFBPopUp>(type, std::move(onClosed));
    }
    void showSocialFeaturePopUp(const QString &type, bool, const QJsonObject &, Callback) override { comingSoon(type); }

    void showScreenshotPublishOptions(const ScreenshotData &) override { comingSoon("publishing a picture"); }
    void showScreenshotPublishFacebook(const ScreenshotData &) override { comingSoon("publishing on Facebook"); }
    void showScreenshotPublishTwitter(const ScreenshotData &) override { comingSoon("publishing on Twitter"); }
    void showScreenshotPublishInstagram(const ScreenshotData &) override { comingSoon("publishing on Instagram"); }
    void showHighScorePublishPopup(const QString &, const ScreenshotData &) override {
        comingSoon("publishing a high score");
    }

    void showYouTubePopUp(const std::shared_ptr<const Movie> &movie, Callback onClosed) override {
        stackScreen<YouTubeScreen>(movie, std::move(onClosed));
    }
    void showFandangoInfo(const std::shared_ptr<Movie> &, const FandangoMovie &) override { comingSoon("showtimes"); }
};

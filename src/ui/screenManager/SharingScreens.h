#pragma once
#include "ui/popups/NotSignedWithFBPopUp.h"
#include "ui/popups/ScreenshotPublishOptionsPopUp.h"
#include "ui/popups/ShareHighScorePopUp.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/publish/ScreenshotPublishFacebookScreen.h"
#include "ui/screens/publish/ScreenshotPublishInstagramScreen.h"
#include "ui/screens/result/openTrailer.h"

class SharingScreens : public virtual ScreenManager {
    void showNotSignedWithFBPopUp(const QString &type, Callback onClosed) override {
        showPopUp<NotSignedWithFBPopUp>(type, std::move(onClosed));
    }
    void showSocialFeaturePopUp(const QString &type, bool, const QJsonObject &, Callback) override { comingSoon(type); }

    void showScreenshotPublishOptions(const ScreenshotData &data) override {
        showPopUp<ScreenshotPublishOptionsPopUp>(data);
    }
    void showScreenshotPublishFacebook(const ScreenshotData &data) override {
        stackScreen<ScreenshotPublishFacebookScreen>(data);
    }
    void showScreenshotPublishTwitter(const ScreenshotData &data) override {
        stackScreen<ScreenshotPublishTwitterScreen>(data);
    }
    void showScreenshotPublishInstagram(const ScreenshotData &data) override {
        stackScreen<ScreenshotPublishInstagramScreen>(data);
    }
    void showHighScorePublishPopup(const QString &media, const ScreenshotData &data) override {
        showPopUp<ShareHighScorePopUp>(media, data);
    }

    void showYouTubePopUp(const std::shared_ptr<const Movie> &movie, Callback onClosed) override {
        openTrailer(*movie);
        if (onClosed)
            onClosed();
    }
    void showFandangoInfo(const std::shared_ptr<Movie> &, const FandangoMovie &) override { comingSoon("showtimes"); }
};

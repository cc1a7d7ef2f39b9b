/*
 * Opens the pop-ups and screens for publishing screenshots and high scores, for social prompts,
 * and for a movie's trailer and showtimes. Short questions go through showPopUp() and leave the
 * current screen in place; pages with work of their own go through stackScreen() and join the
 * history. Where a caller passes onClosed, it is moved into the pop-up or screen that opens, which
 * then has charge of it.
 */
#pragma once
#include "ui/popups/NotSignedWithFBPopUp.h"
#include "ui/popups/ScreenshotPublishOptionsPopUp.h"
#include "ui/popups/ShareHighScorePopUp.h"
#include "ui/popups/SocialFeaturePopUp.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/publish/ScreenshotPublishFacebookScreen.h"
#include "ui/screens/publish/ScreenshotPublishInstagramScreen.h"
#include "ui/screens/showtimes/FandangoListScreen.h"
#include "ui/screens/trailer/YouTubeScreen.h"

class SharingScreens : public virtual ScreenManager {
    void showNotSignedWithFBPopUp(const QString &type, Callback onClosed) override {
        showPopUp<NotSignedWithFBPopUp>(type, std::move(onClosed));
    }
    void showSocialFeaturePopUp(const QString &type, bool isSignedOnFacebook, const std::shared_ptr<const Movie> &movie,
                                Callback onClosed) override {
        /* The Facebook prompt needs a signed-in user. With FACEBOOK_POPUP_TYPE and
           isSignedOnFacebook false, the sign-in notice opens in its place and takes over onClosed,
           while the movie is left out. Other types reach SocialFeaturePopUp whether the user is
           signed in or not. */
        if (type == SocialFeaturePopUp::FACEBOOK_POPUP_TYPE && !isSignedOnFacebook)
            showNotSignedWithFBPopUp(ISharingScreens::TYPE_SOCIAL, std::move(onClosed));
        else
            showPopUp<SocialFeaturePopUp>(type, isSignedOnFacebook, movie, std::move(onClosed));
    }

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
        /* In spite of the method's name this is a stacked screen, so it does not count as a pop-up
           in isCovered(). */
        stackScreen<YouTubeScreen>(movie, std::move(onClosed));
    }
    void showFandangoInfo(const std::shared_ptr<const Movie> &movie, const FandangoMovie &showtimes) override {
        stackScreen<FandangoListScreen>(movie, showtimes);
    }
};

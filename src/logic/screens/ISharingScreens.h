#pragma once
#include "logic/Popups.h"

class FandangoMovie;
struct ScreenshotData;
class Movie;
class Node;

// Social networks, pictures to publish, trailers and showtimes.
class ISharingScreens {
public:
    virtual ~ISharingScreens() = default;
    // For sharing, or else for finding friends.
    static constexpr auto TYPE_SOCIAL = "social";
    virtual void showNotSignedWithFBPopUp(const QString &type = {}, Callback onClosed = {}) = 0;
    // To share a film: of type "fb" or "tellAFriend".
    virtual void showSocialFeaturePopUp(const QString &type, bool isSignedOnFacebook,
                                        const std::shared_ptr<const Movie> &movie, Callback onClosed = {}) = 0;
    virtual void showScreenshotPublishOptions(const ScreenshotData &data) = 0;
    virtual void showScreenshotPublishFacebook(const ScreenshotData &data) = 0;
    virtual void showScreenshotPublishTwitter(const ScreenshotData &data) = 0;
    virtual void showScreenshotPublishInstagram(const ScreenshotData &data) = 0;
    // Friends get posts without a question, so there is none to show.
    virtual std::shared_ptr<Node> showPostToFriendPopUp(bool setPopUp = false) { return {}; }
    virtual void showHighScorePublishPopup(const QString &media, const ScreenshotData &data) = 0;
    virtual void showYouTubePopUp(const std::shared_ptr<const Movie> &movie, Callback onClosed) = 0;
    virtual void showFandangoInfo(const std::shared_ptr<const Movie> &movie, const FandangoMovie &showtimes) = 0;
};

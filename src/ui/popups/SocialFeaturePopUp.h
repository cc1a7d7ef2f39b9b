#pragma once
#include "logic/Popups.h"
#include "ui/popups/BottomSheet.h"

class Movie;

// Shares a film: on a page of the social network, or with one friend.
class SocialFeaturePopUp final : public BottomSheet {
public:
    static constexpr auto FACEBOOK_POPUP_TYPE = "fb", TELL_A_FRIEND_POPUP_TYPE = "tellAFriend";

    // `onClosed` is called once: when the film is posted, or when the player thinks better of it.
    SocialFeaturePopUp(const QString &type, bool isSignedOnFacebook, std::shared_ptr<const Movie> movie,
                       Callback onClosed);

private:
    void setUpPages();
    void setUpTellAFriend(bool isSignedOnFacebook);
    void postOnMyPage();
    void postOnPageOfFriend();

    const std::shared_ptr<const Movie> _movie;
    const Callback _onClosed;
};

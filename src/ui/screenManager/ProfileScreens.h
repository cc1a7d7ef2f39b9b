/*
 * Answers the calls of the screen manager that concern profiles, opponents and best matches. The
 * screens are stacked, so the back key leads from a detail to the profile it was opened from. Data
 * that comes later is forwarded to the type of screen that can show it, and where two types can,
 * both are tried.
 */
#pragma once
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/interstitials/BestMatchesInterstitial.h"
#include "ui/screens/interstitials/ThankYouInterstitialScreen.h"
#include "ui/screens/people/BestMatchesScreen.h"
#include "ui/screens/people/BigProfilePictureScreen.h"
#include "ui/screens/people/CurrentOpponentsScreen.h"
#include "ui/screens/people/EditProfileScreen.h"
#include "ui/screens/people/LikedSongScreen.h"
#include "ui/screens/people/NewChallengeDetailsScreen.h"
#include "ui/screens/people/PlaylistOwnedScreen.h"
#include "ui/screens/people/ProfileScreen.h"

class ProfileScreens : public virtual ScreenManager {
    void showProfileScreen(const ProfileId &id, const std::shared_ptr<PvPStatus> &challenge) override {
        stackScreen<ProfileScreen>(id, challenge);
    }
    void updateProfileScreen(const Profile &profile) override { forward(&ProfileScreen::update, profile); }
    /* Only the profile is used; the user that comes with it is ignored. */
    void showEditProfileScreen(const Profile &profile, const std::shared_ptr<GameUser> &) override {
        stackScreen<EditProfileScreen>(profile);
    }
    /* Takes just the id, so this works without a loaded `Profile`. */
    void showProfileBigPicture(const QString &facebookId) override { stackScreen<BigProfilePictureScreen>(facebookId); }
    void showCurrentOpponentsScreen(const Profile &profile) override { stackScreen<CurrentOpponentsScreen>(profile); }
    void updateOpponentListScreen(const std::map<QString, JsonReader> &opponents) override {
        forward(&CurrentOpponentsScreen::update, opponents);
    }
    void showLikedSongScreen(const Profile &profile) override { stackScreen<LikedSongScreen>(profile); }
    void updateLikedSongScreen() override { forward(&LikedSongScreen::onLikedSongsUpdated); }
    void showOwnedPlaylistsScreen(const Profile &profile) override { stackScreen<PlaylistOwnedScreen>(profile); }

    void showBestMatchesScreen(const OpponentList &matches, int selectedIndex) override {
        stackScreen<BestMatchesScreen>(matches, selectedIndex);
    }
    /* Two screens show best matches, each from another list: the full screen gets `matches`, the
       interstitial only those `available`. Mixing them up would compile, as both have the same
       type. */
    void updateBestMatchesList(const OpponentList &matches, const OpponentList &available) override {
        forward(&BestMatchesScreen::updateBestMatchesList, matches);
        forward(&BestMatchesInterstitial::updateBestMatchesList, available);
    }
    void showNewChallengeDetailsScreen(const OpponentList &opponents, const ChallengeList &challenges,
                                       bool startWhenClosing) override {
        /* With no opponents there would be nothing to show, so the present screen stays. The list
           may be empty but not null, since it is read here. */
        if (!opponents->empty())
            stackScreen<NewChallengeDetailsScreen>(opponents, challenges, startWhenClosing);
    }

    /* A message can be sent from either of these screens, and nothing here says which one it was.
       Both are tried, and the one on display answers. */
    void showSendMessageSuccess() override {
        forward(&ThankYouInterstitialScreen::showSendMessageSuccess);
        forward(&ProfileScreen::showSendMessageSuccess);
    }
    /* Goes to the same two screens as a success, so that neither is left without an outcome. */
    void showSendMessageError() override {
        forward(&ThankYouInterstitialScreen::showSendMessageError);
        forward(&ProfileScreen::showSendMessageError);
    }
};

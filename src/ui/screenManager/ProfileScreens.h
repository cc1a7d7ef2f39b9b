#pragma once
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/interstitials/BestMatchesInterstitial.h"
#include "ui/screens/interstitials/ThankYouInterstitialScreen.h"
#include "ui/screens/people/CurrentOpponentsScreen.h"
#include "ui/screens/people/EditProfileScreen.h"
#include "ui/screens/people/LikedSongScreen.h"
#include "ui/screens/people/PlaylistOwnedScreen.h"

class ProfileScreens : public virtual ScreenManager {
    void showProfileScreen(const ProfileId &, const std::shared_ptr<PvPStatus> &) override { comingSoon("profile"); }
    void updateProfileScreen(const Profile &) override {}
    void showEditProfileScreen(const Profile &profile, const std::shared_ptr<GameUser> &) override {
        stackScreen<EditProfileScreen>(profile);
    }
    void showProfileBigPicture(const QString &) override { comingSoon("profile picture"); }
    void showCurrentOpponentsScreen(const Profile &profile) override { stackScreen<CurrentOpponentsScreen>(profile); }
    void updateOpponentListScreen(const std::map<QString, JsonReader> &opponents) override {
        forward(&CurrentOpponentsScreen::update, opponents);
    }
    void showLikedSongScreen(const Profile &profile) override { stackScreen<LikedSongScreen>(profile); }
    void updateLikedSongScreen() override { forward(&LikedSongScreen::onLikedSongsUpdated); }
    void showOwnedPlaylistsScreen(const Profile &profile) override { stackScreen<PlaylistOwnedScreen>(profile); }

    void showBestMatchesScreen(const OpponentList &, int) override { comingSoon("best matches"); }
    void updateBestMatchesList(const OpponentList &, const OpponentList &available) override {
        forward(&BestMatchesInterstitial::updateBestMatchesList, available);
    }
    void showNewChallengeDetailsScreen(const OpponentList &, const ChallengeList &, bool) override {
        comingSoon("new challenges");
    }

    void showSendMessageSuccess() override { forward(&ThankYouInterstitialScreen::showSendMessageSuccess); }
    void showSendMessageError() override { forward(&ThankYouInterstitialScreen::showSendMessageError); }
};

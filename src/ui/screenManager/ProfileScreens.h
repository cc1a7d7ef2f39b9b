#pragma once
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/interstitials/BestMatchesInterstitial.h"
#include "ui/screens/interstitials/ThankYouInterstitialScreen.h"

class ProfileScreens : public virtual ScreenManager {
    void showProfileScreen(const ProfileId &, const std::shared_ptr<PvPStatus> &) override { comingSoon("profile"); }
    void updateProfileScreen(const Profile &) override {}
    void showEditProfileScreen(const Profile &, const std::shared_ptr<GameUser> &) override {
        comingSoon("profile editor");
    }
    void showProfileBigPicture(const QString &) override { comingSoon("profile picture"); }
    void showCurrentOpponentsScreen(const Profile &) override { comingSoon("opponents of a player"); }
    void updateOpponentListScreen(const std::map<QString, JsonReader> &) override {}
    void showLikedSongScreen(const Profile &) override { comingSoon("liked films"); }
    void updateLikedSongScreen() override {}
    void showOwnedPlaylistsScreen(const Profile &) override { comingSoon("owned playlists"); }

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

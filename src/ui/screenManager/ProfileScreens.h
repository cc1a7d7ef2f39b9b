#pragma once
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/interstitials/BestMatchesInterstitial.h"
#include "ui/screens/interstitials/ThankYouInterstitialScreen.h"
#include "ui/screens/people/BestMatchesScreen.h"
#include "ui/screens/people/BigProfilePictureScreen.h"
#include "ui/screens/people/NewChallengeDetailsScreen.h"
#include "ui/screens/people/ProfileScreen.h"

class ProfileScreens : public virtual ScreenManager {
    void showProfileScreen(const ProfileId &id, const std::shared_ptr<PvPStatus> &challenge) override {
        stackScreen<ProfileScreen>(id, challenge);
    }
    void updateProfileScreen(const Profile &profile) override { forward(&ProfileScreen::update, profile); }
    void showEditProfileScreen(const Profile &, const std::shared_ptr<GameUser> &) override {
        comingSoon("profile editor");
    }
    void showProfileBigPicture(const QString &facebookId) override { stackScreen<BigProfilePictureScreen>(facebookId); }
    void showCurrentOpponentsScreen(const Profile &) override { comingSoon("opponents of a player"); }
    void updateOpponentListScreen(const std::map<QString, JsonReader> &) override {}
    void showLikedSongScreen(const Profile &) override { comingSoon("liked films"); }
    void updateLikedSongScreen() override {}
    void showOwnedPlaylistsScreen(const Profile &) override { comingSoon("owned playlists"); }

    void showBestMatchesScreen(const OpponentList &matches, int selectedIndex) override {
        stackScreen<BestMatchesScreen>(matches, selectedIndex);
    }
    void updateBestMatchesList(const OpponentList &matches, const OpponentList &available) override {
        forward(&BestMatchesScreen::updateBestMatchesList, matches);
        forward(&BestMatchesInterstitial::updateBestMatchesList, available);
    }
    void showNewChallengeDetailsScreen(const OpponentList &opponents, const ChallengeList &challenges,
                                       bool startWhenClosing) override {
        if (!opponents->empty())
            stackScreen<NewChallengeDetailsScreen>(opponents, challenges, startWhenClosing);
    }

    void showSendMessageSuccess() override {
        forward(&ThankYouInterstitialScreen::showSendMessageSuccess);
        forward(&ProfileScreen::showSendMessageSuccess);
    }
    void showSendMessageError() override {
        forward(&ThankYouInterstitialScreen::showSendMessageError);
        forward(&ProfileScreen::showSendMessageError);
    }
};

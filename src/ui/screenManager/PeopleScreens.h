#pragma once
#include "ui/popups/InviteFriendPopUp.h"
#include "ui/popups/NoPictureExplanationPopUp.h"
#include "ui/popups/TooManyChallengesPopUp.h"
#include "ui/popups/TooManyRandomChallengesPopUp.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/friends/LumoFriendsListScreen.h"
#include "ui/screens/home/CreateGameScreen.h"
#include "ui/screens/home/EmailInputScreen.h"

class PeopleScreens : public virtual ScreenManager {
    void showCreateGameScreen(bool) override { replaceScreen<CreateGameScreen>(); }
    void showEmailInputScreen() override { replaceScreen<EmailInputScreen>(); }
    void showLocalMatchScreen(const PeerList &) override { comingSoon("players nearby"); }
    void updateLocalMatchScreen() override {}

    void showFriendListScreen() override { stackScreen<FriendsListScreen>(); }
    void showLumoFriendsListScreen() override { stackScreen<LumoFriendsListScreen>(); }
    void showSocialFeaturesFriendListScreen() override { comingSoon("picking a friend"); }
    void updateFriendsList(const FriendList &friends, Callback, Callback) override {
        if (current<FriendsListScreen>() && !current<LumoFriendsListScreen>())
            replaceScreen<FriendsListScreen>(friends);
    }
    void updateLumoFriendsList() override {
        if (current<LumoFriendsListScreen>())
            replaceScreen<LumoFriendsListScreen>();
    }
    void showInviteFacebookFriendsListScreenWithCallback(const QStringList &,
                                                         std::function<void(const FacebookInvitation &)>,
                                                         int) override {
        comingSoon("picking friends to invite");
    }

    void showInviteFriendPopUp() override { showPopUp<InviteFriendPopUp>(); }
    void showTooManyChallengesVipPopUp() override { showPopUp<TooManyChallengesVipPopUp>(); }
    void showTooManyChallengesPopUp() override { showPopUp<TooManyChallengesPopUp>(); }
    void showTooManyRandomChallengesPopUp() override { showPopUp<TooManyRandomChallengesPopUp>(); }
    void showNoPictureExplanationPopUp() override { showPopUp<NoPictureExplanationPopUp>(); }
};

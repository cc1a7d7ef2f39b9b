/*
 * Answers the calls of the screen manager that concern finding people to play with: friends,
 * invitations, players nearby and the limits on challenges. Lists of friends are stacked at once
 * and replaced by a new screen of the same type when the data arrives. An update does nothing if
 * the player has moved on to another screen.
 */
#pragma once
#include "ui/popups/InviteFriendPopUp.h"
#include "ui/popups/NoPictureExplanationPopUp.h"
#include "ui/popups/TooManyChallengesPopUp.h"
#include "ui/popups/TooManyRandomChallengesPopUp.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/friends/InviteFacebookFriendsListScreen.h"
#include "ui/screens/friends/LumoFriendsListScreen.h"
#include "ui/screens/friends/SocialFeaturesFriendSelectorScreen.h"
#include "ui/screens/home/CreateGameScreen.h"
#include "ui/screens/home/EmailInputScreen.h"
#include "ui/screens/home/LocalMatchScreen.h"

class PeopleScreens : public virtual ScreenManager {
    /* The flag of the interface makes no difference here. */
    void showCreateGameScreen(bool) override { replaceScreen<CreateGameScreen>(); }
    void showEmailInputScreen() override { replaceScreen<EmailInputScreen>(); }
    /* The peers are handed over once, here. Later updates carry no data and only tell the screen
       to look again. */
    void showLocalMatchScreen(const PeerList &foundPeers) override { stackScreen<LocalMatchScreen>(foundPeers); }
    void updateLocalMatchScreen() override { forward(&LocalMatchScreen::update); }

    void showFriendListScreen() override { stackScreen<FriendsListScreen>(); }
    void showLumoFriendsListScreen() override { stackScreen<LumoFriendsListScreen>(); }
    void showSocialFeaturesFriendListScreen() override { stackScreen<SocialFeaturesFriendSelectorScreen>(); }
    /* The selector is first stacked without friends, and here a new one with the friends and both
       callbacks takes its place. A plain list gets the friends alone, and the callbacks are
       dropped. A `LumoFriendsListScreen` is left out on purpose, or this would turn it into the
       plain list; it has its own update below. */
    void updateFriendsList(const FriendList &friends, FriendCallback onSelected, Callback onClosed) override {
        if (current<SocialFeaturesFriendSelectorScreen>())
            replaceScreen<SocialFeaturesFriendSelectorScreen>(friends, onSelected, onClosed);
        else if (current<FriendsListScreen>() && !current<LumoFriendsListScreen>())
            replaceScreen<FriendsListScreen>(friends);
    }
    void updateLumoFriendsList() override {
        /* Without this test, news that comes late would push the list in front of whatever the
           player has opened since. */
        if (current<LumoFriendsListScreen>())
            replaceScreen<LumoFriendsListScreen>();
    }
    void showInviteFacebookFriendsListScreenWithCallback(const QStringList &filterOut,
                                                         std::function<void(const FacebookInvitation &)> onInvited,
                                                         int autoSelect) override {
        /* `onInvited` came by value, so it can be moved on instead of copied. */
        stackScreen<InviteFacebookFriendsListScreen>(filterOut, std::move(onInvited), autoSelect);
    }

    void showInviteFriendPopUp() override { showPopUp<InviteFriendPopUp>(); }
    /* This and the next differ in whether an upgrade is offered. The choice is made by the caller
       and not checked here. */
    void showTooManyChallengesVipPopUp() override { showPopUp<TooManyChallengesVipPopUp>(); }
    void showTooManyChallengesPopUp() override { showPopUp<TooManyChallengesPopUp>(); }
    void showTooManyRandomChallengesPopUp() override { showPopUp<TooManyRandomChallengesPopUp>(); }
    void showNoPictureExplanationPopUp() override { showPopUp<NoPictureExplanationPopUp>(); }
};

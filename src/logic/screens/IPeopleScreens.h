#pragma once
#include "logic/Popups.h"
#include "logic/records/FacebookInvitation.h"

// Finding an opponent, friends, and how many games the player may have with them.
class IPeopleScreens {
public:
    virtual ~IPeopleScreens() = default;
    virtual void showCreateGameScreen(bool showBestMatch) = 0;
    virtual void showEmailInputScreen() = 0;
    virtual void showLocalMatchScreen(const PeerList &foundPeers) = 0;
    virtual void updateLocalMatchScreen() = 0;
    virtual void showFriendListScreen() = 0;
    virtual void showLumoFriendsListScreen() = 0;
    virtual void showSocialFeaturesFriendListScreen() = 0;
    // Fresh friends for the list that shows. The callbacks are those of a list from which one is chosen.
    virtual void updateFriendsList(const FriendList &friends = {}, FriendCallback onSelected = {},
                                   Callback onClosed = {}) = 0;
    virtual void updateLumoFriendsList() = 0;
    virtual void
    showInviteFacebookFriendsListScreenWithCallback(const QStringList &filterOut,
                                                    std::function<void(const FacebookInvitation &)> onInvited,
                                                    int autoSelect = -1) = 0;
    virtual void showInviteFriendPopUp() = 0;
    virtual void showTooManyChallengesVipPopUp() = 0;
    virtual void showTooManyChallengesPopUp() = 0;
    virtual void showTooManyRandomChallengesPopUp() = 0;
    virtual void showNoPictureExplanationPopUp() = 0;
};

#pragma once
#include "logic/records/Lists.h"
#include "ui/screens/interstitials/InterstitialScreen.h"

// Friends who play the maker's music quiz, and may like this game.
class InviteCadenzoFriendsInterstitial final : public InterstitialScreen {
public:
    explicit InviteCadenzoFriendsInterstitial(const Interstitial &interstitial);

private:
    void showFriends();
    void invite();
    void askWhomToInvite();

    const FriendList _friends;
    const std::shared_ptr<Clip> _poster;
};

#pragma once
#include "logic/Popups.h"
#include "ui/screens/friends/FriendsListScreen.h"

// Lets the player choose a friend for something else than a game.
class SocialFeaturesFriendSelectorScreen final : public FriendsListScreen {
public:
    // Nothing happens on a choice until somebody waits for it.
    explicit SocialFeaturesFriendSelectorScreen(FriendList friends = nullptr, FriendCallback onSelected = {},
                                                Callback onClosed = {});

private:
    void fillFriend(FBListItem &row, const Friend &person) const override;
    void choose(const std::shared_ptr<Friend> &person) override;
    void goBack() override;

    const FriendCallback _onSelected;
    const Callback _onClosed;
};

#pragma once
#include "ui/screens/friends/FriendsListScreen.h"

// The contacts of the player on the platform against whom the player has no game yet.
class LumoFriendsListScreen final : public FriendsListScreen {
public:
    LumoFriendsListScreen();

private:
    void invite() override { openAll(); }
    void departed() override;
    void toggleExplanation();

    NodePtr _explanation; // once the player has asked for it
    const NodePtr _veil;  // around it
};

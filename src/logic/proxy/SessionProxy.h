#pragma once
#include "logic/GameUser.h"
#include "logic/proxy/UserConfig.h"
#include "logic/records/Lists.h"

// What is known of the signed-in player and the people around them.
struct SessionProxy {
    std::shared_ptr<GameUser> user; // none until the player's data has come
    UserConfig userConfig;

    ChallengeList pvpStatusArray = emptyList<PvPStatus>();
    FriendList friendsArray = emptyList<Friend>();        // in the social network
    FriendList cadenzoFriendsArray = emptyList<Friend>(); // suggested by the music quiz
    FriendList lumoFriendsArray = emptyList<Friend>();    // contacts of the platform

    // Typed at the sign-up, for the account that is being made.
    QString emailUsedForCreation, loginUsedForCreation;
};

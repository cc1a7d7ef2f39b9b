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
    std::vector<JsonReader> lumoContacts;                 // of the platform, as it describes them
    FriendList lumoFriendsArray;                          // those to play with; null until somebody asks
};

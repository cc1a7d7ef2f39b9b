#pragma once
#include "logic/GameUser.h"
#include "logic/proxy/UserConfig.h"
#include "logic/proxy/Watched.h"
#include "logic/records/Lists.h"

// What is known of the signed-in player and the people around them.
struct SessionProxy {
    Watched<std::shared_ptr<GameUser>> user; // none until the player's data has come
    Watched<std::shared_ptr<UserConfig>> userConfig = std::make_shared<UserConfig>();
    QString emailUsedForCreation, loginUsedForCreation; // of an account that is being made

    Watched<ChallengeList> pvpStatusArray = emptyList<PvPStatus>();
    Watched<FriendList> friendsArray = emptyList<Friend>();        // in the social network
    Watched<FriendList> cadenzoFriendsArray = emptyList<Friend>(); // suggested by the music quiz
    Watched<FriendList> displayedFriends;                          // none asks for them anew
    std::vector<JsonReader> lumoContacts;                          // of the platform, as it describes them
    FriendList lumoFriendsArray;                                   // those to play with; null until somebody asks
};

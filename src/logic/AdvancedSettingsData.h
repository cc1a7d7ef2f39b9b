#pragma once
#include "logic/GameUser.h"

// The player's choices as the advanced settings begin with them.
struct AdvancedSettingsData {
    explicit AdvancedSettingsData(const GameUser &user)
        : opponentGuessEnabled(user.opponentAnswerShown)
        , pushNotificationEnabled(user.pushNotifEnabled)
        , guessedSongsEnabled(user.shouldPostOGAction)
        , chatWithStrangerEnabled(!user.chatFiltered)
        , showUserLocationEnabled(user.userLocationShown)
        , showOnlineStatusEnabled(user.userOnlineStatusShown)
        , hasSoundFX(user.soundsFX)
        , hasLocalDiscoveryEnabled(user.localDiscoveryEnabled) {}

    bool opponentGuessEnabled, pushNotificationEnabled, guessedSongsEnabled, chatWithStrangerEnabled,
        showUserLocationEnabled, showOnlineStatusEnabled, hasSoundFX, hasLocalDiscoveryEnabled;
    // What can be chosen at all: what goes on in the social network only by who is signed in there.
    bool isFacebookSettingActivated = false, isChatSettingActivated = false, isUserLocationActivated = false;
};

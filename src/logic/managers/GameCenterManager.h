#pragma once
#include "platform/bridges/GameCenterBridge.h"
#include "platform/bridges/GooglePlayGamesBridge.h"
#include "platform/data/JsonReader.h"
#include "util/Context.h"

// Mirrors the player's achievements and best score of the week in the game service of the device: Google Play Games
// where there is one, else Game Center. The first call signs the player in.
class GameCenterManager {
public:
    static GameCenterManager &instance();

    // Whether a player is signed in there. Without one nothing is reported.
    bool isActivated() const { return _activated; }
    bool isUsingGooglePlay() const { return _googlePlay.isSupported(); }

    // As the game server tells them; the best score goes along.
    void updateAchievements(const std::vector<JsonReader> &achievements);
    void updateHighscore(int score);
    // In the pages of the service itself.
    void showAchievements();

private:
    friend class World;
    GameCenterManager();

    void reportAchievement(const JsonReader &achievement);

    GameCenterBridge &_gameCenter = GameCenterBridge::instance();
    GooglePlayGamesBridge &_googlePlay = GooglePlayGamesBridge::instance();
    bool _activated = false;
    Context _life;
};

#pragma once
#include "logic/controller/AbstractController.h"
#include "platform/data/JsonReader.h"

class AchievementController final : public AbstractController {
public:
    using Achievements = std::vector<JsonReader>;

    using AbstractController::AbstractController;

    void showAchievements();
    // Those of another player, which their profile tells.
    void showFriendAchievements(const Achievements &achievements);
    // How far the player has come with each. Without a proper answer `callback` is not called.
    void getAchievementsProgress(std::function<void(const Achievements &)> callback, Callback onNoAnswer = {});
    // Brings the game service of the device up to date.
    void reportProgress();
    // Announces those that the end of a quiz has brought.
    void handleAchievementResponse(const JsonReader &answer);
    // With its level, such as "Film buff: II".
    static QString titleOf(const JsonReader &achievement);
};

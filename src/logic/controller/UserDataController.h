#pragma once
#include "logic/controller/AbstractController.h"
#include "lumosdk/utils/Future.h"
#include "platform/data/JsonReader.h"

// Takes in what the game server tells of the player and the challenges. `HomeRefresh` decides when to ask for it.
class UserDataController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    // The answer to a refresh, which may be a refusal.
    void onUserData(const JsonReader &answer);
    // Takes in what the server tells of the player. False when that was not enough, and the player is logged out.
    bool setupUserData(const JsonReader &answer);
    // What the server tells only once stays on the device until the player has seen it.
    void keepNews(const JsonReader &answer);
    // Goes where the answer leads: to the new week, a bonus, or what a link has invited to.
    void followReferral(const JsonReader &answer);
    void getUserConfig();

    // The platform knows the names, pictures and VIPs among the opponents.
    Future<> refreshLumoInfo();

private:
    void tellNews(const QString &key, std::function<void(const JsonReader &news)> show);
    void takeChallenges(const std::vector<JsonReader> &challenges);
    void takeNewChallenges(const JsonReader &answer);
    void doDailyTracking();

    bool _isFirstAnswer = true;
};

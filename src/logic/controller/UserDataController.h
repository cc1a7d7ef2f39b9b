#pragma once
#include "logic/controller/AbstractController.h"
#include "lumosdk/utils/Future.h"
#include "platform/data/JsonReader.h"

// What the game server knows of the player and the challenges: asks for it anew, and takes it in.
class UserDataController final : public AbstractController {
public:
    explicit UserDataController(Game &game);

    // Brings the player's data up to date, not more often than makes sense. The home list is drawn again in any case.
    void getUserData();
    // The same, once the server has accepted this version of the game.
    void checkVersionAndGetUserData();
    // Whether the data is more than a minute old.
    bool shouldRefreshData() const;
    void refreshGetUserDataIfNeeded();
    // Lets the next refresh through, however soon it comes.
    void allowRefresh() { _lastRequest.reset(); }

    // Takes in what the server tells of the player. False when that was not enough, and the player is logged out.
    bool setupUserData(const JsonReader &answer);
    // Goes where the answer leads: to the new week, a bonus, or what a link has invited to.
    void followReferral(const JsonReader &answer);
    void getUserConfig();

    // The platform knows the names, pictures and VIPs among the opponents.
    Future<> refreshLumoInfo();

private:
    void onUserData(const JsonReader &answer);
    void takeChallenges(const std::vector<JsonReader> &challenges);
    void takeNewChallenges(const JsonReader &answer);
    void doDailyTracking();

    // Ends what waits for new data when none will come.
    void showOldData();

    bool _isFirstAnswer = true;
    bool _awaitsUserData = false;
    std::optional<double> _lastRequest, _lastRefresh; // by the clock
};

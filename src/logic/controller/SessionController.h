#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/GameUser.h"
#include "logic/server/ServerCallManager.h"
#include "lumosdk/utils/Future.h"

// From the start of the program or a log-in to the home list, and the player's data from then on.
class SessionController final : public AbstractController {
public:
    explicit SessionController(Game &game);

    // The two ways to begin
    void onReturningUser(const std::shared_ptr<GameUser> &user);
    void onNewInstall();
    // For a stored player who has always come through the social network.
    void onFacebookUser(const std::shared_ptr<GameUser> &user);
    // After each log-in: makes the player known to the game server and shows the home list. A new account brings the
    // address that it was made with.
    void getLumoUserAndUserData(const QString &email = {});
    void showCreationError(const QString &reason, Callback onButton = {});
    // Offers the accounts known on this device.
    void getPreviousPotentialAccounts();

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

    // The platform knows the names, pictures and VIPs among the opponents.
    Future<> refreshLumoInfo();

    // That wait for the player in the maker's music quiz.
    int getPendingGames() const;

    // Lets players nearby find this one.
    void advertiseNearby();

    // Of the platform's user; null when nobody is signed in.
    QString getUsername() const;
    QString getDisplayedName() const;
    QString getUserEmail() const;
    // The latest address that waits to be confirmed.
    QString getPendingEmail() const;
    // The account has no address yet.
    bool hasPendingEmails() const;
    bool canEditEmail() const { return getUserEmail().isEmpty(); }
    bool canEditUsername() const;

    void askConfirmationForLogout(Callback noCallback = {});

private:
    using Failed = std::function<void(const QString &code)>;
    void initClient(const QStringList &fields, Callback onDone, Failed onFailed);
    void onClientInitFailed(const QString &code, const QString &email = {});
    void createPlayer(const QString &email);
    void onPlayerCreated(const JsonReader &answer);
    void onUserData(const JsonReader &answer);
    void takeChallenges(const std::vector<JsonReader> &challenges);
    void takeNewChallenges(const JsonReader &answer);
    void followReferral(const JsonReader &answer);
    void getUserConfig();
    void doDailyTracking();

    // Ends what waits for new data when none will come.
    void showOldData();

    bool _isFirstAnswer = true;
    bool _awaitsUserData = false;
    std::optional<double> _lastRequest, _lastRefresh; // by the clock
};

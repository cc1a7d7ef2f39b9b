#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/GameUser.h"

// From the start of the program or a log-in to the home list.
class SessionController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    // The two ways to begin
    void onReturningUser(const std::shared_ptr<GameUser> &user);
    // Brings all that the home list needs. Repeated until it has worked: without the player's data nothing can be
    // played.
    void start();
    void onNewInstall();
    // For somebody signed in of whom the device knows no player: the sign-up was broken off, or a file is damaged.
    void goOnSigningUp();
    // For a stored player who has always come through the social network.
    void onFacebookUser(const std::shared_ptr<GameUser> &user);
    // After each log-in: makes the player known to the game server and shows the home list. A new account brings the
    // address that it was made with.
    void getLumoUserAndUserData(const QString &email = {});
    void showCreationError(const QString &reason, Callback onButton = {});
    // Offers the accounts known on this device.
    void getPreviousPotentialAccounts();

    // Tells the platform of this player and device, and takes in the `fields` of its answer. Without `onFailed`, what
    // is known serves a while longer.
    using Failed = std::function<void(const QString &code)>;
    void initClient(const QStringList &fields, Callback onDone = {}, Failed onFailed = {});

    // That wait for the player in the maker's music quiz.
    int getPendingGames() const;

    // Speaks and sounds as the player wants; without one, as the device does.
    void applyChoices() const;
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
    // Of another one whom the platform has told of.
    QString getVastoPictureUrl(const QString &vastoId) const;

    void askConfirmationForLogout(Callback noCallback = {});

private:
    // Lets the player try again. A new account has no password yet, so who was logged out could not come back. Who is
    // known reads it once, and can play meanwhile.
    void onNoAnswer(const QString &code, const QString &email = {});
    void createPlayer(const QString &email);
    void onPlayerCreated(const JsonReader &answer);
};

#pragma once
#include "logic/controller/AbstractController.h"
#include "util/Context.h"

class LumoMe;

// Leads into the game through the social network, and links the player's account with the one there.
class FacebookController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void loginWithFacebook();
    // The next log-in is meant for this account of the network.
    void setPotentialFacebookAccount(const QString &facebookId) { _potentialFacebookId = facebookId; }
    // For somebody whom the network knows and the platform does not.
    void createUserWithFacebook();
    // The same for whoever has connected before, and has no session on this device.
    // The callback runs before the player is told that it has worked.
    void pairWithFacebook(Callback onConnected = {});
    // Once for each account.
    bool bringsCoins() const;

    // Asks the network what the player allows; it keeps the answer.
    void refreshPermissions();
    // Tells the player that the network did not do what it should.
    void showFacebookError();

private:
    // Links the account with this address to the one there, if there is an address.
    void logIn(const QString &emailToPair);
    void onLoggedIn(const LumoMe &me, const QString &chosen);
    void onLogInFailed(const QString &code);
    void onRefused();
    // The player may have left the screen on which they asked for it.
    void onPaired(int screen, const Callback &onConnected);
    void onPairingFailed(const QString &code, int screen, const Callback &onConnected);
    QString failureText(const QString &usualKey) const;
    void askToPairWith(const QString &email);

    QString _potentialFacebookId;
    Context _connecting; // the last try
};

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
    void pairWithFacebook();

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
    void onPaired(bool wasLinked, int screen);
    void onPairingFailed(const QString &code, int screen);
    QString failureText(const QString &usualKey) const;
    void askToPairWith(const QString &email);

    QString _potentialFacebookId;
    Context _connecting; // the last try
};

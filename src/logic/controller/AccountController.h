#pragma once
#include "logic/controller/AbstractController.h"
#include "lumosdk/utils/Future.h"

// Accounts that lack something: those of guests, who play at once and sign up later, and those without an address.
class AccountController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void createAnonymousUser();
    // A guest becomes a player by a name, an address, or a log-in at the social network.
    void loginWithLogin(const QString &login, const QString &email = {});
    void completeGuestAccount();

    // Adds an address to the account and sends a mail there. `onDone` runs however that ends, while the player waits.
    void validateEmail(const QString &email, Callback onDone);

private:
    void onCompletionFailed(const QString &code, const QString &email);
    Future<> sendValidationMail(const QString &email) const;
};

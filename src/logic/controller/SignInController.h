#pragma once
#include "logic/controller/AbstractController.h"
#include "lumosdk/utils/Future.h"

// Signs players up and in by their e-mail address. Both end on the home list; who fails reads why, and finds the form
// ready for another try.
class SignInController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    // The player says yes to the address before there is an account. Without a name the platform gives one.
    void validateEmailAndDisplayConfirmationPopup(const QString &email, const QString &login);
    void displayConfirmationPopupForEmail(const QString &email, Callback onYes, Callback onNo = {});
    void createWithEmail(const QString &email, const QString &login);
    Future<> setUsername(const QString &login) const;

    void logInWithEmail(const QString &email, const QString &password);
    void sendPasswordResetInstructions(const QString &email);
    // By itself the button leads to the home list, or to the log-in when nobody is signed in.
    void showMailSent(Callback onButton = {});

    void showTermsOfUse();
    void showPrivacyPolicy();

private:
    void nameNewAccount(const QString &login);
    void onSignUpFailed(const QString &code, const QString &email);
    void onLogInFailed(const QString &code, const QString &email);
    void sendValidationMailAgain(const QString &email);

    // Of the last sign-up. There may be an account with the second address, of which no answer has told. Once there is
    // one for sure, its name may still be refused.
    QString _typedEmail, _unansweredEmail, _accountId;
};

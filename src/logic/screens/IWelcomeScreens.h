/*
 * Abstract calls for signing up, logging in and the errors and pop-ups around them. What is
 * optional, such as a suggested email, defaults to an empty string.
 */
#pragma once
#include <QString>
#include <vector>

class LumoPotentialAccount;

// Welcome, sign-up and log-in.
class IWelcomeScreens {
public:
    virtual ~IWelcomeScreens() = default;
    virtual void showSignupScreen(const QString &currentLogin = {}) = 0;
    virtual void showSignupWithEmailScreen(const QString &email) = 0;
    virtual void showReturningUser(const QString &suggestedEmail = {}, bool transitionFromRight = false) = 0;
    virtual void onWelcomeScreenError(const QString &errorType) = 0;
    virtual void showCreateUserWithFacebook(const QString &email) = 0;
    // The vector holds plain pointers, so copying it copies no account: the accounts must live as
    // long as the screen uses them.
    virtual void showPotentialAccountsScreen(const std::vector<LumoPotentialAccount *> &users) = 0;
    virtual void showTermsOfUseOrPrivacyPolicyScreen(const QString &url) = 0;
    virtual void showPermissionRefusedScreen() = 0;
    virtual void showEmailActionPopUp() = 0;
    // The welcome is the same for all who are new.
    virtual void updateWelcomeDisplayForNewUser() {}
};

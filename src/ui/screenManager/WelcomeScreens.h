/*
 * Runs the sign-up: one WelcomeScreen serves all its steps, and the methods here tell it which
 * step to show. Apart from showSignupWithEmailScreen(), the steps do not create that screen, so
 * showSignupScreen() has to come first or they have no effect. The terms page is stacked above it,
 * and while that page shows, the steps do not reach the screen beneath.
 */
#pragma once
#include "ui/popups/EmailActionPopUp.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/settings/PrivacyTermsScreen.h"
#include "ui/screens/welcome/WelcomeScreen.h"

class WelcomeScreens : public virtual ScreenManager {
    void showSignupScreen(const QString &currentLogin) override {
        /* Both steps are needed to leave no way back: clearing drops the screens beneath, and
           replacing keeps the current one from being added to them. */
        emptyPreviousScreens();
        replaceScreen<WelcomeScreen>(currentLogin);
    }
    void showSignupWithEmailScreen(const QString &email) override {
        /* Without a current WelcomeScreen the call below would be lost, so one is made first, with
           an empty login. */
        if (!current<WelcomeScreen>())
            showSignupScreen({});
        forward(&WelcomeScreen::showSignupWithEmailScreen, email);
    }
    void showReturningUser(const QString &suggestedEmail, bool transitionFromRight) override {
        forward(&WelcomeScreen::showReturningUser, suggestedEmail, transitionFromRight);
    }
    void onWelcomeScreenError(const QString &errorType) override {
        forward(&WelcomeScreen::onCreationError, errorType);
    }
    void showCreateUserWithFacebook(const QString &email) override {
        forward(&WelcomeScreen::showCreateUserWithFacebook, email);
    }
    void showPotentialAccountsScreen(const std::vector<LumoPotentialAccount *> &users) override {
        forward(&WelcomeScreen::showPotentialAccounts, users);
    }
    void showPermissionRefusedScreen() override { forward(&WelcomeScreen::showPermissionRefused); }

    void showTermsOfUseOrPrivacyPolicyScreen(const QString &url) override { stackScreen<PrivacyTermsScreen>(url); }
    void showEmailActionPopUp() override { showPopUp<EmailActionPopUp>(); }
};

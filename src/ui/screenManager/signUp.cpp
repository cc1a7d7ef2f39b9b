/*
 * Routes the sign-up steps to one WelcomeScreen, which changes what it shows by itself; the
 * manager puts that screen up and passes calls on to it.
 */
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/welcome/WelcomeScreen.h"

void ScreenManager::showSignupScreen(const QString &currentLogin) {
    emptyPreviousScreens();
    replaceScreen<WelcomeScreen>(currentLogin);
}

void ScreenManager::showSignupWithEmailScreen(const QString &email) {
    // The form for an email is part of WelcomeScreen, so that must be the current screen before
    // the call goes on. The login stays empty here, as `email` follows with the forward.
    if (!current<WelcomeScreen>())
        showSignupScreen({});
    forward(&WelcomeScreen::showSignupWithEmailScreen, email);
}

void ScreenManager::showReturningUser(const QString &suggestedEmail, bool transitionFromRight) {
    forward(&WelcomeScreen::showReturningUser, suggestedEmail, transitionFromRight);
}

void ScreenManager::onWelcomeScreenError(const QString &errorType) {
    forward(&WelcomeScreen::onCreationError, errorType);
}

void ScreenManager::showCreateUserWithFacebook(const QString &email) {
    forward(&WelcomeScreen::showCreateUserWithFacebook, email);
}

void ScreenManager::showPotentialAccountsScreen(const std::vector<LumoPotentialAccount *> &users) {
    forward(&WelcomeScreen::showPotentialAccounts, users);
}

void ScreenManager::showPermissionRefusedScreen() {
    forward(&WelcomeScreen::showPermissionRefused);
}

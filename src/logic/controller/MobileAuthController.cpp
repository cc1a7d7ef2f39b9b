/*
 * Picks one of three ways back in for a known account: Facebook if it carries a Facebook id, else
 * single sign-on if the account permits it, else the returning-user screen with its email. Only
 * the sign-on is carried out here, and its success leads on to loading the user's data.
 */
#include "logic/controller/MobileAuthController.h"

#include "logic/controller/FacebookController.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IWelcomeScreens.h"
#include "lumosdk/services/login/LoginService.h"

void MobileAuthController::loginWithPotentialAccount(const LumoPotentialAccount &account) {
    if (!account.facebookId().isEmpty()) {
        // Has to come first: loginWithFacebook takes no argument that would tell it which account
        // is meant.
        _game.facebookController->setPotentialFacebookAccount(account.facebookId());
        _game.facebookController->loginWithFacebook();
    } else if (account.canLoginWithSSO()) {
        loginWithSSO(account);
    } else {
        _game.welcomeScreens.showReturningUser(account.email());
    }
}

void MobileAuthController::loginWithSSO(const LumoPotentialAccount &account) {
    // Logged before the request goes out, so that attempts count even without an answer.
    _game.trackerManager->logEvent(AnalyticsConstants::SSO_EVENT);
    _game.currentScreen.showLoadingScreen();
    LoginService::instance()
        .loginWithSSO(account)
        .onSuccess([this] {
            _game.sessionController->getLumoUserAndUserData();
            _game.trackerManager->logEvent(AnalyticsConstants::LOGIN_SSO_EVENT);
        })
        .onError([this](const ServerError &error) {
            _game.trackerManager->logEvent(AnalyticsConstants::LOGIN_SSO_ERROR_EVENT);
            tellFailure(error.type(), {{{}, "SERVER ERROR", "SERVER_ERROR_POPUP_BODY"}}); // the accounts stay there
        });
}

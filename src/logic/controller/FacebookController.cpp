/*
 * Connects the game with Facebook in three ways: logging in, creating a user, and pairing the
 * account that is already in use. A log-in that finds no user leads to the screen for creating
 * one, and one that meets a conflict may be repeated with the address to pair. Success ends in
 * loading the user's data, or in completing a guest's account. Failures pass the generic errors
 * first and then a table for each flow, and some of these close the Facebook session so that it
 * does not outlive the attempt.
 */
#include "logic/controller/FacebookController.h"

#include "logic/controller/AccountController.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IWelcomeScreens.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/login/LoginService.h"
#include "lumosdk/services/user/LumoProfile.h"

void FacebookController::loginWithFacebook() {
    _game.trackerManager->logEvent(AnalyticsConstants::CLICK_ON_LOG_IN_WITH_FACEBOOK_EVENT);
    logIn({});
}

// An empty address means an ordinary log-in. After a conflict, `askToPairWith` comes back here
// with the address of the account to pair.
void FacebookController::logIn(const QString &emailToPair) {
    _game.currentScreen.showLoadingScreen();
    // The chosen id is moved out and emptied as the handler is built, so it counts for this
    // attempt alone and a later log-in is not compared with an old choice.
    LoginService::instance()
        .loginWithFacebook(emailToPair)
        .onSuccess([this, chosen = std::exchange(_potentialFacebookId, {})](LumoMe *me) { onLoggedIn(*me, chosen); })
        .onError([this](const ServerError &error) { onLogInFailed(error.type()); });
}

void FacebookController::onLoggedIn(const LumoMe &me, const QString &chosen) {
    // The loading screen is put up again, since a question to the player may have come in between.
    const auto goOn = [this] {
        _game.currentScreen.showLoadingScreen();
        Logger::info("userLoggedIn", "Facebook");
        _game.sessionController->getLumoUserAndUserData();
    };
    const QString found = me.profile()->facebookID();
    // Asked only if both ids are known and differ: "12" chosen and "34" found asks, while nothing
    // chosen goes straight on. Saying no logs out, because the log-in has already succeeded by
    // now.
    if (!chosen.isEmpty() && !found.isEmpty() && chosen != found)
        return _game.currentScreen.showTwoButtonPopup(
            {.title = TranslationManager::getText("FB_ERROR_POPUP_TITLE"),
             .text = TranslationManager::getText("LOGIN_WITH_DIFFERENT_FB_ACCOUNT_LABEL"),
             .onYes = goOn,
             .onNo = [this] { _game.logout(); }});
    refreshPermissions();
    // Both callbacks are the same, so the log-in goes on whichever of them runs.
    _game.askFacebookPublishPermissionsIfNecessary("login", goOn, goOn, true);
}

// Nobody waits for this answer; the log-in goes on meanwhile.
void FacebookController::refreshPermissions() {
    _game.facebookInterface->getMyUserInfo({"permissions"});
}

void FacebookController::onLogInFailed(const QString &code) {
    // Fetches the address from Facebook and then calls back. The loading screen is shown anew
    // because `tellFailure` has removed it before any entry of the table runs.
    const auto askForEmail = [this](std::function<void(const QString &email)> callback) {
        _game.currentScreen.showLoadingScreen();
        _game.ofPlayer.guard(_game.facebookInterface->getMyUserInfo({"email"}))
            .onResult([this, callback](const Either<QJsonObject> &me) {
                _game.currentScreen.removeLoadingScreen();
                // An answer without an address gives an empty string, which the callbacks have to
                // cope with.
                callback(me.getRight()["email"].toString());
            });
    };
    // These two codes keep the session, as `askForEmail` still needs it to read the player's
    // address.
    if (code != LumoSdkErrors::USER_NOT_FOUND && code != LumoSdkErrors::ACCOUNT_CONFLICT)
        _game.facebookInterface->logout(); // or a player who stays would have somebody else there
    tellFailure(code,
                {
                    {.codes = {LumoSdkErrors::CANCELLED_BY_USER}, .next = [this] { onRefused(); }},
                    {{LumoSdkErrors::CANCELLED_BY_SYSTEM}, "FB_ERROR_POPUP_TITLE", "FB_CANCELLED_BY_SYSTEM_POPUP_BODY"},
                    {.codes = {LumoSdkErrors::FACEBOOK_ERROR, LumoSdkErrors::INVALID_FB_TOKEN},
                     .next = [this] { showFacebookError(); }},
                    {.codes = {LumoSdkErrors::USER_NOT_FOUND},
                     .next =
                         [=, this] {
                             askForEmail([this](const QString &email) {
                                 _game.welcomeScreens.showCreateUserWithFacebook(email);
                             });
                         }},
                    {.codes = {LumoSdkErrors::ACCOUNT_CONFLICT},
                     .next = [=, this] { askForEmail([this](const QString &email) { askToPairWith(email); }); }},
                    {{}, "SERVER ERROR", "SERVER_ERROR_POPUP_BODY"},
                });
}

// Shared by log-in and pairing, when the player has cancelled at Facebook.
void FacebookController::onRefused() {
    _game.trackerManager->logEvent(AnalyticsConstants::REFUSE_INSTALL_FACEBOOK_EVENT);
    _game.welcomeScreens.showPermissionRefusedScreen();
}

// Where the device has no Facebook at all, another try is in vain.
QString FacebookController::failureText(const QString &usualKey) const {
    return _game.facebookInterface->isFacebookSupported() ? usualKey : "FB_NOT_THERE_POPUP_BODY";
}

void FacebookController::showFacebookError() {
    Logger::error("Facebook Error");
    _game.trackerManager->logEvent(AnalyticsConstants::FACEBOOK_ERROR_EVENT);
    // The first failure in this mode offers another try. Accepting clears the flag, so if that
    // fails too, the plain popup below follows and the offer does not repeat itself.
    if (GameConstants::instance().facebookIOS6FlowActivated)
        return _game.currentScreen.showTwoButtonPopup(
            {.title = TranslationManager::getText("FB_ERROR_POPUP_TITLE"),
             .text = TranslationManager::getText("FB_ERROR_POPUP_BODY"),
             .onYes =
                 [this] {
                     GameConstants::instance().facebookIOS6FlowActivated = false;
                     // Whoever is logged in wanted to connect the account; without a user it was a
                     // log-in.
                     _game.getUser() ? pairWithFacebook() : loginWithFacebook();
                 },
             .yesText = TranslationManager::getText("RETRY_BTN"),
             .noText = TranslationManager::getText("YOUTUBE_CANCEL_BTN")});
    _game.showErrorPopup(TranslationManager::getText("FB_ERROR_POPUP_TITLE"),
                         TranslationManager::getText(failureText("FB_ERROR_POPUP_BODY")));
}

void FacebookController::askToPairWith(const QString &email) {
    // `logIn` would take an empty address for an ordinary log-in and not pair anything, so the
    // error is shown instead.
    if (email.isEmpty())
        return showFacebookError();
    _game.currentScreen.showTwoButtonPopup(
        {.title = TranslationManager::getText("FB_ERROR_POPUP_TITLE"),
         .text = TranslationManager::getText("FACEBOOK_ACCOUNT_CONFLICT_ERROR_POPUP_BODY"),
         .onYes = [=, this] { logIn(email); },
         .onNo = [this] { _game.logout(); }});
}

// The single entry of its table names no code, so what is not a generic error ends in
// `showFacebookError`.
void FacebookController::createUserWithFacebook() {
    _game.currentScreen.showLoadingScreen();
    LoginService::instance()
        .createUserWithFacebook()
        .onSuccess([this] { _game.sessionController->getLumoUserAndUserData(); })
        .onError([this](const ServerError &error) {
            tellFailure(error.type(), {{.codes = {}, .next = [this] { showFacebookError(); }}});
        });
}

// Remembers the number of the screen on which the player began, as the answer may come when
// another one is shown. Both outcomes get it, to decide whether there is still something to tell.
void FacebookController::pairWithFacebook(Callback onConnected) {
    _game.currentScreen.showLoadingScreen();
    const int screen = _game.screenNumber();
    // Comes before the guard, so that the new attempt is bound to the renewed state.
    _connecting.renew();
    _connecting.guard(_game.ofPlayer.guard(AccountService::instance().pairFacebook()))
        .onSuccess([=, this] { onPaired(screen, onConnected); })
        .onError([=, this](const ServerError &error) { onPairingFailed(error.type(), screen, onConnected); });
}

// True until the user's data holds a Facebook id: an empty one gives true, "12" gives false.
bool FacebookController::bringsCoins() const {
    return !_game.getUser() || _game.getUser()->facebookId.isEmpty();
}

void FacebookController::onPaired(int screen, const Callback &onConnected) {
    // For a guest, pairing is the sign-up itself. The account is completed and nothing below runs,
    // `onConnected` included.
    if (GameConstants::instance().isTrial)
        return _game.accountController->completeGuestAccount();
    _game.friendsController->loadFacebookFriends();
    _game.homeRefresh->getUserData(HomeRefresh::CONNECTION);
    // `hasCoins` is worked out now and not when the popup appears. By then the data requested
    // above may hold the new id, and `bringsCoins` would say false for a first connection.
    _game.tell(screen, [=, this, hasCoins = bringsCoins()] {
        if (onConnected)
            onConnected();
        _game.currentScreen.showOneButtonPopup(
            {.title = TranslationManager::getText("FB_ACCOUNT_PAIRED_POPUP_TITLE"),
             .text = TranslationManager::getText(hasCoins ? "FB_ACCOUNT_PAIRED_POPUP_DESCRIPTION"
                                                          : "INFORMATION_UPDATED_POPUP_BODY")});
    });
}

// Goes by three steps: a link that exists already counts as success and keeps the session, other
// codes close it, and only then is the player told.
void FacebookController::onPairingFailed(const QString &code, int screen, const Callback &onConnected) {
    const QString title = "PAIRING_ERROR_POPUP_TITLE", body = failureText("TWO_ACCOUNT_USER_ERROR_POPUP_BODY");
    if (code == LumoSdkErrors::ALREADY_LINKED) // to this very account, which only lacked a session on this device
        return onPaired(screen, onConnected);
    _game.facebookInterface->logout(); // or it would be open for nobody, or for somebody else
    // Who began on screen 7 and is now on screen 8 gets no popup about it; the code goes to the
    // log alone.
    if (screen != _game.screenNumber())
        return Logger::warn("Facebook was not connected", code);
    // For a Facebook account that belongs to another player's account, the entry offers a log-in
    // there through `loginWithFacebook` instead of pairing this one.
    _game.tell(screen, [=, this] {
        tellFailure(
            code,
            {
                {{LumoSdkErrors::CANCELLED_BY_SYSTEM}, "FB_ERROR_POPUP_TITLE", "FB_CANCELLED_BY_SYSTEM_POPUP_BODY"},
                {.codes = {LumoSdkErrors::CANCELLED_BY_USER}, .next = [this] { onRefused(); }},
                {{LumoSdkErrors::FACEBOOK_ERROR, LumoSdkErrors::INVALID_FB_TOKEN}, title, body},
                {{LumoSdkErrors::NOT_EXPECTED_ACCOUNT}, title, "LINKED_TO_OTHER_FB_ACCOUNT_POPUP_BODY"},
                {{LumoSdkErrors::LINKED_TO_ANOTHER_ACCOUNT},
                 title,
                 "TWO_ACCOUNT_USER_ERROR_POPUP_DESCRIPTION",
                 [this] { loginWithFacebook(); },
                 Callback()},
                {{}, "SERVER ERROR", "SERVER_ERROR_POPUP_BODY"},
            });
    });
}

/*
 * Brings a player from the start of the program, or from a log-in, to the home list. A stored
 * player sees the menu at once while `start` asks the platform in the background. Somebody who
 * signs in goes through a chain instead: `getLumoUserAndUserData` calls `initClient`, then
 * `createPlayer` sends what the platform knows to the game server, and `onPlayerCreated` takes in
 * the answer and opens the first screen. Failures to reach either server meet in `onNoAnswer`,
 * which chooses how to try again. The platform's user in `Lumo::me()` and the game's own in
 * `_game.session.user` are separate, and one can be there without the other.
 */
#include "logic/controller/SessionController.h"

#include "logic/controller/FacebookController.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/LocalRetentionController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/UserDataController.h"
#include "logic/controller/UserFlagsController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IHomeScreens.h"
#include "logic/screens/IWelcomeScreens.h"
#include "logic/sounds/SoundManager.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/VipTimeUIManager.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/login/LoginService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/LumoVip.h"
#include "lumosdk/services/user/UserService.h"
#include "platform/data/Loose.h"
#include "platform/device/DeviceFacts.h"

namespace {

// None unless there is a user with a profile.
const LumoProfile *myProfile() {
    const LumoMe *me = Lumo::me();
    return me ? me->profile() : nullptr;
}

} // namespace

void SessionController::onReturningUser(const std::shared_ptr<GameUser> &user) {
    // Stored before `applyChoices`, which reads the language and the sound setting from the game's
    // user.
    _game.session.user = user;
    applyChoices();
    // `onPlayerCreated` sets this flag for a trial. Such a player is led to the sign-up screen
    // again, and neither `start` nor `advertiseNearby` runs.
    if (user->flags.contains(UserFlagsController::NEW_TRIAL_ACCOUNT_FLAG))
        return onNewInstall();
    _game.trackerManager->startTimedEvent(AnalyticsConstants::LOADING_EVENT);
    _game.goBackToMenuWithoutRefresh();
    start();
    advertiseNearby();
}

void SessionController::start() {
    // Does not wait: the lines below go on with what is stored on the device, and a failure comes
    // back later through `onNoAnswer`.
    initClient(GameConstants::LUMO_SDK_INIT_FIELDS, {},
               _game.ofScreen.guard([this](const QString &code) { onNoAnswer(code); }));
    _game.homeRefresh->onStart();
    const LumoProfile *profile = myProfile(); // knows of a link before the game's own data do
    // Logs out only if neither side knows of a link. With an empty `facebookId` in the game but
    // one in the platform's profile, the log-in stays; a missing profile counts as no link.
    if (_game.getUser()->facebookId.isEmpty() && (!profile || profile->facebookID().isEmpty()))
        _game.facebookInterface->logout(); // the last run ended before it was known whose account that is
    if (!_game.facebookInterface->isLogIn())
        return;
    _game.friendsController->loadFacebookFriends();
    _game.friendsController->fetchCadenzoFriends();
    _game.facebookController->refreshPermissions();
}

void SessionController::onNewInstall() {
    applyChoices();
    _game.trackerManager->logEvent(AnalyticsConstants::NEW_INSTALL_EVENT);
    const LumoProfile *profile = myProfile();
    // The name is only a proposal: without a profile the screen gets an empty one.
    _game.welcomeScreens.showSignupScreen(profile ? profile->userName() : QString());
    _game.serverCallManager.checkVersion(
        [this](const ServerCallManager::Version &version) { _game.onCheckVersion(version); });
    getPreviousPotentialAccounts();
    _game.localRetentionController->setupRetention();
}

void SessionController::onFacebookUser(const std::shared_ptr<GameUser> &user) {
    _game.session.user = user;
    applyChoices();
    _game.trackerManager->startTimedEvent(AnalyticsConstants::LOADING_EVENT);
    _game.currentScreen.showLoadingScreen();
    _game.serverCallManager.checkVersion(_game.ofPlayer.guard([this](const ServerCallManager::Version &version) {
        _game.onCheckVersion(version);
        // The log-in waits for the version check. With a wrong version the matter rests with
        // `onCheckVersion`, and no log-in begins.
        if (version.isRight)
            _game.facebookController->loginWithFacebook();
    }));
}

void SessionController::goOnSigningUp() {
    applyChoices();
    // Lies beneath the loading screen, so that there is something to go back to when the loading
    // screen is removed after a failure.
    _game.welcomeScreens.showSignupScreen();
    _game.currentScreen.showLoadingScreen();
    _game.serverCallManager.checkVersion(_game.ofPlayer.guard([this](const ServerCallManager::Version &version) {
        _game.onCheckVersion(version);
        if (!version.isRight)
            return;
        _game.currentScreen.showLoadingScreen(); // again, after a failure
        getLumoUserAndUserData();
    }));
}

void SessionController::applyChoices() const {
    const auto &user = _game.getUser();
    // A user without a chosen language counts like no user: "fr" in the user wins over a device
    // set to "en", while an empty language gives "en". Without a user the sounds are on.
    const QString language = user ? user->language : QString();
    TranslationManager::importTextForLocale(language.isEmpty() ? DeviceFacts::instance().language() : language);
    SoundManager::instance().setSoundsFX(!user || user->soundsFX);
}

void SessionController::getPreviousPotentialAccounts() {
    const auto ask = [this] {
        LoginService::instance()
            .getPotentialAccounts()
            .onSuccess([this](const LoginService::Accounts &accounts) {
                _game.welcomeScreens.showPotentialAccountsScreen(accounts);
            })
            .onError([](const ServerError &error) { Logger::warn("previous potential account", error.type()); });
    };
    Lumo::bridges().deviceIDProvider.init().onResult(ask); // the platform knows them by the ids of the device
}

void SessionController::initClient(const QStringList &fields, Callback onDone, Failed onFailed) {
    const auto take = [=, this](const Either<QJsonObject> &result) {
        const QString code = result.getLeft().type();
        // On failure `onDone` does not run, and neither the clock nor the home screens change.
        // Without `onFailed` the log is the only trace.
        if (result.isLeft())
            return onFailed ? onFailed(code) : Logger::warn("The platform did not answer", code);
        const LumoMe *me = Lumo::me();
        // Without a VIP time the clock is set too, to 0, so that no earlier end stays in it.
        VipTimeUIManager::instance().initClock(me && me->vip() ? loose::int64(me->vip()->endDate()) : 0);
        _game.homeScreens.updateTrayVisibility();
        // Read only now, as `getPendingGames` looks into the cache and does not ask the platform
        // itself.
        _game.homeScreens.refreshCrossPromoCount(getPendingGames());
        if (onDone)
            onDone();
    };
    // A device that has not told its ids yet would get a new one for good.
    Lumo::bridges().deviceIDProvider.init().onResult(_game.ofPlayer.guard(
        [=, this] { Lumo::clientInit(fields, _game.deviceToken).onResult(_game.ofPlayer.guard(take)); }));
}

void SessionController::getLumoUserAndUserData(const QString &email) {
    // `createPlayer` reads the platform's user without a check of its own, so the chain stops here
    // if there is none. The popup has no retry, since a new try would need a new log-in.
    if (!Lumo::me()) {
        _game.logout();
        return showCreationError("no user of the platform");
    }
    if (!_game.deviceToken.isEmpty())
        _game.localRetentionController->cancelRetention();
    // The address goes along both ways: to `createPlayer` on success, and through `onNoAnswer`
    // into the next try, where it would otherwise be lost.
    initClient(
        GameConstants::LUMO_SDK_INIT_FIELDS, [=, this] { createPlayer(email); },
        [=, this](const QString &code) { onNoAnswer(code, email); });
}

void SessionController::onNoAnswer(const QString &code, const QString &email) {
    const auto tryAgain = [=, this] {
        // Three cases. A player whose home list has its data needs just the platform's answer, and
        // a further failure is merely logged. Without that data all of `start` is repeated.
        // Without a player the sign-up goes on where it failed, with the same address.
        if (_game.getUser()) // else somebody who is signing in just now
            return _game.homeRefresh->hasData() ? initClient(GameConstants::LUMO_SDK_INIT_FIELDS) : start();
        _game.currentScreen.showLoadingScreen();
        getLumoUserAndUserData(email);
    };
    // The lost connection is asked about first, then come the errors that `handleGenericError`
    // deals with. Just what is left over becomes a creation error.
    if (code == LumoSdkErrors::NOT_CONNECTED)
        _game.askForConnection(tryAgain);
    else if (!handleGenericError(code))
        showCreationError(code, tryAgain);
}

void SessionController::showCreationError(const QString &reason, Callback onButton) {
    Logger::error("Error while creating the user", reason);
    // Nothing is under way any more, and the popup should not share the screen with a sign of
    // loading.
    _game.currentScreen.removeLoadingScreen();
    _game.showErrorPopup(TranslationManager::getText("CREATION_ERROR_POPUP_TITLE"),
                         TranslationManager::getText("CREATION_ERROR_POPUP_BODY"), std::move(onButton));
}

void SessionController::createPlayer(const QString &newEmail) {
    // Needs a signed-in user who has an account.
    const LumoAccount &account = *Lumo::me()->account();
    // The address is sought in three places: the one just entered, then the first of the account,
    // then the latest that waits to be confirmed. The first that is not empty wins.
    QString email = newEmail.isEmpty() ? getUserEmail() : newEmail;
    if (email.isEmpty())
        email = getPendingEmail(); // after a sign-up that was broken off
    // Validated means that the account lists the address. One that was just entered, or comes from
    // `getPendingEmail`, is sent with false unless it is in that list as well.
    QJsonObject player{{"authToken", account.authToken()},
                       {"locale", account.locale()},
                       {"isEmailValidated", account.emails().contains(email)}};
    if (!email.isEmpty())
        player["email"] = email;
    if (const QString token = _game.facebookInterface->getAccessToken(); !token.isEmpty())
        player["facebookAccessToken"] = token;
    if (const LumoProfile *profile = myProfile()) {
        const std::pair<const char *, QString> known[]{
            {"fuid", profile->facebookID()},   {"username", profile->userName()},   {"firstname", profile->firstName()},
            {"lastname", profile->lastName()}, {"birthdate", profile->birthDate()}, {"gender", profile->gender()}};
        // Unknown values are left out, not sent as empty text, so that the server can tell them
        // from given ones. The address and the Facebook token above follow the same rule.
        for (const auto &[key, value] : known)
            if (!value.isEmpty())
                player[key] = value;
    }
    if (_game.refererManager->hasRefererLink())
        player["fromLink"] = _game.refererManager->getRefererLink();
    // This failure brings no code, so one is made from the state of the connection: `IO_ERROR`
    // when there is a connection, `NOT_CONNECTED` when there is none. `newEmail` is passed on as
    // it came, and the next try searches for an address afresh.
    _game.serverCallManager.getOrCreateVasto(
        player, [this](const JsonReader &answer) { onPlayerCreated(answer); },
        [=, this] {
            const bool isConnected = _game.serverCallManager.hasInternetConnection();
            onNoAnswer(isConnected ? LumoSdkErrors::IO_ERROR : LumoSdkErrors::NOT_CONNECTED, newEmail);
        });
}

void SessionController::onPlayerCreated(const JsonReader &answer) {
    _game.currentScreen.removeLoadingScreen();
    // The server did answer, but refused. The player is logged out, and the popup gets the
    // server's reason for the log but no retry.
    if (answer.isSent("error")) {
        _game.logout();
        return showCreationError(answer.text("error"));
    }
    _game.trackerManager->logEvent(AnalyticsConstants::MAIN_SCREEN_EVENT);
    // The steps below need the player's data, so they are all skipped when these could not be set
    // up.
    if (!_game.userDataController->setupUserData(answer))
        return;
    if (_game.facebookInterface->isLogIn()) {
        _game.friendsController->loadFacebookFriends();
        _game.friendsController->fetchCadenzoFriends();
    }
    _game.userDataController->getUserConfig();
    // A trial goes straight into a quiz without seeing the menu. The flag lets `onReturningUser`
    // recognise the account at the next start.
    if (GameConstants::instance().isTrial) {
        _game.userFlagsController->addFlag(UserFlagsController::NEW_TRIAL_ACCOUNT_FLAG);
        _game.quizController->startQuickGame();
    } else {
        _game.goBackToMenuWithoutRefresh();
        _game.trackerManager->setUserId(_game.getUserId());
    }
    Logger::info("Success when creating User");
    _game.userDataController->followReferral(answer);
    if (_game.facebookInterface->isLogIn())
        _game.facebookInterface->deleteInvites();
}

int SessionController::getPendingGames() const {
    const LumoApp *musicQuiz = AppService::instance().getCachedApp(LumoApp::CADENZO);
    // Zero also stands for an app that is not in the cache yet; `initClient` passes the number on
    // again after each successful answer.
    return musicQuiz ? musicQuiz->numPendingEvents() : 0;
}

void SessionController::advertiseNearby() {
    const LumoMe *me = Lumo::me();
    // The platform's id is what is announced, so its user is needed besides the game's own, who
    // must exist and have allowed it.
    if (me && _game.localDiscoveryManager->isSupported() && _game.getUser()->localDiscoveryEnabled)
        _game.localDiscoveryManager->startAssistant(GameConstants::LOCAL_DISCOVERY_SERVICE_NAME, me->id());
}

QString SessionController::getUsername() const {
    const LumoProfile *profile = myProfile();
    return profile ? profile->userName() : QString();
}

QString SessionController::getDisplayedName() const {
    const LumoProfile *profile = myProfile();
    return profile ? profile->displayName() : QString();
}

QString SessionController::getUserEmail() const {
    const LumoMe *me = Lumo::me();
    // `value(0)` gives an empty string for an empty list, where `first()` would not be allowed.
    return me && me->account() ? me->account()->emails().value(0) : QString();
}

QString SessionController::getPendingEmail() const {
    // Searched from the back, as the end of the list counts as the latest: of an address, another
    // reminder and a second address, the second address is found.
    const auto reminders = AccountService::instance().getCachedReminders();
    const auto latest = std::find_if(reminders.rbegin(), reminders.rend(), [](const LumoReminder *reminder) {
        return reminder->type() == LumoReminder::TYPE_EMAIL;
    });
    return latest == reminders.rend() ? QString() : (*latest)->content();
}

bool SessionController::hasPendingEmails() const {
    // `getUserEmail` is empty for nobody signed in too, hence the check for a user: signed out
    // gives false.
    return Lumo::me() && getUserEmail().isEmpty();
}

bool SessionController::canEditUsername() const {
    const LumoMe *me = Lumo::me();
    // Allowed unless an account forbids it, so a missing user or account gives true.
    return !me || !me->account() || me->account()->canEditUserName();
}

QString SessionController::getVastoPictureUrl(const QString &vastoId) const {
    // Looks in the cache and requests nothing: somebody not yet loaded has an empty address, just
    // like somebody without a profile.
    const LumoUser *user = UserService::instance().getCachedUserById(vastoId);
    return user && user->profile() ? user->profile()->pictureURL() : QString();
}

void SessionController::askConfirmationForLogout(Callback noCallback) {
    _game.currentScreen.showTwoButtonPopup({TranslationManager::getText("LOG_OUT_POPUP_TITLE"),
                                            TranslationManager::getText("LOG_OUT_POPUP_BODY"),
                                            [this] { _game.logout(); }, std::move(noCallback)});
}

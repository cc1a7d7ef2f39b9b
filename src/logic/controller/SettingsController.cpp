/*
 * Opens the settings screens, keeps the player's choices in GameUser and sends account changes to
 * the servers. Plain choices go through keep, which stores them on the device; those listed in
 * SERVER_CHOICES are also sent, and are put back when the server refuses them. A new user name or
 * password goes through AccountService, while updateUser sends its changes to the game server and
 * sets up the user from the answer. Answers come later, so the screen number or a guard is taken
 * with the request, to tell whether the player still waits for the outcome.
 */
#include "logic/controller/SettingsController.h"

#include "logic/AdvancedSettingsData.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/UserDataController.h"
#include "logic/controller/usernameFailures.h"
#include "logic/Failure.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/screens/ISettingsScreens.h"
#include "logic/screens/IShopScreens.h"
#include "logic/server/Errors.h"
#include "logic/sounds/SoundManager.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoEditableProfile.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"
#include "lumosdk/services/user/LumoProfile.h"

namespace {

// Ties a key of the server's JSON to the GameUser member that holds the same choice. The pointer
// to member lets one loop read and write the choices without a branch for each key.
struct ServerChoice {
    const char *key;
    bool GameUser::*choice;
    bool isOpposite; // the server keeps whether the player does not want it
};
// A choice is compared, stored and taken back once it has a row here. A key without a row changes
// nothing in the user, and is sent along only when a listed choice has changed.
constexpr ServerChoice SERVER_CHOICES[]{{"shouldPush", &GameUser::pushNotifEnabled, false},
                                        {"shouldFilterChat", &GameUser::chatFiltered, false},
                                        {"shouldShowLocation", &GameUser::userLocationShown, false},
                                        {"shouldRemainOffline", &GameUser::userOnlineStatusShown, true}};

// Names no code of its own, so it stands last in the tables, after the rows for particular codes.
const Failure UPDATE_FAILED{{}, "UPDATE_ERROR_POPUP_TITLE", "TRY_AGAIN_LATER_ERROR_POPUP_BODY"};

// A change whose answer was lost may hold. Then the function finds out, or changes it once more.
template <class T>
Future<T> withoutLoss(const Future<T> &change, std::function<Future<T>(const ServerError &)> onLost) {
    // The type is read on a success too. Just IO_ERROR leads to onLost; any other result, good or
    // bad, passes on as it came.
    return change.chainResult([onLost = std::move(onLost)](const Either<T> &result) {
        return result.getLeft().type() == LumoSdkErrors::IO_ERROR ? onLost(result.getLeft())
                                                                  : Future<T>::completedEither(result);
    });
}

} // namespace

void SettingsController::showSettingsScreen() {
    _game.trackerManager->logEvent(AnalyticsConstants::OPEN_SETTINGS_EVENT);
    _game.settingsScreens.showSettingsScreen();
}

// Both screens get the same user; the Facebook login at this moment picks between them.
void SettingsController::showAccountSettingsScreen() {
    _game.trackerManager->logEvent(AnalyticsConstants::OPEN_PROFILE_EVENT);
    if (_game.facebookInterface->isLogIn())
        _game.settingsScreens.showAccountSettingsFBScreen(_game.getUser());
    else
        _game.settingsScreens.showAccountSettingsScreen(_game.getUser());
}

void SettingsController::showLegalTermsScreen() {
    _game.trackerManager->logEvent(AnalyticsConstants::OPEN_LEGAL_EVENT);
    _game.settingsScreens.showLegalTermsScreen();
}

void SettingsController::showSelectLocaleScreen() {
    _game.settingsScreens.showSelectLocaleScreen();
}
void SettingsController::showSelectPlaylistRegionScreen() {
    _game.shopScreens.showPlaylistRegionScreen();
}
void SettingsController::showLinkedAccounts() {
    _game.settingsScreens.showLinkedAccounts();
}
void SettingsController::showEmailInputScreen() {
    _game.peopleScreens.showEmailInputScreen();
}

void SettingsController::showAdvancedSettings() {
    // The user gives the starting values. The three flags set next do not come from the user, but
    // from the Facebook login, the game constants and a fixed true.
    AdvancedSettingsData data(*_game.getUser());
    data.isFacebookSettingActivated = _game.facebookInterface->isLogIn();
    data.isUserLocationActivated = GameConstants::instance().showLocationDuringLoading;
    data.isChatSettingActivated = true;
    _game.settingsScreens.showAdvancedSettings(data);
    _game.trackerManager->logEvent(AnalyticsConstants::OPEN_ADVANCE_SETTINGS_EVENT);
}

// std::exchange writes the new value and hands back the old one, so the user is stored only after
// a real change: true over true writes nothing to the device.
void SettingsController::keep(bool GameUser::*choice, bool value) {
    GameUser &user = *_game.getUser();
    if (std::exchange(user.*choice, value) != value)
        user.storeLocally();
}

// The sound manager is told even when the stored choice already has this value, so the two agree
// afterwards.
void SettingsController::saveSoundsFX(bool on) {
    SoundManager::instance().setSoundsFX(on);
    keep(&GameUser::soundsFX, on);
}

void SettingsController::saveLanguage() {
    _game.getUser()->language = TranslationManager::getCurrentLocale();
    _game.getUser()->storeLocally();
}

void SettingsController::setShouldPostOGAction(bool on) {
    keep(&GameUser::shouldPostOGAction, on);
}
void SettingsController::setShouldShowOpponentAnswer(bool on) {
    keep(&GameUser::opponentAnswerShown, on);
}

// Starting goes through the session controller, stopping straight to the discovery manager.
void SettingsController::setShouldEnableLocalDiscovery(bool on) {
    _game.getUser()->localDiscoveryEnabled = on;
    if (on)
        _game.sessionController->advertiseNearby();
    else
        _game.localDiscoveryManager->stopAssistant();
}

// The question is the reverse of what is kept: dontShow true stores false, which
// shouldShowChatConfirmationPowerUp then returns.
void SettingsController::saveDontShowChatConfirmationPowerUpAgain(bool dontShow) {
    keep(&GameUser::showChatConfirmationPowerUp, !dontShow);
}

// Without a user the answer is false, so this may be asked before there is one.
bool SettingsController::shouldShowChatConfirmationPowerUp() const {
    return _game.getUser() && _game.getUser()->showChatConfirmationPowerUp;
}

// Changes the user at once and remembers the old values, so that a refusal can undo them.
// onSettingsSaved is called without a check for an empty function, so callers must pass one.
void SettingsController::setShouldSaveAdvanceSettingsOnServer(QJsonObject choices, Callback onSettingsSaved) {
    std::vector<std::pair<bool GameUser::*, bool>> before;
    for (const auto &[key, choice, isOpposite] : SERVER_CHOICES)
        if (choices.contains(key)) {
            // The comparison turns the value round for an opposite choice: "shouldRemainOffline"
            // true gives true != true, so userOnlineStatusShown becomes false. A value that is not
            // a boolean counts as false in toBool.
            const bool value = choices.value(key).toBool() != isOpposite;
            // Just the choices that really change are remembered, so an empty list means there is
            // nothing to send.
            if (const bool known = std::exchange((*_game.getUser()).*choice, value); known != value)
                before.emplace_back(choice, known);
        }
    if (before.empty())
        return onSettingsSaved();
    // Holds its own copy of the old values, as it runs after this method has returned. Choices
    // that did not change are left alone.
    const auto takeBack = [this, before] {
        for (const auto &[choice, value] : before)
            (*_game.getUser()).*choice = value;
        _game.getUser()->storeLocally();
    };
    _game.getUser()->storeLocally();
    // The whole object is sent, with the choices that stayed as they were.
    choices["userId"] = _game.getUserId();
    _game.currentScreen.showLoadingScreen();
    _game.serverCallManager.setAdvancedSettings(
        choices,
        [=, this, screen = _game.screenNumber()](const JsonReader &answer) {
            // Compared before onSettingsSaved runs, as that callback may open another screen and
            // make a waiting player look gone.
            const bool isAwaited = screen == _game.screenNumber();
            // Runs for a refusal too: it tells that the answer is there, not that the server
            // agreed.
            onSettingsSaved();
            if (!answer.isSent("error"))
                return;
            // The old values return whether or not the player still waits; only the popup depends
            // on that.
            takeBack();
            Logger::warn("The settings were refused", answer.text("error"));
            if (isAwaited)
                showFailure(_game.currentScreen, answer.text("error"), {UPDATE_FAILED});
        },
        takeBack);
}

// A name that fails the check here is refused without a loading screen or a call to the server.
void SettingsController::validateAndUpdateUsername(const QString &username, Callback onUpdated) {
    const QString feedback = AccountService::instance().validateUsername(username);
    feedback == LumoSdkFeedback::SUCCESS ? updateUsername(username, std::move(onUpdated)) : onUsernameRefused(feedback);
}

// Takes both the feedback of the name check and the error type of a failed update. The table is a
// local copy, so the added rows stay here; the row without codes must remain last.
void SettingsController::onUsernameRefused(const QString &code) {
    std::vector<Failure> table = usernameFailures();
    table.push_back({{LumoSdkFeedback::NO_FEEDBACK}, "USERNAME_INVALID_POPUP_TITLE", "USERNAME_INVALID_LENGTH_ERROR"});
    table.push_back(
        {{LumoSdkErrors::USERNAME_LOCKED}, "USERNAME_LOCKED_TITLE", "YOU'VE ALREADY CHANGED YOUR USERNAME"});
    table.push_back({{}, "SERVER_ERROR_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY"});
    tellFailure(code, table);
}

void SettingsController::showInformationUpdated() {
    _game.currentScreen.showOneButtonPopup({TranslationManager::getText("INFORMATION_UPDATED_POPUP_TITLE"),
                                            TranslationManager::getText("INFORMATION_UPDATED_POPUP_BODY")});
}

void SettingsController::updateUsername(const QString &username, Callback onUpdated) {
    // Edits a profile made from the current one. If the name is not taken and the profile has
    // nothing to update, the name counts as locked and no request is made.
    LumoEditableProfile profile(*Lumo::me());
    if (!profile.setUserName(username) && profile.updateMap().isEmpty())
        return onUsernameRefused(LumoSdkErrors::USERNAME_LOCKED);
    _game.currentScreen.showLoadingScreen();
    // After a lost answer the account is fetched again. If it already bears the wanted name, the
    // change held and counts as a success; otherwise the first error is passed on.
    const auto lookUp = [username](const ServerError &error) {
        return AccountService::instance().getMe().chain([=](LumoMe *me) {
            return me->profile()->userName() == username ? Future<LumoMe *>::completed(me)
                                                         : Future<LumoMe *>::failed(error);
        });
    };
    _game.ofScreen.guard(withoutLoss<LumoMe *>(AccountService::instance().updateMeProfile(profile), lookUp))
        .onSuccess([=, this] {
            // The callback is optional here, and runs before the popup is shown.
            if (onUpdated)
                onUpdated();
            showInformationUpdated();
        })
        .onError([this](const ServerError &error) { onUsernameRefused(error.type()); });
}

void SettingsController::updatePassword(const QString &password) {
    _game.currentScreen.showLoadingScreen();
    // Setting the same password twice ends in the same state, so a lost answer is met by sending
    // it again. The second try is not wrapped, so if its answer is lost as well, the player sees a
    // failure.
    const auto change = [password] { return AccountService::instance().updatePassword(password); };
    _game.ofScreen.guard(withoutLoss<QJsonObject>(change(), [change](const ServerError &) { return change(); }))
        .onSuccess([this] {
            _game.currentScreen.showOneButtonPopup({TranslationManager::getText("PWD_UPDATED_POPUP_TITLE"),
                                                    TranslationManager::getText("PWD_UPDATED_POPUP_BODY")});
        })
        .onError([this](const ServerError &error) {
            Logger::warn("Update Password Error", error.type());
            tellFailure(error.type(), {{{LumoSdkErrors::REQUIRE_VERIFIED_EMAIL},
                                        "UPDATE_ERROR_POPUP_TITLE",
                                        "VERIFIED_EMAIL_REQUIRED_ERROR_POPUP_BODY"},
                                       UPDATE_FAILED});
        });
}

void SettingsController::updateUser(QJsonObject changes, bool shouldDisplayConfirmationPopup) {
    // An unchanged login skips the check. contains tells a missing login, which is fine, from an
    // empty one, which is checked unless it equals the present name.
    if (const QString login = changes.value("login").toString();
        changes.contains("login") && login != _game.sessionController->getUsername())
        if (const QString feedback = AccountService::instance().validateUsername(login);
            feedback != LumoSdkFeedback::SUCCESS)
            return onUsernameRefused(feedback);
    _game.currentScreen.showLoadingScreen();
    // The request always carries "email": the new one, else the known one, else a JSON null. An
    // empty string is never sent for it.
    if (changes.value("email").toString().isEmpty()) {
        const QString known = _game.sessionController->getUserEmail();
        changes["email"] = known.isEmpty() ? QJsonValue() : known;
    }
    changes["userId"] = _game.getUserId();
    // Made before the request, so that the guard belongs to the screen from which the change was
    // sent.
    const Callback leave = _game.ofScreen.guard([=, this] {
        _game.currentScreen.removeLoadingScreen();
        if (!shouldDisplayConfirmationPopup)
            return _game.currentScreen.showPreviousScreen();
        _game.goBackToMenu();
        showInformationUpdated();
    });
    const std::function<void(const QString &)> refuse =
        _game.ofScreen.guard([this](const QString &code) { onUserRefused(code); });
    // Three outcomes: a user in the answer is a success, an "error" is a refusal that keeps the
    // session, and neither of them logs the player out. The count is taken before sending, to
    // notice other changes made meanwhile.
    _game.serverCallManager.updateUser(
        changes, [=, this, count = _game.serverCallManager.changes()](const JsonReader &answer) {
            const QString code = answer.text("error");
            if (!answer.isSent("error") && answer.has("user")) {
                if (answer.object("user").text("login") != _game.sessionController->getUsername())
                    AccountService::instance().getMe(); // the platform has the new name, too
                // If something else has changed since, this answer may be out of date, so fresh
                // data is asked for instead of setting it up. When setupUserData returns false,
                // leave is not run.
                if (_game.serverCallManager.hasElseChangedSince(count))
                    _game.homeRefresh->getUserData(HomeRefresh::CHANGE);
                else if (!_game.userDataController->setupUserData(answer))
                    return;
                return leave();
            }
            Logger::error("Error updating user", code.isEmpty() ? "no body sent" : code);
            if (answer.isSent("error"))
                return refuse(code);
            // The failure is told directly here, not through the guard of the screen that logout
            // leaves behind.
            _game.logout();
            onUserRefused(code);
        });
}

// A taken login and a taken email have their own texts; other codes, an empty one included, get
// the general one.
void SettingsController::onUserRefused(const QString &code) {
    _game.currentScreen.removeLoadingScreen();
    showFailure(_game.currentScreen, code,
                {{{Errors::LOGIN_ALREADY_EXIST}, "UPDATE_ERROR_POPUP_TITLE", "LOGIN_TAKEN_ERROR_POPUP_BODY"},
                 {{Errors::EMAIL_ALREADY_EXIST}, "UPDATE_ERROR_POPUP_TITLE", "EMAIL_TAKEN_ERROR_POPUP_BODY"},
                 UPDATE_FAILED});
}

/*
 * Turns guests into full players and adds addresses to accounts. A guest is created with the trial
 * mark set, and completing the account clears it, whether by name and address here or by the
 * social network. Requests are chained as futures, so the first failing step ends the chain and
 * its code is looked up in a table of failures. The call that sends the mail works with callbacks
 * and is wrapped into a future to fit in.
 */
#include "logic/controller/AccountController.h"

#include "logic/controller/SessionController.h"
#include "logic/controller/SignInController.h"
#include "logic/controller/UserFlagsController.h"
#include "logic/controller/usernameFailures.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IWelcomeScreens.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"
#include "lumosdk/services/login/LoginService.h"
#include "platform/device/DeviceFacts.h"

namespace {

// Names no code of its own, so it stands last in the tables that use it, after the specific
// entries.
const Failure SOMETHING_WRONG{{}, "SERVER_ERROR_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY"};
const Failure NOBODY_THERE{
    {LumoSdkErrors::USER_NOT_FOUND}, "EMAIL_DOESNT_EXIST_ERROR_POPUP_TITLE", "PLAYER_NOT_FOUND_POPUP_TITLE"};

// An address that does not come to the account, and a mail that does not get to the address.
const std::vector<Failure> NOT_ADDED{
    {{LumoSdkErrors::INVALID_EMAIL}, "INVALID_EMAIL_POPUP_TITLE", "INVALID_EMAIL_ERROR_POPUP_BODY"},
    {{LumoSdkErrors::ALREADY_LINKED}, "EMAIL_ALREADY_EXIST_ERROR_POPUP_TITLE", "EMAIL_ALREADY_LINKED_ERROR_POPUP_BODY"},
    {{LumoSdkErrors::LINKED_TO_ANOTHER_ACCOUNT},
     "EMAIL_ALREADY_EXIST_ERROR_POPUP_TITLE",
     "EMAIL_ALREADY_EXIST_ERROR_POPUP_DESCRIPTION"},
    SOMETHING_WRONG,
};
// For the second step of `validateEmail`, when the address is on the account or pending there and
// only the mail has failed.
const std::vector<Failure> NOT_SENT{
    NOBODY_THERE,
    {{LumoSdkErrors::INVALID_EMAIL}, "INVALID_EMAIL_POPUP_TITLE", "INVALID_EMAIL_POPUP_BODY"},
    {{}, "INVALID_EMAIL_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY"},
};

} // namespace

void AccountController::createAnonymousUser() {
    _game.currentScreen.showLoadingScreen();
    _game.trackerManager->logEvent(AnalyticsConstants::START_WITHOUT_ACCOUNT_EVENT);
    LoginService::instance()
        .createUserAsAnonymous()
        .onSuccess([this] {
            // Set before the user's data is fetched. Pairing with Facebook reads it later to tell
            // a guest from a full player.
            GameConstants::instance().isTrial = true;
            _game.sessionController->getLumoUserAndUserData();
        })
        .onError([this](const ServerError &error) {
            _game.logout();
            _game.sessionController->showCreationError(error.type());
        });
}

// Pairs the address first, then sends the mail, then sets the name, and completes the account only
// when all of that has succeeded. With the new name "ann" and no address, the first part is an
// already completed future and only the name is set.
void AccountController::loginWithLogin(const QString &login, const QString &email) {
    _game.trackerManager->logEvent(AnalyticsConstants::LOGIN_WITHOUT_ACCOUNT_EVENT,
                                   {{"hasSetEmail", email.isEmpty() ? "false" : "true"}});
    _game.currentScreen.showLoadingScreen();
    // An unchanged name counts as valid without a check, so a player who only adds an address is
    // not stopped by the rules for names.
    const bool isNewName = login != _game.sessionController->getUsername();
    const QString feedback = isNewName ? AccountService::instance().validateUsername(login) : LumoSdkFeedback::SUCCESS;
    // Checked before any request goes out, so a refused name leaves the address unpaired.
    if (feedback != LumoSdkFeedback::SUCCESS)
        return onCompletionFailed(feedback, email);
    // A lambda, because calling it starts the pairing at once; without an address it must not be
    // called. It copies `email`, since the caller's string may be gone when the answer comes.
    const auto addEmail = [=, this] {
        return AccountService::instance().pairEmail(email).chain([=, this] { return sendValidationMail(email); });
    };
    _game.ofPlayer.guard(email.isEmpty() ? Future<>::completed() : addEmail())
        .chain([=, this] {
            // Asked only after the address is done. If the name is the old one or the account may
            // not change it, this step counts as completed and the chain goes on.
            return isNewName && Lumo::me()->account()->canEditUserName() ? _game.signInController->setUsername(login)
                                                                         : Future<>::completed();
        })
        .onSuccess([this] { completeGuestAccount(); })
        .onError([=, this](const ServerError &error) { onCompletionFailed(error.type(), email); });
}

void AccountController::completeGuestAccount() {
    _game.goBackToMenuWithoutRefresh();
    GameConstants::instance().isTrial = false;
    _game.userFlagsController->deleteFlags({UserFlagsController::NEW_TRIAL_ACCOUNT_FLAG});
}

// Serves both the check of the name and the failed requests, so its table joins the failures of
// names with those of addresses. An address that belongs to another account leads on to the screen
// for returning players, with the address passed along.
void AccountController::onCompletionFailed(const QString &code, const QString &email) {
    std::vector<Failure> table = usernameFailures();
    table.insert(
        table.end(),
        {
            {{LumoSdkFeedback::NO_FEEDBACK, LumoSdkErrors::ALREADY_LINKED}},
            {{LumoSdkErrors::INVALID_EMAIL}, "INVALID_EMAIL_POPUP_TITLE", "INVALID_EMAIL_ERROR_POPUP_BODY"},
            {{LumoSdkErrors::LINKED_TO_ANOTHER_ACCOUNT},
             "EMAIL_ALREADY_EXIST_ERROR_POPUP_TITLE",
             "EMAIL_ALREADY_EXIST_ERROR_POPUP_BODY",
             [=, this] { _game.welcomeScreens.showReturningUser(email); },
             Callback()},
            NOBODY_THERE,
            {{LumoSdkErrors::USERNAME_LOCKED}, "USERNAME_LOCKED_TITLE", "YOU'VE ALREADY CHANGED YOUR USERNAME"},
            SOMETHING_WRONG,
        });
    tellFailure(code, table);
}

// Both callbacks hold a copy of `sent` and settle the future that is returned. A lost answer fails
// with REQUEST_PURGED because `handleGenericError` swallows that code, so no second popup follows.
Future<> AccountController::sendValidationMail(const QString &email) const {
    const TriggerFuture<> sent;
    _game.serverCallManager.validateEmail(
        Lumo::me()->id(), email, DeviceFacts::instance().localeName(),
        [sent](const JsonReader &answer) {
            // The server's error text becomes the code of the failure, which the tables then
            // match. An answer without "error" counts as sent.
            answer.isSent("error") ? sent.fail(answer.text("error")) : sent.complete();
        },
        [sent] { sent.fail(LumoSdkErrors::REQUEST_PURGED); }); // of a lost answer, the player is told already
    return sent;
}

void AccountController::validateEmail(const QString &email, Callback onDone) {
    // An address that already waits for confirmation is not paired again; the player just gets
    // another mail.
    const auto reminders = AccountService::instance().getCachedReminders();
    const bool isPending = std::ranges::any_of(reminders, [&](const LumoReminder *reminder) {
        return reminder->type() == LumoReminder::TYPE_EMAIL && reminder->content() == email;
    });
    _game.currentScreen.showLoadingScreen();
    // Builds the handler for one table, since pairing and mailing explain the same code
    // differently. `onDone` runs before the failure is shown.
    const auto fail = [=, this](const std::vector<Failure> &table) {
        return _game.ofScreen.guard([=, this](const ServerError &error) {
            onDone();
            tellFailure(error.type(), table);
        });
    };
    const auto succeed = _game.ofScreen.guard([=, this] {
        onDone();
        _game.signInController->showMailSent();
    });
    // The mail has its own error handler inside the success branch, so its failure is told from
    // NOT_SENT and not from NOT_ADDED. Its handlers are guarded before the pairing starts, not
    // when that answers.
    _game.ofPlayer.guard(isPending ? Future<>::completed() : AccountService::instance().pairEmail(email))
        .onError(fail(NOT_ADDED))
        .onSuccess(
            [=, this, onNotSent = fail(NOT_SENT)] { sendValidationMail(email).onError(onNotSent).onSuccess(succeed); });
}

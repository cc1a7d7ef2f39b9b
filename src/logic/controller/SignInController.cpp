/*
 * Leads a player by e-mail address to an account, or back into one. Signing up checks the name and
 * the address, asks for a yes, creates the account and then names it; logging in takes one
 * request. Both end in getLumoUserAndUserData of the session controller. Failures go through
 * tables that pair error codes with texts and a next step. _typedEmail, _unansweredEmail and
 * _accountId remember how far the last sign-up came, so that another try with the same address
 * goes on from there.
 */
#include "logic/controller/SignInController.h"

#include "logic/controller/SessionController.h"
#include "logic/controller/usernameFailures.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IWelcomeScreens.h"
#include "logic/server/Errors.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoEditableProfile.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"
#include "lumosdk/services/login/LoginService.h"
#include "platform/data/replaceFirst.h"
#include "platform/device/DeviceFacts.h"

namespace {

// Without codes of its own, this entry is for the errors that the other entries of a table do not
// name, and so stands last.
const Failure MAIL_NOT_SENT{{}, "EMAIL_ERROR_POPUP_TITLE", "TRY_AGAIN_LATER_ERROR_POPUP_BODY"};
const Failure NO_SUCH_MAILBOX{
    {LumoSdkErrors::USER_NOT_FOUND, LumoSdkErrors::INVALID_EMAIL, LumoSdkErrors::INVALID_INPUT},
    "EMAIL_ERROR_POPUP_TITLE",
    "EMAIL_ERROR_POPUP_BODY"};

QString locale() {
    return DeviceFacts::instance().localeName();
}

} // namespace

// The name is checked first and without a loading screen, so a bad one costs no request for the
// address. An empty name passes, as the platform will give one.
void SignInController::validateEmailAndDisplayConfirmationPopup(const QString &email, const QString &login) {
    const QString feedback =
        login.isEmpty() ? LumoSdkFeedback::SUCCESS : AccountService::instance().validateUsername(login);
    if (feedback != LumoSdkFeedback::SUCCESS)
        return onSignUpFailed(feedback, email);
    // The exchange notes the new address and compares it with the one before in a single step.
    // Only the same address, typed the same way, may go on with the last sign-up.
    if (std::exchange(_typedEmail, email) == email) {
        // The signed-in account has to be the one this sign-up created. Another account that
        // happens to be signed in must not be renamed.
        if (const LumoMe *me = Lumo::me(); me && me->id() == _accountId)
            return nameNewAccount(login); // the account is there, and only its name was refused
        // If the connection broke during creation, the account may exist already, and a new check
        // of the address would then send the player to the log-in. So creation is repeated with
        // the address as it was sent, without asking for a yes again.
        if (!_unansweredEmail.isEmpty())
            return createWithEmail(_unansweredEmail, login); // the address is taken, perhaps by this very player
    }
    // From here on it is a fresh start, and nothing of an earlier address may be taken for this
    // one's.
    _accountId.clear();
    _unansweredEmail.clear();
    _game.currentScreen.showLoadingScreen();
    _game.ofScreen.guard(AccountService::instance().validateEmail(email, true))
        .onSuccess([=, this](const QJsonObject &answer) {
            // The confirmed spelling is what the player sees and what the account gets. If the
            // answer has none, the typed one is used.
            const QString checked = answer["email"].toString(email); // as the platform writes it
            displayConfirmationPopupForEmail(checked, [=, this] { createWithEmail(checked, login); });
        })
        .onError([=, this](const ServerError &error) {
            // An address that is taken is no failure here: the player has an account and goes to
            // the log-in with the address filled in.
            if (error.type() != LumoSdkFeedback::ALREADY_TAKEN)
                return onSignUpFailed(error.type(), email);
            _game.currentScreen.removeLoadingScreen();
            _game.welcomeScreens.showReturningUser(email);
        });
}

void SignInController::displayConfirmationPopupForEmail(const QString &email, Callback onYes, Callback onNo) {
    // The breaks go in before the address, so that nothing in the address is taken for a
    // placeholder.
    const QString question = TranslationManager::getText("SIGNUP_CHECK_EMAIL_POPUP_BODY").replace("{break}", "\n\n");
    _game.currentScreen.removeLoadingScreen();
    _game.currentScreen.showNativePopup({.title = TranslationManager::getText("SIGNUP_CHECK_EMAIL_POPUP_TITLE"),
                                         .text = replaceFirst(question, "{email}", email),
                                         .onYes = std::move(onYes),
                                         .onNo = std::move(onNo)});
}

// Also called without the check of the address, when an earlier try got no answer. The name is not
// part of this request; it follows once the account is there.
void SignInController::createWithEmail(const QString &email, const QString &login) {
    _game.currentScreen.showLoadingScreen();
    // Noted before the request leaves, and cleared by every answer that settles the matter: a
    // success, or an error that came from the platform. After IO_ERROR or NOT_CONNECTED it stays,
    // since the account may have been created all the same.
    _unansweredEmail = email;
    LoginService::instance()
        .createUserWithEmail(email)
        .onSuccess([=, this](const LumoMe *me) {
            _unansweredEmail.clear();
            // Kept before the name is tried. If the name is refused, the next try with this
            // address finds the id and only names the account.
            _accountId = me->id();
            _game.session.emailUsedForCreation = email;
            nameNewAccount(login);
        })
        .onError([=, this](const ServerError &error) {
            if (error.type() != LumoSdkErrors::IO_ERROR && error.type() != LumoSdkErrors::NOT_CONNECTED)
                _unansweredEmail.clear();
            onSignUpFailed(error.type(), email);
        });
}

// The address comes from the session, because a second try at the name arrives here with only the
// name. An account must be signed in by now.
void SignInController::nameNewAccount(const QString &login) {
    const QString email = _game.session.emailUsedForCreation;
    _game.session.loginUsedForCreation = login;
    _game.currentScreen.showLoadingScreen();
    _game.ofPlayer.guard(setUsername(login))
        .onSuccess([=, this] { _game.sessionController->getLumoUserAndUserData(email); })
        .onError([=, this](const ServerError &error) { onSignUpFailed(error.type(), email); });
}

// An empty name completes at once and leaves the one from the platform. For any other name
// somebody must be signed in, since Lumo::me() is dereferenced without a test. The final map drops
// the result, as callers only wait for the end.
Future<> SignInController::setUsername(const QString &login) const {
    if (login.isEmpty())
        return Future<>::completed();
    LumoEditableProfile profile(*Lumo::me());
    profile.setUserName(login);
    return AccountService::instance().updateMeProfile(profile).map([] {});
}

// Takes codes of the check of the name, the check of the address, the creation and the naming
// alike. The failures of names come first and the entry without codes last. For
// USER_ALREADY_EXISTS there is only a next step and no text, so the player goes on to the log-in.
void SignInController::onSignUpFailed(const QString &code, const QString &email) {
    std::vector<Failure> table = usernameFailures();
    table.insert(table.end(),
                 {
                     {{LumoSdkErrors::INVALID_EMAIL, LumoSdkFeedback::NO_FEEDBACK},
                      "INVALID_EMAIL_POPUP_TITLE",
                      "INVALID_EMAIL_POPUP_BODY",
                      [this] { _game.welcomeScreens.onWelcomeScreenError(Errors::INVALID_EMAIL); }},
                     {.codes = {LumoSdkErrors::USER_ALREADY_EXISTS},
                      .next = [=, this] { _game.welcomeScreens.showReturningUser(email); }},
                     {{LumoSdkErrors::UNVERIFIED_USER_ALREADY_EXISTS},
                      "EMAIL_ALREADY_EXIST_ERROR_POPUP_TITLE",
                      "UNVERIFIED_EMAIL_ALREADY_EXIST_ERROR_POPUP_BODY",
                      [=, this] { sendValidationMailAgain(email); }},
                     {{LumoSdkErrors::USERNAME_LOCKED},
                      "UPDATE_ERROR_POPUP_TITLE",
                      "USERNAME_LOCKED_POPUP_ERROR_BODY",
                      [=, this] {
                          // This step loads the data of the signed-in account, so without one
                          // there is nothing to go on with.
                          if (!Lumo::me())
                              return;
                          _game.currentScreen.showLoadingScreen(); // the new account has the name typed before
                          _game.sessionController->getLumoUserAndUserData(email);
                      }},
                     {{LumoSdkErrors::INVALID_INPUT}, "SERVER_ERROR_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY"},
                     // What was typed stays for the next try. After a log-out, nobody would have the password of a new
                     // account.
                     {{}, "CREATION_ERROR_POPUP_TITLE", "CREATION_ERROR_POPUP_BODY"},
                 });
    tellFailure(code, table);
}

void SignInController::logInWithEmail(const QString &email, const QString &password) {
    _game.currentScreen.showLoadingScreen();
    _game.trackerManager->logEvent(AnalyticsConstants::LOG_IN_WITH_EMAIL_EVENT);
    LoginService::instance()
        .logInWithEmail(email, password)
        .onSuccess([this] { _game.sessionController->getLumoUserAndUserData(); })
        .onError([=, this](const ServerError &error) { onLogInFailed(error.type(), email); });
}

// Only a wrong password is logged as an error event. The next steps differ as well: an unverified
// address gets its mail again, and an unknown one leads to the sign-up with the address filled in.
void SignInController::onLogInFailed(const QString &code, const QString &email) {
    if (code == LumoSdkErrors::INVALID_PASSWORD)
        _game.trackerManager->logEvent(AnalyticsConstants::LOG_IN_ERROR_EVENT);
    tellFailure(code, {
                          {{LumoSdkErrors::INVALID_EMAIL},
                           "INVALID_EMAIL_ERROR_POPUP_TITLE",
                           "INVALID_EMAIL_ERROR_POPUP_BODY",
                           [this] { _game.welcomeScreens.onWelcomeScreenError(Errors::INVALID_EMAIL); }},
                          {{LumoSdkErrors::REQUIRE_VERIFIED_EMAIL},
                           "VERIFIED_EMAIL_REQUIRED_ERROR_POPUP_TITLE",
                           "VERIFIED_EMAIL_REQUIRED_ERROR_POPUP_BODY",
                           [=, this] { sendValidationMailAgain(email); },
                           Callback()},
                          {{LumoSdkErrors::INVALID_PASSWORD},
                           "AUTHENTICATION_ERROR_POPUP_TITLE",
                           "WRONG_PWD_ERROR_POPUP_BODY",
                           [this] { _game.welcomeScreens.onWelcomeScreenError(Errors::WRONG_PASSWORD_HASH); }},
                          {{LumoSdkErrors::USER_NOT_FOUND},
                           "EMAIL_DOESNT_EXIST_ERROR_POPUP_TITLE",
                           "EMAIL_DOESNT_EXIST_ERROR_POPUP_BODY",
                           [=, this] { _game.welcomeScreens.showSignupWithEmailScreen(email); },
                           Callback()},
                          {{LumoSdkErrors::TOO_FREQUENT_ATTEMPTS},
                           "LOGIN_TOO_FREQUENT_ATTEMPTS_ERROR_POP_TITLE",
                           "LOGIN_TOO_FREQUENT_ATTEMPTS_ERROR_POP_BODY"},
                          {{}, "AUTHENTICATION_ERROR_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY"},
                      });
}

// Reached from both tables, for sign-up and for log-in. After a success the button leads to the
// log-in with this address, where the player goes on once the mail is confirmed.
void SignInController::sendValidationMailAgain(const QString &email) {
    _game.serverCallManager.validateEmailAgain(email, locale(), [=, this](const JsonReader &answer) {
        if (answer.isSent("error"))
            return tellFailure(answer.text("error"), {NO_SUCH_MAILBOX, MAIL_NOT_SENT});
        showMailSent([=, this] { _game.welcomeScreens.showReturningUser(email); });
    });
}

void SignInController::sendPasswordResetInstructions(const QString &email) {
    _game.trackerManager->logEvent(AnalyticsConstants::RESET_PASSWORD_EVENT);
    _game.serverCallManager.resetPassword(email, locale(), [this](const JsonReader &answer) {
        if (!answer.isSent("error"))
            return showMailSent();
        const auto typeAgain = [this] { _game.welcomeScreens.showReturningUser({}, true); };
        // The shared entry has no next step. A copy gets one, so the constant stays as the other
        // mail request uses it.
        Failure noSuchMailbox = NO_SUCH_MAILBOX;
        noSuchMailbox.next = typeAgain;
        // INVALID_EMAIL is also among the codes of noSuchMailbox. Its own entry, with a text of
        // its own, therefore stands ahead of it.
        tellFailure(
            answer.text("error"),
            {{{LumoSdkErrors::INVALID_EMAIL}, "INVALID_EMAIL_POPUP_TITLE", "INVALID_EMAIL_ERROR_POPUP_BODY", typeAgain},
             noSuchMailbox,
             MAIL_NOT_SENT});
    });
}

void SignInController::showMailSent(Callback onButton) {
    // Used when the caller gives no button action. It captures only this, since the pop-up is
    // answered after showMailSent has returned.
    const auto goBack = [this] {
        _game.goBackToMenu();
        _game.welcomeScreens.showReturningUser({}, true);
    };
    _game.currentScreen.showOneButtonPopup({.title = TranslationManager::getText("EMAIL_SENT_POPUP_TITLE"),
                                            .text = TranslationManager::getText("EMAIL_SENT_POPUP_MSG"),
                                            .onButton = onButton ? std::move(onButton) : goBack});
}

void SignInController::showTermsOfUse() {
    _game.welcomeScreens.showTermsOfUseOrPrivacyPolicyScreen(GameConstants::SHARE_ROOT_URL.value() +
                                                             GameConstants::TERMS_OF_USE_CONTENT_URL);
}

void SignInController::showPrivacyPolicy() {
    _game.welcomeScreens.showTermsOfUseOrPrivacyPolicyScreen(GameConstants::SHARE_ROOT_URL.value() +
                                                             GameConstants::PRIVACY_POLICY_CONTENT_URL);
}

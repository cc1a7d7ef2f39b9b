#pragma once
#include "lumosdk/services/login/LumoPotentialAccount.h"
#include "lumosdk/utils/Future.h"
#include "util/Context.h"

class LumoMe;

// Makes accounts and signs the player in and out. What fails with a code has changed nothing. Only the last log-in
// begun counts, and a log-out ends it: nothing comes of any other.
class LoginService {
public:
    using Accounts = std::vector<LumoPotentialAccount *>;

    static LoginService &instance();

    // Fails without a user, and before the SDK is configured.
    Future<> isUserLoggedIn() const;

    Future<LumoMe *> createUserWithEmail(const QString &email);
    Future<LumoMe *> createUserWithFacebook();
    Future<LumoMe *> createUserAsAnonymous();
    Future<LumoMe *> logInWithEmail(const QString &email, const QString &password);
    // With the token of a link in a mail.
    Future<LumoMe *> logInWithEmailToken(const QString &token);
    // With an address, its account is joined with the one at Facebook. For another one there than expected, it fails
    // with NOT_EXPECTED_ACCOUNT.
    Future<LumoMe *> loginWithFacebook(const QString &emailToPair = {}, const QString &expectedAccountId = {});
    Future<LumoMe *> loginWithSSO(const LumoPotentialAccount &account);
    // Asks this app's own server for a mail with which the user sets a new password.
    Future<> sendResetPasswordForEmail(const QString &email) const;
    // The player is signed out when the call returns. Ends with the id of the former user, empty without one.
    Future<QString> logOut();

    // Those known on this device, the latest one first.
    Future<Accounts> getPotentialAccounts();
    Accounts getCachedPotentialAccounts() const;

    Signal<> loggingIn;
    Signal<> replaced; // the signed-in user, who is there until this returns, by somebody else
    Signal<LumoMe *> loggedIn;
    Signal<> loggingOut, loggedOut; // before the log-out, and when the platform has answered

private:
    Future<LumoMe *> logIn(const QString &method, const QString &path, const QJsonObject &payload);
    Future<LumoMe *> finish(const QString &method, const Future<QJsonObject> &answer);
    void begin(const QString &method);
    Future<QJsonObject> sharedCredentials() const;
    LumoPotentialAccount *processPotentialAccountData(const QJsonObject &payload) const;

    Context _attempt; // to log in
};

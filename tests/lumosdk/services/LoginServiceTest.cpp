/*
 * Follows a player through signing up, each way of logging in, failures, replacement by another
 * player and logging out. The tests check what reaches the server, what is kept on disk and in the
 * shared login, and what is left for the next player. start() rebuilds the program on the same
 * folder, which shows what survives a restart. Delayed answers keep requests under way while the
 * signed-in player changes.
 */
#include "lumosdk/services/Player.h"

#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/user/UserService.h"

#include <QDir>

using LoginServiceTest = PlayerTest;

TEST_F(LoginServiceTest, whoSignsUpIsStillSignedInAfterARestart) {
    server.on("/api/user/account/create", R"({"userId": "1", "authToken": "SECRET", "emails": [], "username": "ann"})");
    follow(LoginService::instance().createUserWithEmail("ann@example.org"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/user/account/create").fields["email"], "ann@example.org");

    // The shared login starts empty in the new program, so the player can only come back from the
    // data folder.
    start();
    ASSERT_TRUE(Lumo::me());
    EXPECT_EQ(Lumo::me()->profile()->userName(), "ann");
    server.on("/api/user/get", "{}");
    UserService::instance().getUsers({"2"});
    settle();
    // Shows that the token was restored too, not just the profile.
    EXPECT_EQ(server.last("/api/user/get").fields["authToken"], "SECRET");

    for (const QFileInfo &file : QDir(folder.path()).entryInfoList(QDir::Files))
        EXPECT_FALSE(file.permissions() & (QFile::ReadGroup | QFile::ReadOther)) << file.fileName().toStdString();
    // The token must not show up in the log.
    EXPECT_FALSE(LogLines::lines.join('\n').contains("SECRET"));
}

TEST_F(LoginServiceTest, eachWayInSendsItsOwnProof) {
    server.on("/api/user/account/authenticate", R"({"userId": "1", "authToken": "new"})");
    const auto sent = [this](const QString &field) {
        return server.last("/api/user/account/authenticate").fields[field];
    };
    auto &logIn = LoginService::instance();
    follow(logIn.logInWithEmail("ann@example.org", "secret"));
    EXPECT_EQ(end(), "done");
    // Checks only the length of the hash that goes out, not its value.
    EXPECT_EQ(sent("passwordHash").size(), 64);

    facebook->token = "of Facebook";
    follow(logIn.loginWithFacebook("ann@example.org"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(sent("fbToken") + ' ' + sent("emailToPair"), "of Facebook ann@example.org");

    follow(logIn.logInWithEmailToken("of the mail"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(sent("emailToken"), "of the mail");

    server.on(
        "/api/client/device/init",
        R"({"accounts": [{"userId": "7", "authToken": "of the account", "authAppId": "Cadenzo"}, {"userId": "8"}]})");
    LoginService::Accounts accounts;
    // The list comes through a callback, so settle() has to run before its size is checked.
    logIn.getPotentialAccounts().onSuccess([&](const LoginService::Accounts &known) { accounts = known; });
    settle();
    ASSERT_EQ(accounts.size(), 3u); // with the shared one of player 1
    for (const LumoPotentialAccount *account : accounts)
        if (account->id() != "1")
            follow(logIn.loginWithSSO(*account));
    // Account 8 has no token and fails at once, though it is listed second; account 7 waits for
    // the server, so its done comes last.
    EXPECT_EQ(end(), "INVALID_INPUT, done");
    EXPECT_EQ(sent("authToken"), "of the account"); // though player 1 is signed in

    // The answer holds an id and no e-mail or other identity, which makes the player anonymous.
    server.on("/api/user/account/create", R"({"userId": "9"})");
    follow(logIn.createUserAsAnonymous());
    EXPECT_EQ(end(), "done");
    EXPECT_TRUE(Lumo::me()->isAnonymous());
}

TEST_F(LoginServiceTest, everyFailureEndsInItsCodeAndChangesNothing) {
    auto &logIn = LoginService::instance();
    follow(logIn.createUserWithEmail("ann@"));
    follow(logIn.logInWithEmail("", "secret"));
    follow(logIn.createUserWithFacebook());
    // These three fail on their input alone: two unusable addresses and an empty Facebook token.
    EXPECT_EQ(end(), "INVALID_EMAIL, INVALID_EMAIL, INVALID_FB_TOKEN");
    EXPECT_EQ(server.count("/api/tracking/event/batch"), 0);

    // A cancellation by the user keeps its code, a switched-off application becomes a cancellation
    // by the system, and other problems fall back to a general Facebook error.
    const std::pair<const char *, const char *> problems[] = {
        {"CANCELLED_BY_USER", "CANCELLED_BY_USER"},
        {"APPLICATION_TURNED_OFF", "CANCELLED_BY_SYSTEM"},
        {"no network", "FACEBOOK_ERROR"},
    };
    for (const auto &[problem, code] : problems) {
        facebook->problem = problem;
        follow(logIn.loginWithFacebook());
        EXPECT_EQ(end(), code);
    }
    facebook->problem.clear();
    follow(logIn.loginWithFacebook({}, "fb2"));
    EXPECT_EQ(end(), "NOT_EXPECTED_ACCOUNT"); // it is fb1
    // An error named by the server is passed on as it is. An answer without a userId cannot sign
    // anyone in and counts as a server error.
    const std::pair<const char *, const char *> answers[] = {
        {R"({"error": "INVALID_PASSWORD"})", "INVALID_PASSWORD"},
        {R"({"username": "without an id"})", "SERVER_ERROR"},
    };
    for (const auto &[answer, code] : answers) {
        server.on("/api/user/account/authenticate", answer);
        follow(logIn.logInWithEmail("ann@example.org", "secret"));
        EXPECT_EQ(end(), code);
    }
    EXPECT_FALSE(Lumo::me());
}

TEST_F(LoginServiceTest, onlyTheLastLogInCountsAndALogOutEndsIt) {
    signIn("1");
    QStringList replaced;
    // Runs while the old player is still in place, so it notes 1 and not the newcomer.
    LoginService::instance().replaced.add([&] { replaced << Lumo::me()->id(); });
    const auto logIn = [this](const QString &id) {
        // Each answer takes 1000 ms but only 100 ms pass here, so the next step finds the log-in
        // still under way. Log-in 2 is due at about 1000 and log-in 3 at about 1100.
        server.on("/api/user/account/authenticate", HttpServer::Answer(QJsonObject{{"userId", id}}).late(1000));
        follow(LoginService::instance().logInWithEmail(id + "@example.org", "secret"));
        settle(100);
    };
    logIn("2");
    logIn("3");
    settle(2000);
    // A single outcome for two log-ins: the overtaken one reports neither success nor failure.
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(Lumo::me()->id(), "3");
    EXPECT_EQ(replaced.join(' '), "1");
    logIn("4");
    LoginService::instance().logOut();
    settle(2000);
    // The log-out silences the pending log-in in the same way, and its late answer signs nobody
    // in.
    EXPECT_EQ(end(), "");
    EXPECT_FALSE(Lumo::me());
}

TEST_F(LoginServiceTest, theServerOfTheAppHelpsWhoHasForgottenThePassword) {
    server.on("/api/user/account/password/reset", "{}");
    follow(LoginService::instance().sendResetPasswordForEmail("ann@example.org"));
    EXPECT_EQ(end(), "") << "nobody knows the server yet";
    EXPECT_EQ(server.count("/api/user/account/password/reset"), 0);
    meetServerOfApp();
    follow(LoginService::instance().sendResetPasswordForEmail("ann@example.org"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/user/account/password/reset").fields["email"], "ann@example.org");
}

TEST_F(LoginServiceTest, whoTakesThePlaceOfASignedInPlayerFindsNothingOfTheirs) {
    signIn("1");
    DuoService::instance().processDuoData({{"contactId", "c2"}, {"userId", "2"}});
    // Due only after player 3 has signed in. If this answer were still taken, it would bring back
    // player 1 and the old token.
    server.on("/api/user/1/get", HttpServer::Answer(R"({"userId": "1", "authToken": "token of 1"})").late(1000));
    follow(AccountService::instance().getMe());
    signIn("3");
    // Contacts of player 1 are gone as soon as the other player is in, before the late answer is
    // due.
    EXPECT_TRUE(DuoService::instance().getCachedDuos().empty());
    settle(1000);
    EXPECT_EQ(end(), "REQUEST_PURGED");
    EXPECT_TRUE(shared->credentials.contains("token of 3"));
    start();
    EXPECT_EQ(Lumo::me()->id(), "3");
}

TEST_F(LoginServiceTest, aLogOutLeavesNothingForTheNextPlayer) {
    signIn("1");
    server.on("/api/contact/suggestion/list", R"({"suggested": {"5": {"username": "eve"}}})");
    follow(DuoService::instance().fetchSuggestedContacts());
    EXPECT_EQ(end(), "done");
    DuoService::instance().setSuggestedContactsCount(0);
    // No settle() may come between this and the log-out, or the request would end normally instead
    // of being purged.
    follow(DuoService::instance().fetchSuggestedContacts()); // still under way

    bool hasEnded = false;
    LoginService::instance().loggedOut.add([&] { hasEnded = true; });
    follow(LoginService::instance().logOut());
    // Player, suggestions and shared credentials are cleared within the call itself. The loggedOut
    // signal comes only once the work has been settled.
    EXPECT_FALSE(Lumo::me());
    EXPECT_FALSE(hasEnded);
    EXPECT_TRUE(DuoService::instance().suggestedContacts().empty());
    EXPECT_EQ(shared->credentials, "");
    EXPECT_EQ(end(), "REQUEST_PURGED, done");
    EXPECT_TRUE(hasEnded);
    // The log-out request still carries the old token, although the player was cleared before it
    // ended.
    EXPECT_EQ(server.last("/api/user/account/logout").fields["authToken"], "token of 1");

    signIn("2");
    EXPECT_TRUE(DuoService::instance().suggestedContacts().empty());
    follow(LoginService::instance().logOut());
    EXPECT_EQ(end(), "done");
    // The restart shows that the log-out also cleared what was stored on disk.
    start();
    EXPECT_FALSE(Lumo::me());
}

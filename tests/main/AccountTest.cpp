/*
 * Follows players from guest to known account through the welcome screen and the controllers for
 * session, account and friends, with the whole game run against a backend inside the test. beGuest
 * is the usual start. server.next sets the answer for just the next request to a path, so a test
 * can let one step fail and the same step succeed afterwards.
 */
#include "logic/controller/AccountController.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/UserFlagsController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/records/Friend.h"
#include "logic/texts/TranslationManager.h"
#include "main/Play.h"
#include "ui/screens/welcome/WelcomeDisplay.h"

#include <gtest/gtest.h>
#include <QJsonArray>
#include <QTemporaryDir>

namespace {

struct AccountTest : testing::Test {
    // The display exists just for this call. The question it leads to needs a moment to appear
    // before it can be answered.
    void beGuest() {
        WelcomeDisplay(std::make_shared<WelcomeScreenData>(), {}, {}).onPlayWithoutLogin();
        run.wait(1000);
        run.savePicture("WelcomeGuestAgrees");
        run.chooseText("Yes");
    }
    // Takes the key of a text, so the checks do not depend on its wording.
    bool says(const char *key) const { return run.says(TranslationManager::getText(key)); }
    // How often the form that waits for the answer is told that it has come.
    int validate(const QString &email) {
        // The callback refers to this local counter, so it has to come within the wait below. The
        // tests expect 1 for failures too, or the form would wait forever.
        int calls = 0;
        game.accountController->validateEmail(email, [&] { ++calls; });
        run.wait(1000);
        return calls;
    }

    const QTemporaryDir folder;
    // The order counts: run is built from server and folder, so both must exist before it and
    // outlive it.
    backend::Backend server;
    Play run{server, folder.path()};
    Game &game = Game::instance();
};

} // namespace

TEST_F(AccountTest, aGuestPlaysFirstAndTakesANameLater) {
    // Asks for the user anew each time, as taking a name changes the flags.
    const auto isGuest = [&] { return game.getUser()->flags.contains(UserFlagsController::NEW_TRIAL_ACCOUNT_FLAG); };
    beGuest();
    EXPECT_TRUE(isGuest());
    game.sessionController->onNewInstall(); // after the first quiz
    run.wait(1000);
    run.savePicture("WelcomeGuest");
    run.choose("emailButton");
    run.savePicture("WelcomeGuestSignUp");
    // An empty name brings the pop-up and leaves the form open, so the next try goes on in the
    // same field.
    run.empty("usernameTextField");
    run.choose("goButton");
    EXPECT_TRUE(says("USERNAME_INVALID_POPUP_TITLE")) << "a name is all that is needed";
    run.chooseText("OK");
    run.type("usernameTextField", "dora");
    run.choose("goButton");
    EXPECT_TRUE(game.screenManager->isPlayScreen());
    EXPECT_EQ(game.sessionController->getUsername(), "dora");
    EXPECT_FALSE(isGuest());
}

// Ann signs up and logs out, and somebody else plays as a guest. When Ann then logs in over the
// guest, the first init request fails with 503; once the notice is confirmed, the game must be on
// the play screen with Ann's id and not the guest's.
TEST_F(AccountTest, aGuestBecomesAKnownPlayerAlsoWhenTheServerWasAwayForAMoment) {
    run.signUp("ann@x.org");
    const QString ann = game.getUserId();
    game.logout();
    run.wait(70'000); // the mail has been read
    beGuest();
    ASSERT_NE(game.getUserId(), ann);
    game.sessionController->onNewInstall();
    run.wait(1000);

    // Set only now, because the next init request uses it up, and an earlier one would have been
    // the guest's.
    server.next("/platform/api/client/init", HttpServer::Answer("down", 503));
    LoginService::instance().logInWithEmail("ann@x.org", "secret").onSuccess([this] {
        game.sessionController->getLumoUserAndUserData();
    });
    run.wait(1000);
    run.chooseText("OK");
    EXPECT_TRUE(game.screenManager->isPlayScreen());
    EXPECT_EQ(game.getUserId(), ann);
}

// Four tries: no address at all, an address the server does not know, a server that is down, and a
// success. Each time the form is told once.
TEST_F(AccountTest, anAddressIsAddedAndGetsAMail) {
    beGuest();
    EXPECT_EQ(validate("dora"), 1);
    EXPECT_TRUE(says("INVALID_EMAIL_POPUP_TITLE"));
    server.next("/game/user/verify-email/", QJsonObject{{"error", "USER_NOT_FOUND"}});
    EXPECT_EQ(validate("dora@x.org"), 1);
    EXPECT_TRUE(says("EMAIL_DOESNT_EXIST_ERROR_POPUP_TITLE"));
    server.next("/game/user/verify-email/", HttpServer::Answer("closed", 503));
    EXPECT_EQ(validate("dora@x.org"), 1);
    EXPECT_TRUE(says("SERVER_ERROR_POPUP_BODY"));
    EXPECT_EQ(validate("dora@x.org"), 1);
    EXPECT_TRUE(says("EMAIL_SENT_POPUP_MSG"));
    // The valid address was tried three times, but the request to add it was made only twice.
    EXPECT_EQ(server.server.count("/platform/api/user/account/pairing/add"), 2) << "it was there already";
}

TEST_F(AccountTest, contactsAreThoseWhomThePlayerDoesNotPlayYet) {
    beGuest();
    server.next("/platform/api/contact/list",
                QJsonObject{{"users", QJsonArray{
                                          QJsonObject{{"userId", "9"}, {"firstName", "Zoe"}},
                                          QJsonObject{{"userId", "8"}, {"username", "ann"}},
                                      }}});
    game.friendsController->showLumoFriendsList();
    run.wait(1000);
    QStringList names;
    for (const auto &person : *game.friendsController->getLumoFriendsArrayAsFriendObject())
        names << person->firstName;
    // The second person has no first name, so the username takes its place. The order is that of
    // the answer.
    EXPECT_EQ(names, QStringList({"Zoe", "ann"}));
}

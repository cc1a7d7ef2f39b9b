/*
 * Plays through the account settings of the running game against a backend inside the test: mail
 * address, username, password and logging out. The tests tap and type by the names of nodes, read
 * the words on the stage, and compare them with the backend's record of the player or its count of
 * requests. Where the address has to be confirmed, openMail must come before openAccount.
 */
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/SettingsController.h"
#include "main/PlayedGame.h"

#include <gtest/gtest.h>

namespace {

struct AccountSettingsTest : testing::Test {
    static constexpr auto PASSWORD = "/platform/api/user/account/password/update";

    // Declared before game, which is built from it and has to be gone before it.
    backend::Backend server;
    PlayedGame game{server};

    // The backend's own record, not the game's copy, so a check sees what was really stored.
    // Somebody must be logged in, as the pointer is not checked.
    backend::Player &known() { return *server.state.player(Game::instance().getUserId()); }
    // The player has opened the mail by then, and the game has heard of it.
    void openMail() {
        game.wait(61'000);
        Game::instance().homeRefresh->getUserData(HomeRefresh::RETURN);
        game.wait(1000);
    }
    void openAccount() {
        Game::instance().settingsController->showSettingsScreen();
        game.choose("accountBtn");
    }
    int requests(const char *path) const { return server.server.count(path); }
};

} // namespace

TEST_F(AccountSettingsTest, anAccountWithoutAnAddressAsksForIt) {
    openAccount();
    EXPECT_TRUE(game.says("ann@x.org")) << "it waits for its confirmation";
    game.choose("sendButton");
    EXPECT_TRUE(game.says("Email on its way")) << "the known address needs no question";
    EXPECT_EQ(requests("/game/user/verify-email/"), 1);
}

TEST_F(AccountSettingsTest, aTypedAddressIsSentAfterAQuestion) {
    openAccount();
    game.type("emailTextFieldEditable", "Q ,");
    game.choose("sendButton");
    EXPECT_EQ(requests("/game/user/verify-email/"), 0);
    game.choose("yesButton");
    EXPECT_EQ(server.server.last("/game/user/verify-email/").fields["email"], "ann@x.orgq");
}

TEST_F(AccountSettingsTest, theUsernameCanBeChanged) {
    openMail();
    openAccount();
    EXPECT_TRUE(game.says("ann@x.org"));
    EXPECT_FALSE(game.find("saveBtn")->isShown());
    game.tap("usernameTextField");
    // The length is that of the stored name, which typing does not change, so there is one press
    // for each of its characters.
    for (int i = 0; i < known().username.size(); ++i)
        Play::press(Qt::Key_Backspace);
    game.type("usernameTextField", "ann_at_nine");
    game.choose("saveBtn");
    EXPECT_TRUE(game.says("Saved"));
    EXPECT_EQ(known().username, "ann_at_nine");
    game.choose("button");
    game.savePicture("AccountWithFixedName");
    // The name can be changed once. From then on typing has no effect, and no button to save
    // appears.
    game.type("usernameTextField", "2");
    EXPECT_EQ(game.textsIn(game.stage.root).count("ann_at_nine"), 2) << "on the ticket, and fixed";
    EXPECT_FALSE(game.find("saveBtn")->isShown());
    // Goes past the screen to the controller, which must refuse a second change by itself.
    Game::instance().settingsController->validateAndUpdateUsername("ann_at_ten");
    EXPECT_TRUE(game.says("Username fixed"));
}

// The change reaches the backend but its answer does not reach the game, and still the player must
// be told of success and not of a failure, for the username as for the password.
TEST_F(AccountSettingsTest, aChangeWhoseAnswersAreLostIsToldAsItIs) {
    openMail();
    openAccount();
    loseAnswers(server, "/platform/api/user/" + known().id + "/update");
    game.empty("usernameTextField");
    game.type("usernameTextField", "ann_at_nine");
    game.choose("saveBtn");
    EXPECT_TRUE(game.says("Saved"));
    game.choose("button");
    loseAnswers(server, PASSWORD);
    Game::instance().settingsController->updatePassword("xyz");
    game.wait(1000);
    EXPECT_TRUE(game.says("Password changed"));
}

TEST_F(AccountSettingsTest, aNameThatMayNotBeStaysAsItIs) {
    openMail();
    openAccount();
    game.type("usernameTextField", "!");
    game.choose("saveBtn");
    EXPECT_TRUE(game.says("Check the username"));
    // The typed mark would have been added to the given name; the backend still has that name
    // alone.
    EXPECT_EQ(known().username, known().givenUsername());
}

TEST_F(AccountSettingsTest, aNewPasswordIsTypedTwice) {
    openMail();
    openAccount();
    // Returns the count of all password requests so far, not just of this round: 0 and 0 for the
    // entries that are turned down, then 1.
    const auto enter = [&](const QString &first, const QString &second) {
        game.choose("changeBtn");
        game.type("password", first);
        game.type("passwordConfirmation", second);
        game.choose("okButton");
        return requests(PASSWORD);
    };
    EXPECT_EQ(enter("xyz", "xyy"), 0);
    EXPECT_TRUE(game.says("Not the same"));
    // The notice has to go first and then the form beneath it, because enter starts from the
    // account screen.
    game.choose("button");
    game.choose("backButton");
    // Two empty entries are the same, yet nothing is sent and the player is back on the account
    // screen.
    EXPECT_EQ(enter("", ""), 0);
    EXPECT_TRUE(game.says("Account Settings"));
    EXPECT_EQ(enter("xyz", "xyz"), 1);
    EXPECT_TRUE(game.says("Password changed"));
    EXPECT_FALSE(known().passwordHash.isEmpty());
    EXPECT_FALSE(server.server.last(PASSWORD).body.contains("xyz")) << "only its hash";
}

// The answer no keeps the user, and only yes leaves the game without one.
TEST_F(AccountSettingsTest, whoLogsOutIsAskedFirst) {
    openMail();
    openAccount();
    game.choose("logOutBtn");
    game.choose("noButton");
    EXPECT_TRUE(Game::instance().getUser());
    game.choose("logOutBtn");
    game.choose("yesButton");
    EXPECT_FALSE(Game::instance().getUser());
}

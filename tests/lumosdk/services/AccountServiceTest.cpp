#include "lumosdk/services/Player.h"

#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoEditableProfile.h"
#include "lumosdk/services/user/LumoProfile.h"

using AccountServiceTest = PlayerTest;

TEST_F(AccountServiceTest, namesAndAddressesAreCheckedAsTheyAreTyped) {
    signIn("1");
    const std::pair<QString, const char *> names[] = {
        {"", "noFeedback"},
        {"a", "usernameTooShort"},
        {"Ann", "usernameFirstCharacterError"},
        {"a-b", "usernameDefaultFormatError"},
        {QString(25, 'a'), "success"},
        {QString(26, 'a'), "usernameTooLong"},
        {"lumo_1", "success"},
        {"lumo_2", "usernameLumo_ReservedError"},
    };
    for (const auto &[name, code] : names)
        EXPECT_EQ(AccountService::instance().validateUsername(name), code) << name.toStdString();
    server.on("/api/user/email/check", R"({"error": "ALREADY_TAKEN"})");
    follow(AccountService::instance().validateEmail(""));
    follow(AccountService::instance().validateEmail("ann@"));
    follow(AccountService::instance().validateEmail("ann@example.org"));
    follow(AccountService::instance().validateEmail("ann@example.org", true));
    EXPECT_EQ(end(), "noFeedback, INVALID_EMAIL, done, ALREADY_TAKEN");
}

TEST_F(AccountServiceTest, onlyWhatHasChangedOfTheProfileIsSent) {
    signIn("1");
    server.on("/api/user/1/update", R"({"user": {"userId": "1", "username": "ann", "canEditUsername": false}})");
    LumoEditableProfile profile(*Lumo::me());
    EXPECT_TRUE(profile.setUserName("ann"));
    profile.setFirstName("");
    EXPECT_EQ(profile.updateMap(), json(R"({"username": "ann"})"));
    follow(AccountService::instance().updateMeProfile(profile));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(Lumo::me()->profile()->userName(), "ann");
    LumoEditableProfile again(*Lumo::me());
    EXPECT_FALSE(again.setUserName("bob"));
    EXPECT_TRUE(again.updateMap().isEmpty());
}

TEST_F(AccountServiceTest, pairingTellsWhatIsLeftToVerify) {
    signIn("1");
    const auto reminders = [] { return AccountService::instance().getCachedReminders(); };
    server.on("/api/user/account/pairing/add",
              R"({"pendingReminders": {"r": {"content": "a@b.org", "type": "email"}}})");
    follow(AccountService::instance().pairEmail("a@b.org"));
    EXPECT_EQ(end(), "done");
    ASSERT_EQ(reminders().size(), 1u);
    EXPECT_EQ(reminders()[0]->content(), "a@b.org");
    AccountService::instance().processMeData(json(R"({"userId": "1", "emails": ["a@b.org"]})"));
    EXPECT_TRUE(reminders().empty());

    facebook->token = "of Facebook";
    follow(AccountService::instance().pairFacebook());
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/user/account/pairing/add").fields["fbToken"], "of Facebook");
    EXPECT_EQ(Lumo::me()->profile()->facebookID(), "fb1");
}

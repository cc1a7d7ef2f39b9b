/*
 * Checks the account calls of AccountService against a local server whose answers each test sets.
 * A test signs in, passes each result to follow() and reads them with end(), which lists done or
 * the error code in order, for the calls since the last end(). Most tests then look at two sides:
 * the fields that the last request carried and the state that the answer left in Lumo::me().
 * Answers stay set for a path until the test replaces them, so their order among the calls
 * matters.
 */
#include "lumosdk/services/Player.h"

#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoEditableProfile.h"
#include "lumosdk/services/tracking/TrackingService.h"
#include "lumosdk/services/user/LumoProfile.h"

using AccountServiceTest = PlayerTest;

TEST_F(AccountServiceTest, namesAndAddressesAreCheckedAsTheyAreTyped) {
    signIn("1");
    // Each name breaks one rule. The limit lies at 25 letters, so 26 are too long. Player 1 is
    // signed in, and lumo_1 passes where lumo_2 is reserved.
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
    // The server calls each address taken, but is asked only when the second argument is true: the
    // third call passes on its form alone, the fourth does not.
    server.on("/api/user/email/check", R"({"error": "ALREADY_TAKEN"})");
    follow(AccountService::instance().validateEmail(""));
    follow(AccountService::instance().validateEmail("ann@"));
    follow(AccountService::instance().validateEmail("ann@example.org"));
    follow(AccountService::instance().validateEmail("ann@example.org", true));
    EXPECT_EQ(end(), "noFeedback, INVALID_EMAIL, done, ALREADY_TAKEN");
    follow(AccountService::instance().validatePhone("+49 (30) 12-34"));
    follow(AccountService::instance().validatePhone("12"));
    // A bad number fails with an empty code, hence the comma with nothing after it.
    EXPECT_EQ(end(), "done, ");
}

TEST_F(AccountServiceTest, aNameIsAskedForOnlyWhenItCouldBeTheUsers) {
    signIn("1");
    AccountService::instance().processMeData({{"userId", "1"}, {"username", "ann"}});
    server.on("/api/user/username/check", R"({"error": "ALREADY_TAKEN"})");
    // Neither name needs the server: Ann fails by its form, and ann is the name that the user
    // already has. The count of 0 proves that no request was made.
    for (const QString name : {"Ann", "ann"})
        follow(AccountService::instance().validateUsernameAndCheckAvailability(name));
    EXPECT_EQ(end(), "usernameFirstCharacterError, done");
    EXPECT_EQ(server.count("/api/user/username/check"), 0);
    follow(AccountService::instance().validateUsernameAndCheckAvailability("bob"));
    EXPECT_EQ(end(), "ALREADY_TAKEN");
}

TEST_F(AccountServiceTest, onlyWhatHasChangedOfTheProfileIsSent) {
    signIn("1");
    server.on("/api/user/1/update", R"({"user": {"userId": "1", "username": "ann", "canEditUsername": false}})");
    LumoEditableProfile profile(*Lumo::me());
    EXPECT_TRUE(profile.setUserName("ann"));
    // The first name was empty before, so this is no change and does not appear in the map.
    profile.setFirstName("");
    profile.setBio("likes films");
    EXPECT_EQ(profile.bio(), "likes films");
    // The bio is sent under the key description.
    EXPECT_EQ(profile.updateMap(), json(R"({"username": "ann", "description": "likes films"})"));
    follow(AccountService::instance().updateMeProfile(profile));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(Lumo::me()->profile()->userName(), "ann");
    // Made after the answer, which said that the name cannot be edited any more: the setter
    // refuses and leaves the map empty.
    LumoEditableProfile again(*Lumo::me());
    EXPECT_FALSE(again.setUserName("bob"));
    EXPECT_TRUE(again.updateMap().isEmpty());
    again.setFirstName("Ann");
    // Drops the edits and goes back to the values of the user, not to those last typed.
    again.reset();
    EXPECT_TRUE(again.updateMap().isEmpty());
    EXPECT_EQ(again.firstName(), "");
}

TEST_F(AccountServiceTest, pairingTellsWhatIsLeftToVerify) {
    signIn("1");
    const auto reminders = [] { return AccountService::instance().getCachedReminders(); };
    // The answer leaves the address pending, so pairing succeeds and yet creates a reminder.
    server.on("/api/user/account/pairing/add",
              R"({"pendingReminders": {"r": {"content": "a@b.org", "type": "email"}}})");
    follow(AccountService::instance().pairEmail("a@b.org"));
    EXPECT_EQ(end(), "done");
    ASSERT_EQ(reminders().size(), 1u);
    EXPECT_EQ(reminders()[0]->content(), "a@b.org");
    // Once the user's own data lists the address, it counts as verified and its reminder goes.
    AccountService::instance().processMeData(json(R"({"userId": "1", "emails": ["a@b.org"]})"));
    EXPECT_TRUE(reminders().empty());

    facebook->token = "of Facebook";
    follow(AccountService::instance().pairFacebook());
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/user/account/pairing/add").fields["fbToken"], "of Facebook");
    EXPECT_EQ(Lumo::me()->profile()->facebookID(), "fb1");

    server.on("/api/user/account/pairing/delete", "{}");
    // Both calls start before an answer has come, so they share one request. After it the id is
    // gone, and a third call fails without anything to unpair.
    follow(AccountService::instance().unpairFacebook());
    follow(AccountService::instance().unpairFacebook());
    EXPECT_EQ(end(), "done, done"); // one request, as it is the same
    EXPECT_EQ(server.last("/api/user/account/pairing/delete").fields["facebookId"], "fb1");
    follow(AccountService::instance().unpairFacebook());
    EXPECT_EQ(end(), "NOT_CONNECTED_TO_FACEBOOK");
}

TEST_F(AccountServiceTest, addressesAreReplacedAndSortedForGood) {
    signIn("1");
    auto &service = AccountService::instance();
    // The order matters: the first address is the main one, and the server keeps listing a before
    // b below.
    service.processMeData(json(R"({"userId": "1", "emails": ["old@x.org", "a@x.org", "b@x.org"]})"));
    int told = 0;
    service.validatedEmail.add([&] { ++told; });
    server.on("/api/client/init", "{}");
    Lumo::clientInit({});
    server.on("/api/user/account/pairing/add", "{}");
    server.on("/api/user/account/pairing/delete", R"({"user": {"userId": "1", "emails": ["a@x.org", "b@x.org"]}})");
    server.on("/api/user/account/update", R"({"success": true})");
    // With a second address the call replaces: it adds the new one and then deletes the old one,
    // each with a request of its own.
    follow(service.pairEmail("new@x.org", "old@x.org"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/user/account/pairing/delete").fields["email"], "old@x.org");
    EXPECT_EQ(told, 1);
    follow(service.selectMainEmail("b@x.org"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/user/account/update").fields["primaryEmail"], "b@x.org");
    // In a new run b still leads, although the last list from the server had a first. So the
    // choice is kept on the device and not just in the open account.
    start();
    EXPECT_EQ(Lumo::me()->account()->emails().join(' '), "b@x.org a@x.org");
}

TEST_F(AccountServiceTest, aNumberCountsOnceItsCodeIsThere) {
    signIn("1");
    auto &service = AccountService::instance();
    // The number is pending after this answer; the verified entry of the next one moves it into
    // the account.
    server.on("/api/user/account/pairing/add",
              R"({"pendingReminders": {"r": {"content": "+1 23", "type": "phoneNumber"}}})");
    server.on("/api/user/account/pairing/confirm", R"({"verified": {"content": "+1 23", "type": "phoneNumber"}})");
    server.on("/api/user/account/pairing/delete", R"({"user": {"userId": "1", "phoneNumbers": []}})");
    const auto numbers = [] { return Lumo::me()->account()->phoneNumbers().join(' '); };
    follow(service.pairPhone("+1 23", true));
    EXPECT_EQ(end(), "done");
    // The flag travels as a form field, so it arrives as the text true.
    EXPECT_EQ(server.last("/api/user/account/pairing/add").fields["reclaim"], "true");
    EXPECT_EQ(service.getCachedRemindersOfType(LumoReminder::TYPE_PHONE).size(), 1u);
    EXPECT_EQ(service.getCachedRemindersOfType(LumoReminder::TYPE_EMAIL).size(), 0u);
    // An empty type stands for reminders of each type.
    EXPECT_EQ(service.getCachedRemindersOfType({}).size(), 1u);
    follow(service.confirmPairingPhone("+1 23", "1234"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/user/account/pairing/confirm").fields["code"], "1234");
    EXPECT_EQ(numbers(), "+1 23");
    EXPECT_TRUE(service.getCachedReminders().empty());
    // The answer lists no numbers, and that list replaces the one in the account.
    follow(service.unpairPhone("+1 23"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(numbers(), "");
}

TEST_F(AccountServiceTest, settingsCountOnceThePlatformHasThem) {
    signIn("1");
    auto &service = AccountService::instance();
    const LumoAccount &account = *Lumo::me()->account();
    server.on("/api/user/account/update", R"({"error": "SERVER_ERROR"})");
    follow(service.updatePushNotificationSettings(true));
    EXPECT_EQ(end(), "SERVER_ERROR");
    // A refused change must leave the setting as it was, so the account may not be touched before
    // the answer.
    EXPECT_FALSE(account.hasPushEnabled());
    server.on("/api/user/account/update", "{}");
    follow(service.updatePushNotificationSettings(true));
    // The answer is empty, so the values come from the call itself. The flags alternate, so two
    // neighbours exchanged would break one of the checks below.
    follow(service.updatePrivacySettings(true, false, true, false, true));
    EXPECT_EQ(end(), "done, done");
    EXPECT_TRUE(account.hasPushEnabled());
    EXPECT_TRUE(account.showLocation() && account.showGender() && account.appearInSearch());
    EXPECT_FALSE(account.showBirthdate() || account.showLastName());
}

TEST_F(AccountServiceTest, aPasswordIsCheckedAgainstTheMainAddress) {
    signIn("1");
    auto &service = AccountService::instance();
    // Without an address there is nothing to check the password against, so this fails whatever
    // the password is.
    follow(service.checkPassword("secret"));
    EXPECT_EQ(end(), "REQUIRE_VERIFIED_EMAIL");
    service.processMeData(json(R"({"userId": "1", "emails": ["a@x.org", "b@x.org"]})"));
    follow(service.checkPassword("secret"));
    EXPECT_EQ(end(), "done");
    // The first address in the list is the main one.
    EXPECT_EQ(server.last("/api/user/account/authenticate").fields["email"], "a@x.org");
    server.on("/api/user/account/authenticate", R"({"error": "TOO_FREQUENT_ATTEMPTS"})");
    follow(service.checkPassword("secret"));
    // Too many attempts are told to the caller as a wrong password.
    EXPECT_EQ(end(), "INVALID_PASSWORD");
}

TEST_F(AccountServiceTest, aLinkToVerifyAnAddressTellsWhatItHasDone) {
    // Two flags decide the status. Verified with a password still to be set means no password,
    // verified alone means confirmed, and without isVerified the address had been confirmed
    // earlier.
    const std::pair<const char *, QString> cases[] = {
        {R"({"isVerified": true, "canUpdatePassword": true})", EmailVerificationToken::STATUS_NO_PASSWORD},
        {R"({"isVerified": true})", EmailVerificationToken::STATUS_CONFIRMED},
        {R"({"canUpdatePassword": true})", EmailVerificationToken::STATUS_ALREADY_CONFIRMED},
    };
    for (const auto &[answer, status] : cases) {
        server.on("/api/user/email/open", answer);
        EmailVerificationToken link{.token = "t", .email = "a@x.org"};
        // The result replaces link, so the last check shows that token and address are handed on
        // along with the status.
        AccountService::instance().getEmailValidationStatus(link).onSuccess(
            [&](const EmailVerificationToken &opened) { link = opened; });
        settle();
        EXPECT_EQ(link.status, status);
        EXPECT_EQ(link.token + link.email, "ta@x.org");
    }
}

TEST_F(AccountServiceTest, dataThatFoundNoConnectionIsSentBeforeTheNext) {
    signIn("1");
    meetServerOfApp();
    auto &service = AccountService::instance();
    // An update goes by the first path when tracking events are waiting, as both then fit into one
    // request, and by the second when there are none.
    constexpr auto BOTH = "/api/batching/saveAndTrack/batch", SAVE = "/api/models/set";
    const auto sent = [this](const char *path, const char *field) {
        // As a QJsonValue the result can be indexed step by step, and a missing key gives
        // undefined instead of a crash.
        return QJsonValue(json(server.last(path).fields[field]));
    };

    // The answer brings meta, which the app did not send. It becomes part of the user's data and
    // shows up in a later update.
    const HttpServer::Answer saved =
        R"({"/models/set": {"update": {"user": {"1": {"data": {"meta": 7, "coins": 3}}}}}})";
    server.on(BOTH, saved);
    TrackingService::instance().trackEvent("won");
    follow(service.updateMe({{"coins", 3}}));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(sent(BOTH, "batch")["/models/set"]["update"]["user"]["1"]["data"], json(R"({"coins": 3})"));
    EXPECT_EQ(sent(BOTH, "batch")["/tracking/event/batch"]["eventData"].toArray().last()["eventName"], "won");
    EXPECT_EQ(Lumo::me()->getData("coins"), 3);

    // No event is waiting now, so the update goes alone. It fails, but is kept for the next
    // attempt.
    server.on(SAVE, HttpServer::Answer("", 503));
    follow(service.updateMe({{"coins", 4}}));
    EXPECT_EQ(end(), "ioError");
    server.on(SAVE, R"({"update": {"user": {"1": {"data": {"coins": 4}}}}})");
    const int before = server.count(SAVE);
    follow(service.updateMe({{"coins", 5}}));
    EXPECT_EQ(end(), "done");
    // The kept update with 4 goes first and the new one with 5 after it. In the other order the
    // older value would win on the server.
    EXPECT_EQ(server.count(SAVE) - before, 2);
    // This update holds the whole data, with the meta of 7 that the first answer brought.
    EXPECT_EQ(sent(SAVE, "update")["user"]["1"]["data"], json(R"({"coins": 5, "meta": 7})"));

    server.on(SAVE, HttpServer::Answer("", 503));
    follow(service.updateMe({{"coins", 6}}));
    EXPECT_EQ(end(), "ioError");
    // The failed update with 6 still waits when player 1 leaves. It must not go out in the name of
    // player 2, so the batch names user 2 alone.
    LoginService::instance().logOut();
    signIn("2");
    meetServerOfApp();
    server.on(SAVE, "{}");
    server.on(BOTH, "{}");
    follow(service.updateMe({{"coins", 1}}));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(sent(BOTH, "batch")["/models/set"]["update"]["user"].toObject().keys().join(' '), "2");
}

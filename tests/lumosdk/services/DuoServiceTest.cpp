/*
 * Runs the contact service against a test server and checks both the cached records and the
 * requests sent. A test registers the server's answer, follows a call, and end() lets the work
 * finish and returns the outcomes since the last look. Payloads enter the cache through
 * processDuoData or a fetch and are read back as ids.
 */
#include "lumosdk/services/Player.h"

#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/user/UserService.h"

namespace {

struct DuoServiceTest : PlayerTest {
    DuoService *service = nullptr;

    DuoServiceTest() {
        signIn("1");
        service = &DuoService::instance();
    }
    // Keeps the order of the records, so the tests check order too. The displayed and blocked
    // lists print user ids such as 2, getCachedDuos contact ids such as c2.
    static QString idsOf(const auto &records) {
        QStringList ids;
        for (const LumoModel *record : records)
            ids << record->id();
        return ids.join(' ');
    }
};

} // namespace

TEST_F(DuoServiceTest, aContactIsBlockedOnceThePlatformHasDoneSo) {
    LumoDuo &duo = *service->processDuoData({{"contactId", "c2"}, {"userId", "2"}});
    server.on("/api/contact/id/c2/block", R"({"error": "NO"})");
    follow(service->blockDuo(duo));
    EXPECT_EQ(end(), "NO");
    EXPECT_EQ(idsOf(service->getCachedDisplayedContactList()), "2");

    server.on("/api/contact/id/c2/block", "{}");
    follow(service->blockDuo(duo));
    EXPECT_EQ(end(), "done");
    // Ends as done without a request: the count stays at 2, one refused and one accepted.
    follow(service->blockDuo(duo));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.count("/api/contact/id/c2/block"), 2) << "it is blocked already";
    EXPECT_EQ(idsOf(service->getBlockedContactList()), "2");
    EXPECT_EQ(idsOf(service->getCachedDisplayedContactList()), "");

    server.on("/api/contact/id/c2/unblock", "{}");
    follow(service->unblockDuo(duo));
    EXPECT_EQ(end(), "done");
    EXPECT_FALSE(duo.isBlocking());
}

TEST_F(DuoServiceTest, contactsComeAsAListOrByTheirIds) {
    server.on("/api/contact/list", R"({"users": {"2": {"username": "bob"}}, "contacts": {"c2": {"userId": "2"}}})");
    follow(service->getDuos(true));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/contact/list").fields["includeChats"], "true");
    EXPECT_FALSE(server.last("/api/contact/list").fields.contains("includeLastConnection"));

    server.on("/api/contact/get", R"({"contact": {"c3": {"userId": "3", "viaUserIdentifier": "email_x@y.org"}}})");
    follow(service->getDuosFromIds(true, {"c3"}));
    // An empty id list fails at once with an empty code, while the calls around it wait for the
    // server. Its outcome therefore comes first and gives the leading comma in ", done, done".
    follow(service->getDuosFromIds(true, {}));
    follow(service->createDuoFromId("email_x@y.org"));
    EXPECT_EQ(end(), ", done, done");
    EXPECT_EQ(server.last("/api/contact/get").fields["identifier"], "email_x@y.org");
    // c3 has come in two answers but makes one record.
    EXPECT_EQ(idsOf(service->getCachedDuos()), "c2 c3");
}

TEST_F(DuoServiceTest, theNumberOfSuggestionsIsThatOfTheListOnceItIsThere) {
    service->setSuggestedContactsCount(7);
    server.on("/api/contact/suggestion/list", "{}");
    follow(service->fetchSuggestedContacts());
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(service->suggestedContactsCount(), 0);
}

TEST_F(DuoServiceTest, aUserWhomOnlyTheAppKnowsCanBecomeAContact) {
    meetServerOfApp();
    server.on("/api/models/get", R"({"update": {"user": {"2": {"data": {"points": 5}}}}})");
    follow(CustomModels::getCustomModels<LumoUser>({"2"}, CustomModels::USER));
    EXPECT_EQ(end(), "done");
    // User 2 exists already through its custom data. The contact payload has to complete that
    // record, not replace it, or the 5 points would be lost.
    const LumoDuo *duo = service->processDuoData({{"contactId", "c2"}, {"userId", "2"}});
    EXPECT_EQ(duo->user()->getData("points"), 5);
    EXPECT_TRUE(duo->user()->profile());
}

TEST_F(DuoServiceTest, aSuggestedContactCanBeIgnored) {
    QStringList told;
    service->updatedSuggestedContacts.add([&](const DuoService::Users &users) { told << idsOf(users); });
    server.on("/api/contact/suggestion/list", R"({"suggested": {"2": {}, "3": {}, "4": {}}})");
    follow(service->fetchSuggestedContacts());
    EXPECT_EQ(end(), "done");
    const LumoUser &second = *UserService::instance().getCachedUserById("2");
    // Removal is local (3 - 1 = 2) and is told to listeners. Ignoring the same user afterwards
    // fails and tells nothing, while ignoring user 3 takes over the list in the answer, 4 5.
    service->removeSuggestedContact(second);
    EXPECT_EQ(service->suggestedContactsCount(), 2);
    follow(service->ignoreSuggestedContact(second));
    server.on("/api/contact/suggestion/3/delete", R"({"suggested": {"4": {}, "5": {}}})");
    follow(service->ignoreSuggestedContact(*UserService::instance().getCachedUserById("3")));
    EXPECT_EQ(end(), "NOT_A_SUGGESTED_CONTACT, done");
    EXPECT_EQ(told.join('|'), "2 3 4|3 4|4 5");
}

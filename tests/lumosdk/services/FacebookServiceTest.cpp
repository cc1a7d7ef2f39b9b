/*
 * Checks how profiles are cached and how outgoing requests are marked with the player, using a
 * Facebook bridge that answers at once and keeps what it was given. Calls go from the service to
 * that bridge, and the tests read its counter and last payload.
 */
#include "lumosdk/services/Player.h"

#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/chat/LumoEventMessage.h"
#include "lumosdk/services/facebook/FacebookService.h"

namespace {

// Both sending methods overwrite the same field, so a test has to look at it before the next send.
struct Network final : IFacebook {
    int asked = 0;
    QJsonObject profile, sent;

    Future<QJsonObject> getUserInfo(const QString &, const QStringList &) override {
        ++asked;
        return Future<QJsonObject>::completed(profile);
    }
    Future<QJsonObject> inviteFriends(const QString &, const QStringList &, const QJsonObject &data) override {
        sent = data;
        return Future<QJsonObject>::completed({{"params", "request=1"}});
    }
    void postOGAction(const QString &action, const QJsonObject &parameters) override {
        sent = parameters;
        sent["action"] = action;
    }
};

struct FacebookServiceTest : PlayerTest {
    std::shared_ptr<Network> network = std::make_shared<Network>();
    FacebookService *service = nullptr;

    FacebookServiceTest() {
        signIn("1");
        // Replaces the bridge that the base fixture installed. Calling start() again would put the
        // base one back.
        Lumo::bridges().facebook = network;
        service = &FacebookService::instance();
        network->profile = {{"id", "f7"}, {"first_name", "Ann"}, {"last_name", "Lee"}, {"installed", true}};
    }
};

} // namespace

TEST_F(FacebookServiceTest, aProfileIsAskedForAgainOnceItIsOld) {
    follow(service->getFacebookProfile("f7"));
    EXPECT_EQ(end(), "done");
    const LumoFacebookProfile *profile = service->getCachedFacebookProfile("f7");
    ASSERT_TRUE(profile);
    EXPECT_EQ(profile->displayName(), "Ann Lee");
    EXPECT_EQ(profile->pictureURL(), "http://graph/f7/picture/");
    EXPECT_TRUE(profile->installed());

    // The constant is in seconds, settle() takes milliseconds. At exactly the limit the cached
    // profile still serves (asked stays 1); one millisecond later it is fetched again (2). Reading
    // from the cache does not renew its age.
    const double day = FacebookService::FACEBOOK_PROFILE_EXPIRATION_TIME * 1000;
    for (const auto &[pause, asked] : {std::pair(day, 1), {1., 2}}) {
        settle(pause);
        service->getFacebookProfile("f7");
        EXPECT_EQ(network->asked, asked);
    }
    // An error in the answer still ends as done, but nothing is cached for f8, so f7 remains
    // alone.
    network->profile = {{"error", "unknown"}};
    follow(service->getFacebookProfile("f8"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(service->getCachedFacebookProfiles().size(), 1u);
}

TEST_F(FacebookServiceTest, whatAPlayerSendsNamesThePlayer) {
    AppService::instance().processAppData({{"appId", "Trivella"}, {"host", "trivella.example"}});
    follow(
        service->sendRequest("Play!", {"f7"}, {{"link", "http://trivella.example/a#b"}, {"other", "http://x"}}, "r"));
    EXPECT_EQ(end(), "done");
    // The ref gets the player's id as a suffix, while source_ref in the link keeps the bare r. The
    // link's parameters go before the fragment, so #b stays last.
    EXPECT_EQ(network->sent["ref"], "r__userId1");
    EXPECT_EQ(network->sent["link"], "http://trivella.example/a?&source_userId=1&source_appId=Trivella&source_ref=r#b");
    EXPECT_EQ(network->sent["other"], "http://x");
    service->shareAction("guess", {{"movie", "m"}});
    EXPECT_EQ(network->sent["action"], "guess");
    EXPECT_EQ(network->sent["ref"], "__userId1");

    LoginService::instance().logOut();
    follow(service->sendRequest("Play!"));
    EXPECT_EQ(end(), "");
}

TEST_F(FacebookServiceTest, anEventOfAConversationNamesWhomItIsAbout) {
    LumoEventMessage event("id");
    event.takeContent(R"({"type": "JOIN_GROUP", "pendingIdentifiers": ["facebookId_f7", "email_x@y.org"]})");
    int told = 0;
    event.updated.add([&] { ++told; });
    // The first call knows no name for f7 and leaves it out, but asks for the profile. The bridge
    // answers at once, so the update is told before the next line and the second call has the
    // name.
    EXPECT_EQ(event.usersNames().join(','), "x@y.org");
    EXPECT_EQ(told, 1);
    EXPECT_EQ(event.usersNames().join(','), "Ann Lee,x@y.org");
}

/*
 * Feeds links into the signal for invocations of the application and checks which one the manager
 * keeps for its caller and which one it requests from the web site.
 */
#include "logic/managers/RefererMobileManager.h"

#include "logic/Settings.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/device/DeviceFacts.h"
#include "support/HttpServer.h"

#include <gtest/gtest.h>

TEST(RefererMobileManagerTest, theLastLinkIsHandedOutOnce) {
    const World world(Clock::Mode::ByHand, {});
    RefererMobileManager referer;
    EXPECT_FALSE(referer.hasRefererLink());
    for (const auto &[opened, link] :
         {std::pair("trivella://invite/ann", "trivella://invite/ann"),
          std::pair("trivella://open?target_url=https://a.org/?target_url=b", "https://a.org/?target_url=b")}) {
        // Of these three links the middle one has to remain: it replaces the unread former one,
        // and the link with a code in its fragment does not replace it.
        ApplicationEvents::instance().invoked.dispatch("trivella://former");
        ApplicationEvents::instance().invoked.dispatch(opened);
        ApplicationEvents::instance().invoked.dispatch("trivella://back#code=secret");
        EXPECT_TRUE(referer.hasRefererLink());
        // Reading takes the link away, so a second call gets nothing. Everything after the first
        // target_url= belongs to the link, even another target_url=.
        EXPECT_EQ(referer.getRefererLink(), link);
        EXPECT_EQ(referer.getRefererLink(), QString());
    }
}

TEST(RefererMobileManagerTest, theWebSiteHearsOfLinksBeneathIt) {
    World world(Clock::Mode::ByHand, {});
    HttpServer site;
    DeviceFacts::instance().manufacturer = "Android Linux";
    Settings::instance().set("SHARE_ROOT_URL", site.url("/").toString());
    RefererMobileManager referer;
    // Only the first link begins with the share root, so the site gets a single request.
    for (const QString &link : {site.url("/from/ann?x=1").toString(), QString("trivella://from/ann")})
        ApplicationEvents::instance().invoked.dispatch(link);
    world.clock.advance(100);
    ASSERT_EQ(site.requests.size(), 1);
    EXPECT_EQ(site.requests[0].path, "/from/ann");
    EXPECT_EQ(site.requests[0].fields["x"], "1");
}

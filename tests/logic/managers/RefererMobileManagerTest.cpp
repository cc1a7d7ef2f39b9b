#include "logic/managers/RefererMobileManager.h"

#include "platform/device/ApplicationEvents.h"

#include <gtest/gtest.h>

TEST(RefererMobileManagerTest, theLastLinkIsHandedOutOnce) {
    const World world(Clock::Mode::ByHand, {});
    RefererMobileManager referer;
    EXPECT_FALSE(referer.hasRefererLink());
    for (const auto &[opened, link] :
         {std::pair("trivella://invite/ann", "trivella://invite/ann"),
          std::pair("trivella://open?target_url=https://a.org/?target_url=b", "https://a.org/?target_url=b")}) {
        ApplicationEvents::instance().invoked.dispatch("trivella://former");
        ApplicationEvents::instance().invoked.dispatch(opened);
        ApplicationEvents::instance().invoked.dispatch("trivella://back#code=secret");
        EXPECT_TRUE(referer.hasRefererLink());
        EXPECT_EQ(referer.getRefererLink(), link);
        EXPECT_EQ(referer.getRefererLink(), QString());
    }
}

/*
 * Checks two helpers against tables of input and expected result: one takes the parameters of an
 * address apart, the other decides by system version and device model whether typing may be forced
 * into lower case.
 */
#include "platform/device/DeviceFacts.h"
#include "platform/World.h"
#include "support/json.h"
#include "util/TextUtil.h"
#include "util/UrlUtils.h"

#include <gtest/gtest.h>

TEST(UrlUtils, readsWhomAnInvitationWentTo) {
    // Of equal keys the last counts, and its value ends at a second equals sign. Plus signs and
    // unfinished escapes stay as they are, gaps in a list become null, and huge indexes are
    // dropped.
    const std::pair<const char *, const char *> texts[]{
        {"request=12&to%5B0%5D=5&to[1]=7", R"({"request": "12", "to": ["5", "7"]})"},
        {"a=1&a=2=3&b=x+%u20AC%2", R"({"a": "2", "b": "x+\u20ac%2"})"},
        {"to[1]=7&to[2000000000]=1&to[99999999999]=1", R"({"to": [null, "7"]})"},
        {"", "{}"},
    };
    for (const auto &[text, object] : texts)
        EXPECT_EQ(UrlUtils::paramStringToObject(text), json(object).all()) << text;
}

TEST(TextUtil, typingIsCorrectedWhereKeyboardsPutInCapitals) {
    const World world(Clock::Mode::ByHand, {});
    DeviceFacts &device = DeviceFacts::instance();
    for (const auto &[version, isCorrected] :
         {std::pair("", true), {"13", true}, {"10.3", true}, {"13.0.1", false}, {"8.1", false}, {"19", false}}) {
        device.osVersion = version;
        EXPECT_EQ(TextUtil::canForceLowerCase(), isCorrected) << version;
    }
    // Back to a version that was corrected above, so the model alone decides.
    device.osVersion.clear();
    device.model = "Amazon Kindle Fire";
    EXPECT_FALSE(TextUtil::canForceLowerCase());
}

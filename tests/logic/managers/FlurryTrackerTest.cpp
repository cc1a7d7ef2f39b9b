/*
 * Checks which calls the tracker passes on to the phone's native extension and which it holds
 * back. The extension notes each call as text, and taken() hands over the notes and empties them,
 * so an expectation covers the calls since the one before.
 */
#include "logic/managers/FlurryTracker.h"

#include "logic/Settings.h"
#include "platform/device/DeviceFacts.h"
#include "support/PhoneExtension.h"

#include <gtest/gtest.h>

namespace {

struct FlurryTrackerTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    PhoneExtension &phone = *world.add<NativeExtensions, PhoneExtensions>().extension;
    FlurryTracker tracker;
};

} // namespace

TEST_F(FlurryTrackerTest, eachStayInTheGameIsOneSession) {
    DeviceFacts::instance().manufacturer = "Android";
    DeviceFacts::instance().model = "Amazon KFTT";
    // Both editions get the same key, so the expected calls do not depend on the edition.
    for (const char *edition : {"FLURRY_AMAZON_API_KEY", "FLURRY_PREMIUM_AMAZON_API_KEY"})
        Settings::instance().set(edition, "KEY");
    tracker.stopSession();
    tracker.startSession();
    EXPECT_EQ(phone.taken(), QStringList()) << "before the start";
    tracker.init();
    // Together with init() this gives a single start. Likewise the second stopSession() is
    // dropped, because no session is running any more.
    tracker.startSession();
    tracker.stopSession();
    tracker.stopSession();
    tracker.startSession();
    EXPECT_EQ(phone.taken(), QStringList({"startSession[\"KEY\"]", "stopSession[]", "startSession[\"KEY\"]"}));
}

TEST_F(FlurryTrackerTest, onlyWhatTheServiceTakesIsSent) {
    // An event name may have 254 characters; with one more the whole event is held back.
    const QString longest(254, 'x'), tooLong(255, 'x');
    tracker.logEvent(tooLong);
    tracker.logEvent("");
    tracker.startTimedEvent(tooLong);
    tracker.setUserInfo(0, "female");
    tracker.logError("", "nothing");
    EXPECT_EQ(phone.taken(), QStringList());

    tracker.logEvent(longest);
    tracker.logEvent("Score", {{"a", 5}, {"b", true}, {"c", tooLong}, {"d", ""}});
    tracker.setUserInfo(30, "female");
    tracker.setUserInfo(30, "");
    tracker.logError(tooLong + "cut", "");
    // A parameter that is empty or too long is dropped while its event still goes out. The name of
    // an error is cut to 255 characters instead of being refused, and an empty gender is sent as
    // "m".
    EXPECT_EQ(phone.taken(),
              QStringList({"logEvent[\"" + longest + "\",[],[]]", R"(logEvent["Score",["a","b"],["5","true"]])",
                           R"(setUserInfo[30,"f"])", R"(setUserInfo[30,"m"])", "logError[\"" + tooLong + "\",\"\"]"}));

    QJsonObject twelve;
    // Eleven values are left once the empty "a" is dropped, and ten of them are sent, "b" to "k".
    // If "a" counted towards the ten, "k" would be missing.
    for (char key = 'a'; key <= 'l'; ++key)
        twelve[QString(key)] = key == 'a' ? "" : "1";
    tracker.logEvent("Many", twelve);
    EXPECT_TRUE(phone.taken().value(0).startsWith(R"(logEvent["Many",["b","c","d","e","f","g","h","i","j","k"],)"));
}

TEST_F(FlurryTrackerTest, onlyIPhonesHaveReportsOfCrashes) {
    tracker.setAppVersion("2.1");
    tracker.setSendEventsOnPause(false);
    // Leaves no note, as the device is not iOS yet. The single expected call comes from the
    // repetition below.
    tracker.setCrashReportingEnabled(true);
    DeviceFacts::instance().manufacturer = "iOS";
    tracker.setCrashReportingEnabled(true);
    EXPECT_EQ(phone.taken(), QStringList({R"(setAppVersion["2.1"])", "setSendEventsOnPause[false]",
                                          "setCrashReportingEnabled[true]"}));
}

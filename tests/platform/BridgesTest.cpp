/*
 * Checks how the bridges behave without their native service, with a replacement for it, on a
 * desktop and on a phone that is played by PhoneExtension. Each test creates a World before it
 * asks for an instance, and what is added to that World decides which implementation answers.
 * Calls to the phone are read back as text from taken(), and messages from the phone are sent in
 * through its status signal.
 */
#include "platform/bridges/DeviceIdBridge.h"
#include "platform/bridges/FacebookBridge.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/bridges/PushNotification.h"
#include "platform/device/AddressGate.h"
#include "support/LogLines.h"
#include "support/PhoneExtension.h"

#include <gtest/gtest.h>
#include <QDir>
#include <QTemporaryDir>

TEST(Bridges, aServiceThatIsNotThereAnswersOnceAndLater) {
    World world(Clock::Mode::ByHand, {});
    QStringList answers;
    FacebookBridge::instance().openSessionWithReadPermissions(
        {"email"}, [&](bool success, bool cancelled, QString error) {
            // Counts as refused only if neither flag is set and there is an error text.
            answers << (success || cancelled || error.isEmpty() ? "wrong" : "refused");
        });
    FacebookBridge::instance().dialog(
        "feed", {}, [&](const QJsonObject &answer) { answers << (answer.isEmpty() ? "nothing" : "wrong"); });
    DeviceIdBridge::instance().getID("salt", [&](const QString &id) { answers << id; });
    // No callback may run inside the call that it was given to. The answers come only when the
    // clock is moved, in the order of the requests.
    EXPECT_TRUE(answers.isEmpty());
    world.clock.advance(10'000);
    EXPECT_EQ(answers.join(' '), "refused nothing simulator");
}

TEST(Bridges, aRealServiceTakesThePlaceOfTheMissingOne) {
    class LoggedIn final : public FacebookBridge {
        bool isSessionOpen() const override { return true; }
    };
    World world(Clock::Mode::ByHand, {});
    // The first type is the one that instance() is asked for, the second the one that is made for
    // it.
    world.add<FacebookBridge, LoggedIn>();
    EXPECT_TRUE(FacebookBridge::instance().isSessionOpen());
}

TEST(Bridges, aDesktopOpensWhatItHasAProgramFor) {
    World world(Clock::Mode::ByHand, {});
    const QTemporaryDir data;
    QDir(data.path()).mkdir("applications");
    QFile programs(data.filePath("applications/mimeinfo.cache"));
    ASSERT_TRUE(programs.open(QIODevice::WriteOnly));
    // On a freedesktop system this cache tells which program handles a scheme. It names a handler
    // for file too, so the refusal of file addresses below cannot come from a missing program.
    programs.write("[MIME Cache]\nx-scheme-handler/cadenzo=cadenzo.desktop;\nx-scheme-handler/file=files.desktop;\n");
    programs.close();
    // The environment belongs to the whole process, so the value is kept and put back at the end
    // for the tests that follow.
    const QByteArray former = qgetenv("XDG_DATA_HOME");
    qputenv("XDG_DATA_HOME", data.path().toUtf8());

    NativeCapabilities &device = NativeCapabilities::instance();
    // The scheme has to match as a whole: cadenzo-premium is refused although cadenzo has a
    // handler. An https address is accepted without an entry in the cache above, and an empty one
    // is refused.
    const std::pair<const char *, bool> addresses[] = {
        {"cadenzo://play", true},
        {"cadenzo-premium://", false},
        {"https://example.org", true},
        {"file:///etc/passwd", false},
        {"", false},
    };
    for (const auto &[address, canOpen] : addresses)
        EXPECT_EQ(device.canOpenURL(address), canOpen) << address;

    QStringList opened;
    // Takes the place of the real opener, so the addresses are collected and no program starts.
    AddressGate::instance().opener = [&](const QUrl &url) { opened << url.toString(); };
    // The candidates are tried in order. The first has no handler, so the second is opened and the
    // store is left alone.
    device.openExternalApplication({"cadenzo-premium://", "cadenzo://"}, "https://store.org/cadenzo");
    device.openExternalApplication({"parlezo://"}, "https://store.org/parlezo");
    // No candidate fits and there is no address to fall back on, so nothing is opened and the list
    // below has two entries, not three.
    device.openExternalApplication({"parlezo://"});
    EXPECT_EQ(opened.join(' '), "cadenzo:// https://store.org/parlezo");
    qputenv("XDG_DATA_HOME", former);
}

TEST(Bridges, aPhoneIsAskedByTheNamesOfItsNativeCode) {
    World world(Clock::Mode::ByHand, {});
    PhoneExtension &phone = *world.add<NativeExtensions, PhoneExtensions>().extension;
    // Answers by the name of the native function. hasTwitter is left out on purpose of the check
    // below, where a missing answer counts as false.
    phone.answers = {{"hasSMS", true}, {"canOpenURL", true}, {"getDeviceModel", "iPad4,1"}, {"getOSVersion", "7.1"}};
    NativeCapabilities &device = NativeCapabilities::instance();
    device.readDevice();
    EXPECT_TRUE(DeviceFacts::instance().isiPad());
    EXPECT_EQ(device.getOSVersion(), "7.1");
    // taken() hands over the calls so far and empties the list, so the questions of readDevice()
    // do not show up in the comparison below.
    phone.taken();

    EXPECT_TRUE(device.hasSmsEnabled());
    EXPECT_FALSE(device.hasTwitterEnabled());
    EXPECT_TRUE(device.canOpenURL("cadenzo://"));
    device.sendMsgWithSms("Play!");
    device.openExternalApplication({"cadenzo://"}, "market://cadenzo");
    device.nativeLogger().warn("tag", {1, "x"});
    // Names and arguments must match the native side to the letter. The Twitter question is passed
    // on even though it has no answer, and the two values of the warning arrive as one text, "1 -
    // x".
    EXPECT_EQ(
        phone.taken(),
        QStringList({"hasSMS[]", "hasTwitter[]", R"(canOpenURL["cadenzo://"])", R"(sendWithSms["Play!",null])",
                     R"(openExternalApplication[["cadenzo://"],"market://cadenzo"])", R"(traceLog[5,"tag","1 - x"])"}));

    // A file address is stopped before the native code: the phone would answer true to canOpenURL,
    // yet it is not even asked.
    const char *const file = "file:///etc/passwd";
    EXPECT_FALSE(device.canOpenURL(file));
    device.openURL(file);
    device.processReferralLink(file);
    DeviceFacts::instance().manufacturer = "Android";
    // With this manufacturer and no address to fall back on, the phone gets no call either.
    device.openExternalApplication({"cadenzo://"});
    EXPECT_EQ(phone.taken(), QStringList());
}

TEST(Bridges, aPhoneTellsWhatItHasOpened) {
    World world(Clock::Mode::ByHand, {});
    PhoneExtension &phone = *world.add<NativeExtensions, PhoneExtensions>().extension;
    NativeCapabilities &device = NativeCapabilities::instance();
    QStringList opened;
    device.openUrlSuccess.add([&](const OpenURLEvent &event) { opened << event.openType; });
    const LogLines log;
    // Native log messages are dropped until logging is switched on, and they are not kept for
    // later.
    phone.status.dispatch("LOGGING", "before");
    device.setLogging(true);
    phone.status.dispatch("LOGGING", "after");
    phone.status.dispatch("OPEN_URL", "APP");
    // Only the code OPEN_URL makes an event, whatever the second text is.
    phone.status.dispatch("OTHER", "STORE");
    EXPECT_EQ(opened, QStringList(OpenURLEvent::TO_APP));
    EXPECT_EQ(LogLines::lines.join('\n').count("after"), 1);
    EXPECT_FALSE(LogLines::lines.join('\n').contains("before"));
}

TEST(Bridges, aDesktopLogsForItself) {
    const World world(Clock::Mode::ByHand, {});
    const LogLines log;
    INativeLogger &logger = NativeCapabilities::instance().nativeLogger();
    // Values are joined by " - " after a colon; without values the colon is left out too.
    logger.error("tag", {"a", "b"});
    logger.info("tag");
    EXPECT_EQ(LogLines::lines, QStringList({"[NativeLogger][Error][tag]: a - b", "[NativeLogger][Info][tag]"}));
}

TEST(Bridges, notificationsComeWithWhatTheirSenderHasAdded) {
    World world(Clock::Mode::ByHand, {});
    PhoneExtension &phone = *world.add<NativeExtensions, PhoneExtensions>().extension;
    using Event = PushNotificationEvent;
    std::vector<Event> events;
    PushNotification::instance().happened.add([&](const Event &event) { events.push_back(event); });
    const LogLines log;
    // A log message of this extension may hold a token, so it must become neither an event nor a
    // line in the log.
    phone.status.dispatch("LOGGING", "the token is 123");
    EXPECT_TRUE(events.empty());
    phone.status.dispatch("TOKEN_FAIL", "offline");
    phone.status.dispatch("COMING_FROM_NOTIFICATION", R"({"type": "chat"})");
    // Valid JSON that is no object, and text that is no JSON, still give an event each, only
    // without parameters.
    for (const char *damaged : {"null", "[1]", "{damaged"})
        phone.status.dispatch("APP_STARTING_FROM_NOTIFICATION", damaged);
    // One failure, one notification and three damaged ones. This has to stop the test, as the
    // lines below index the list.
    ASSERT_EQ(events.size(), 5);
    EXPECT_EQ(events[0].errorCode + ' ' + events[0].errorMessage, "NativeCodeError offline");
    EXPECT_EQ(events[1].type, Event::COMING_FROM_NOTIFICATION_EVENT);
    EXPECT_EQ(events[1].parameters["type"], "chat");
    for (size_t i = 2; i < events.size(); ++i)
        EXPECT_TRUE(events[i].parameters.isEmpty());
    EXPECT_FALSE(LogLines::lines.join(' ').contains("123"));
}

#include "platform/bridges/DeviceIdBridge.h"
#include "platform/bridges/FacebookBridge.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/device/AddressGate.h"

#include <gtest/gtest.h>
#include <QDir>
#include <QTemporaryDir>

TEST(Bridges, aServiceThatIsNotThereAnswersOnceAndLater) {
    World world(Clock::Mode::ByHand, {});
    QStringList answers;
    FacebookBridge::instance().openSessionWithReadPermissions(
        {"email"}, [&](bool success, bool cancelled, QString error) {
            answers << (success || cancelled || error.isEmpty() ? "wrong" : "refused");
        });
    FacebookBridge::instance().dialog(
        "feed", {}, [&](const QJsonObject &answer) { answers << (answer.isEmpty() ? "nothing" : "wrong"); });
    DeviceIdBridge::instance().getID("salt", [&](const QString &id) { answers << id; });
    EXPECT_TRUE(answers.isEmpty());
    world.clock.advance(10'000);
    EXPECT_EQ(answers.join(' '), "refused nothing simulator");
}

TEST(Bridges, aRealServiceTakesThePlaceOfTheMissingOne) {
    class LoggedIn final : public FacebookBridge {
        bool isSessionOpen() const override { return true; }
    };
    World world(Clock::Mode::ByHand, {});
    world.add<FacebookBridge, LoggedIn>();
    EXPECT_TRUE(FacebookBridge::instance().isSessionOpen());
}

TEST(Bridges, aDesktopOpensWhatItHasAProgramFor) {
    World world(Clock::Mode::ByHand, {});
    const QTemporaryDir data;
    QDir(data.path()).mkdir("applications");
    QFile programs(data.filePath("applications/mimeinfo.cache"));
    ASSERT_TRUE(programs.open(QIODevice::WriteOnly));
    programs.write("[MIME Cache]\nx-scheme-handler/cadenzo=cadenzo.desktop;\nx-scheme-handler/file=files.desktop;\n");
    programs.close();
    const QByteArray former = qgetenv("XDG_DATA_HOME");
    qputenv("XDG_DATA_HOME", data.path().toUtf8());

    NativeCapabilities &device = NativeCapabilities::instance();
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
    AddressGate::instance().opener = [&](const QUrl &url) { opened << url.toString(); };
    device.openExternalApplication({"cadenzo-premium://", "cadenzo://"}, "https://store.org/cadenzo");
    device.openExternalApplication({"parlezo://"}, "https://store.org/parlezo");
    device.openExternalApplication({"parlezo://"});
    EXPECT_EQ(opened.join(' '), "cadenzo:// https://store.org/parlezo");
    qputenv("XDG_DATA_HOME", former);
}

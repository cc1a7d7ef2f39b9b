/*
 * Asks the phone for addresses of other apps and checks where they lead: a known app gets a sheet
 * and, once that is chosen, a line in phone.log, while a web address goes to the opener of
 * AddressGate.
 */
#include "PlayedCapabilities.h"
#include "HeldSheets.h"
#include "platform/device/AddressGate.h"

#include <gtest/gtest.h>
#include <QFile>
#include <QTemporaryDir>

TEST(PlayedCapabilitiesTest, startInAWindowOfTheirOwn) {
    const QTemporaryDir folder;
    World world(Clock::Mode::ByHand, folder.path());
    HeldSheets &sheets = HeldSheets::of(world);
    NativeCapabilities &phone = world.add<NativeCapabilities, PlayedCapabilities>();
    QStringList opened;
    AddressGate::instance().opener = [&](const QUrl &address) { opened << address.toString(); };

    for (const char *address : {"parlezo://chat/5", "cadenzo://", "https://films.org"}) {
        EXPECT_TRUE(phone.canOpenURL(address));
        phone.openURL(address);
    }
    EXPECT_FALSE(phone.canOpenURL("cadenzo-premium://"));
    EXPECT_EQ(opened, QStringList("https://films.org"));
    // The web address took the other way, so two of the three are left here.
    ASSERT_EQ(sheets.asked.size(), 2);
    EXPECT_EQ(sheets.asked.front().sheet.service, "Parlezo");
    sheets.choose("Open");
    sheets.cancel();
    QFile log(folder.filePath("phone.log"));
    ASSERT_TRUE(log.open(QFile::ReadOnly));
    EXPECT_EQ(log.readAll(), "Parlezo: Parlezo would start with parlezo://chat/5\n");
}

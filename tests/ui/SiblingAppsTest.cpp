/*
 * Launches the two sibling apps on pretended devices and checks which address is opened and which
 * event is told. An installed app comes first, then the store of the device's manufacturer, and
 * where neither exists a popup says so. For this, the test sets the manufacturer and the known
 * schemes before each launch.
 */
#include "logic/managers/MobileAppsUtil.h"
#include "platform/device/DeviceFacts.h"
#include "PlayerOnStage.h"
#include "support/InstalledApps.h"

#include <gtest/gtest.h>

TEST(SiblingAppsTest, openWhereTheyAreOrInTheStore) {
    PlayerOnStage game({640, 960}, {}, InstalledApps::addTo);
    InstalledApps &device = InstalledApps::instance();
    // Cadenzo gets no id for Google Play, so on Android there is no address to open for it.
    for (const auto &[name, value] : {std::pair("APPLE_STORE_APP_URL", "https://apple.org/app/id"),
                                      {"GOOGLE_PLAY_APP_URL", "https://google.org/details?id="},
                                      {"PARLEZO_FREE_APPLE_ID", "11"},
                                      {"PARLEZO_FREE_GOOGLE_ID", "org.parlezo"},
                                      {"CADENZO_FREE_APPLE_ID", "22"}})
        Settings::instance().set(name, value);

    // A nullptr in place of an address means that the popup has to appear.
    const struct {
        const char *manufacturer;
        QStringList apps;
        const char *messenger, *event, *musicQuiz;
    } cases[]{
        {"", {"parlezo", "cadenzo"}, "parlezo://chat/5", "Launch Parlezo App", "cadenzo://"},
        {"",
         {"parlezo-premium", "cadenzo-premium"},
         "parlezo-premium://chat/5",
         "Launch Parlezo App",
         "cadenzo-premium://"},
        {"iOS", {}, "https://apple.org/app/id11", "Launch Parlezo Store", "https://apple.org/app/id22"},
        {"Android", {}, "https://google.org/details?id=org.parlezo", "Launch Parlezo Store", nullptr},
        {"", {}, nullptr, "Launch Parlezo Store", nullptr},
    };
    // Takes the opened address out of the list, so that the next launch starts with an empty one.
    // If there is none, it checks the popup, removes it and returns an empty text, which equals
    // the nullptr of the table.
    const auto outcome = [&](const QString &app) {
        if (!device.opened.isEmpty())
            return device.opened.takeLast();
        EXPECT_EQ(game.said("title"), app);
        EXPECT_EQ(game.said("popup.text"), "This isn't available on this device.");
        game.screens->removePopup();
        return QString();
    };
    for (const auto &[manufacturer, apps, messenger, event, musicQuiz] : cases) {
        SCOPED_TRACE(QString(manufacturer + apps.join(' ')).toStdString());
        DeviceFacts::instance().manufacturer = manufacturer;
        device.schemes = apps;
        MobileAppsUtil::launchParlezo("/chat/5", "test");
        EXPECT_EQ(outcome("Parlezo"), messenger);
        // The store event is told even where no store could be opened.
        EXPECT_EQ(game.events(), QStringList(event));
        MobileAppsUtil::launchCadenzo();
        EXPECT_EQ(outcome("Cadenzo"), musicQuiz);
        // The premium app alone counts as installed for Cadenzo but not for Parlezo, as the second
        // case shows: contains compares whole entries, and "parlezo-premium" is not "parlezo".
        EXPECT_EQ(MobileAppsUtil::hasParlezoInstalled(), apps.contains("parlezo"));
        EXPECT_EQ(MobileAppsUtil::hasCadenzoInstalled(), !apps.isEmpty());
    }
}

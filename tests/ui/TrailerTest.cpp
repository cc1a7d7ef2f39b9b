/*
 * Drives the trailer pop-up through a whole game on a stage and checks where it sends the player.
 * The fixture opens the locale screen first, so that there is a screen to come back to, and show()
 * opens the pop-up from there. Links that leave the game are collected in device.opened, while
 * closed counts the calls of the callback that is handed to the pop-up.
 */
#include "logic/GameConstants.h"
#include "logic/records/Movie.h"
#include "PlayerOnStage.h"
#include "support/InstalledApps.h"
#include "ui/screens/SelectLocaleScreen.h"

#include <gtest/gtest.h>

namespace {

struct TrailerTest : testing::Test {
    TrailerTest() {
        Settings::instance().set("YOUTUBE_URL", "https://films.org/");
        game.screens->showSelectLocaleScreen();
    }
    void show(const QString &trailer) {
        const QJsonObject film{{"id", "m1"}, {"title", "The Salt Clock"}, {"youtubeTrailer", trailer}};
        game.screens->showYouTubePopUp(std::make_shared<Movie>(film), [this] { ++closed; });
        game.tick();
    }
    bool isBack() const { return game.screens->current<SelectLocaleScreen>() != nullptr; }

    // Members are built before the constructor's body runs, so the game is up by the time the
    // setting is written and the first screen is shown.
    PlayerOnStage game{{640, 960}, {}, InstalledApps::addTo};
    InstalledApps &device = InstalledApps::instance();
    int closed = 0;
};

constexpr auto TRAILER = "http://films.org/watch?v=a-1&t=3";

} // namespace

TEST_F(TrailerTest, opensInTheBestAppAndLeadsBack) {
    const auto opened = [this](const QStringList &schemes, bool isPremium = false) {
        GameConstants::instance().isPremium = isPremium;
        device.schemes = schemes;
        show(TRAILER);
        EXPECT_FALSE(isBack()) << "the screen shows first that something is on its way";
        game.tick();
        EXPECT_TRUE(isBack());
        return device.opened.join(' ');
    };
    const QString chrome = "googlechrome-x-callback://x-callback-url/open/?x-source=Trivella&x-success=%1%3A%2F%2F"
                           "&url=https%3A%2F%2Ffilms.org%2Fwatch%3Fv%3Da-1";
    // The id a-1 is taken out of the trailer's address and joined to YOUTUBE_URL, so http turns
    // into https and &t=3 is lost.
    EXPECT_EQ(opened({}), "https://films.org/watch?v=a-1");
    device.opened.clear();
    EXPECT_EQ(opened({"youtube"}), "youtube://a-1");
    device.opened.clear();
    // Chrome wins over the YouTube app where both are installed. replace() changes a string in
    // place, so it works on a copy of the template.
    EXPECT_EQ(opened({"youtube", "googlechrome-x-callback"}), QString(chrome).replace("%1", "trivella"));
    device.opened.clear();
    EXPECT_EQ(opened({"googlechrome-x-callback"}, true), QString(chrome).replace("%1", "trivella-premium"));
    EXPECT_EQ(closed, 4);
    EXPECT_EQ(game.events().count("YouTube Video Loaded"), 4);
}

TEST_F(TrailerTest, aPlayerWhoLeavesBeforeSeesNone) {
    show(TRAILER);
    game.savePicture("TrailerLoading");
    // Leaves after the single tick of show(), while the pop-up is still up; the ticks that follow
    // must not open the link.
    game.screens->showPreviousScreen();
    game.tick(5);
    EXPECT_TRUE(device.opened.isEmpty());
}

TEST_F(TrailerTest, saysWhenThereIsNothingToSee) {
    const auto says = [this](const QString &trailer) {
        show(trailer);
        game.wait(1000);
        const QString reason = game.said("message");
        game.tap("okButton");
        EXPECT_TRUE(isBack());
        return reason;
    };
    EXPECT_EQ(says(""), "We found no trailer of The Salt Clock.");
    // The trailer is a good one this time, so the second message comes from the changed setting.
    Settings::instance().set("YOUTUBE_URL", "");
    EXPECT_EQ(says(TRAILER), "The trailer doesn't load. Please check your connection.");
    EXPECT_TRUE(device.opened.isEmpty());
    EXPECT_EQ(closed, 2);
    EXPECT_TRUE(game.events().isEmpty());
}

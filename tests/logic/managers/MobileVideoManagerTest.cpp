/*
 * Drives the video manager with a clock that is moved by hand and checks two things: which
 * callbacks fire as clips load, play and fail, and where the player view is put. The listeners
 * write into one shared list, so the reports and their order can be compared as a single string.
 * Place and control style are read back from VideoBridge, which the manager sets up as soon as it
 * is constructed.
 */
#include "logic/managers/MobileVideoManager.h"

#include "platform/display/Stage.h"
#include "support/HttpServer.h"
#include "util/UIUtils.h"

#include <gtest/gtest.h>

TEST(MobileVideoManagerTest, aQuizHearsOfItsOwnClipsOnly) {
    World world(Clock::Mode::ByHand, {});
    HttpServer server;
    server.on("/film", "film");
    const Stage stage;
    UIUtils::setStage(stage.root, stage.size());
    MobileVideoManager videos;
    QStringList heard;
    const auto listen = [&](const QString &quiz) {
        videos.onVideoLoaded([&heard, quiz] { heard << quiz + " loaded"; });
        videos.onVideoReady([&heard, quiz] { heard << quiz + " ready"; });
        videos.onVideoStopped([&heard, quiz] { heard << quiz + " stopped"; });
        videos.onVideoErrorDownload([&heard, quiz] { heard << quiz + " failed"; });
    };
    const QString film = server.url("/film").toString(), none = server.url("/none").toString();

    listen("first");
    // The same address twice still brings two loaded reports, one for each entry.
    videos.bufferVideos({film, film});
    world.clock.advance(100);
    videos.prepareVideo(1);
    world.clock.advance(100);
    videos.playVideo(1);
    world.clock.advance(4000);
    videos.pauseVideo(1);
    // A whole minute of pause brings no stopped report. It comes only once the clip has been
    // resumed and has run on.
    world.clock.advance(60'000);
    EXPECT_EQ(heard.join(", "), "first loaded, first loaded, first ready");
    videos.resumeVideo(1, 4000);
    world.clock.advance(6000);
    EXPECT_EQ(heard.last(), "first stopped");

    heard.clear();
    videos.bufferVideos({film}); // its report would come too late
    // Registering again replaces the callbacks of the first quiz, and the clip that was buffered
    // just before is reported to neither of the two.
    listen("second");
    videos.bufferVideos({none});
    world.clock.advance(1000);
    EXPECT_EQ(heard.join(", "), "second failed");
}

TEST(MobileVideoManagerTest, theClipLiesWhereTheScreenLeavesRoom) {
    for (const auto &[size, place] : {std::pair(QSize(640, 960), QRectF(20, 20, 596, 447)),
                                      std::pair(QSize(640, 1136), QRectF(20, 108, 596, 447))}) {
        World world(Clock::Mode::ByHand, {});
        const Stage stage(size);
        UIUtils::setStage(stage.root, stage.size());
        MobileVideoManager videos;
        // Half of the additional height goes above the clip: 1136 is 176 more than 960, so the top
        // moves by 88, from 20 to 108.
        EXPECT_EQ(VideoBridge::instance().place(), place) << size.height();
        EXPECT_EQ(VideoBridge::instance().controlStyle(), 1);
        videos.setControlStyle(2);
        EXPECT_EQ(VideoBridge::instance().controlStyle(), 2);
        videos.setViewDimensions({0, 0, 320, 240});
        EXPECT_EQ(VideoBridge::instance().place(), QRectF(0, 0, 320, 240));
        videos.hidePlayer();
        EXPECT_EQ(VideoBridge::instance().place(), place) << "for the next question";
        EXPECT_EQ(VideoBridge::instance().controlStyle(), 1);
    }
}

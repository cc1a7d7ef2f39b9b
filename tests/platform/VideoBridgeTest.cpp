/*
 * Drives the VideoBridge through buffering, preparing, playing, pausing and releasing clips, and
 * checks the reports that it gives by clip number. A local HTTP server hands out the films, with
 * delays, stalls or errors where a test needs them. Reports gather in one list: with the clock by
 * hand, after() advances the time and takes them; with the real clock, next() runs the event loop
 * until one arrives. The usual order is buffer, loaded, prepare, ready, play, finished, and a
 * failure can take the place of a later step.
 */
#include "platform/media/VideoBridge.h"
#include "platform/display/Stage.h"
#include "platform/World.h"
#include "support/HttpServer.h"

#include <gtest/gtest.h>
#include <QCoreApplication>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <QThread>

namespace {

using Answer = HttpServer::Answer;

// The player is a shared instance, so each test gives it its own stage and place before use. The
// clock mode is a parameter for the tests below that need real time.
struct VideoBridgeTest : testing::Test {
    explicit VideoBridgeTest(Clock::Mode mode = Clock::Mode::ByHand)
        : world(mode, {}) {
        stage.root->addNew<Node>();
        player.setStage(*stage.root);
        player.setPlace({20, 20, 596, 447});
        // The listener gets its own copy of the name, as it is called long after this loop.
        for (const auto &[signal, name] : {std::pair(&player.loaded, "loaded"),
                                           {&player.ready, "ready"},
                                           {&player.finished, "finished"},
                                           {&player.failed, "failed"}})
            signal->add([this, name = QString(name)](int clip) { reports << name + ' ' + QString::number(clip); });
    }

    // What was reported since the last call, within this time.
    QString after(double milliseconds) {
        // A report may come no earlier than the next advance. One from inside a call to the player
        // would reach callers before that call has returned.
        EXPECT_TRUE(reports.isEmpty()) << "a report inside the call";
        EXPECT_TRUE(world.clock.advance(milliseconds));
        return taken();
    }
    QString taken() { return std::exchange(reports, {}).join(", "); }
    QList<QUrl> addresses(const QStringList &paths) {
        QList<QUrl> all;
        for (const QString &path : paths)
            all << server.url(path);
        return all;
    }

    World world;
    HttpServer server;
    Stage stage;
    VideoBridge &player = VideoBridge::instance();
    QStringList reports;
};

} // namespace

TEST_F(VideoBridgeTest, clipsAreKnownByTheirPlace) {
    server.on("/a", Answer("film").late(300));
    server.on("/b", Answer("film").late(100));
    player.buffer(addresses({"/a", "/b"}));
    // The second address answers after 100 ms and the first after 300, so the numbers follow the
    // list and the order follows the arrival.
    EXPECT_EQ(after(1000), "loaded 1, loaded 0");
    player.prepare(1);
    EXPECT_EQ(after(100), "ready 1");
    player.prepare(1);
    EXPECT_EQ(after(100), "ready 1");
    player.play(1);
    // By this clock a film lasts 10,000 ms: nothing after 9,999, the end with one more.
    EXPECT_EQ(after(9'999), "");
    EXPECT_EQ(after(1), "finished 1");
}

TEST_F(VideoBridgeTest, aClipThatComesLateComesAndALostOneIsAskedForOnceMore) {
    server.on("/late", Answer("film").late(55'000));
    // The counter lives in the handler: the first request stalls, and the second gets the whole
    // film.
    server.on("/lost", [requests = 0]() mutable {
        return ++requests == 1 ? Answer("film").stalledAt(Answer::FIRST) : Answer("film");
    });
    player.buffer(addresses({"/late", "/lost"}));
    EXPECT_EQ(after(54'000), "");
    // The clock is at 56,000 here, just past the 55,000 of the late answer, which therefore was
    // not given up.
    EXPECT_EQ(after(2000), "loaded 0");
    EXPECT_EQ(after(10'000), "loaded 1");
}

TEST_F(VideoBridgeTest, aPausedClipGoesOnWhereItIsTold) {
    server.on("/a", "film");
    player.buffer(addresses({"/a", "/a"}));
    after(0);
    player.play(0);
    EXPECT_EQ(after(5000), "");
    player.pause(1); // another one
    player.pause(0);
    EXPECT_EQ(after(60'000), "");
    player.resume(0, 4960);
    // The position told counts, not the 5,000 where it was paused: 10,000 - 4,960 = 5,040, which
    // is 5,039 and 1.
    EXPECT_EQ(after(5039), "");
    EXPECT_EQ(after(1), "finished 0");
    player.resume(0, 70'000);
    // A position behind the end finishes the clip at once.
    EXPECT_EQ(after(0), "finished 0");
}

TEST_F(VideoBridgeTest, formerClipsAreNotHeardOfAgain) {
    server.on("/slow", Answer("film").late(500));
    server.on("/quick", "film");
    player.buffer(addresses({"/quick", "/slow"}));
    EXPECT_EQ(after(100), "loaded 0");
    player.prepare(0);
    // The new list comes before the slow answer and before the report of prepare(0), so neither is
    // heard; the one "loaded 0" belongs to the new list.
    player.buffer(addresses({"/quick"}));
    EXPECT_EQ(after(1000), "loaded 0");
    player.buffer(addresses({"/quick", "/quick"}));
    after(0);
    player.prepare(0);
    player.prepare(1);
    // A second prepare() replaces the first, so clip 0 is not reported ready.
    EXPECT_EQ(after(1000), "ready 1");
    player.play(1);
    player.release();
    EXPECT_EQ(after(20'000), "");
}

TEST_F(VideoBridgeTest, theFirstFailureEndsEverything) {
    server.on("/film", Answer("film").late(500));
    server.on("/gone", Answer("", 404).late(300));
    player.buffer(addresses({"/film", "/none", "/gone"}));
    // The unknown address fails first. Neither the failure due at 300 ms nor the film due at 500
    // is reported after it.
    EXPECT_EQ(after(1000), "failed 1");
    player.buffer({server.url("/film"), QUrl("file:///etc/hostname")});
    EXPECT_EQ(after(1000), "failed 1");
    player.prepare(0);
    EXPECT_EQ(after(1000), "failed 0") << "it is not there";
}

TEST_F(VideoBridgeTest, aReportMayBringTheNextClip) {
    server.on("/film", "film");
    // The listeners call the player from within its own reports, which has to work without losing
    // or reordering any. Two films of 10,000 ms fit into the 21,000 below.
    player.loaded.add([&](int clip) {
        if (clip == 1)
            player.prepare(0);
    });
    player.ready.add([&](int clip) { player.play(clip); });
    player.finished.add([&](int clip) {
        if (clip == 0)
            player.prepare(1);
        else
            player.buffer(addresses({"/none"}));
    });
    player.buffer(addresses({"/film", "/film"}));
    EXPECT_EQ(after(21'000), "loaded 0, loaded 1, ready 0, finished 0, ready 1, finished 1, failed 0");
}

namespace {

// Films that the device decodes, in real time.
struct RealVideoBridgeTest : VideoBridgeTest {
    RealVideoBridgeTest()
        : VideoBridgeTest(Clock::Mode::Real) {}

    // One second of red and one of blue, so the colour tells the beginning from the end. Needs
    // ffmpeg on the machine; without it the file can't be opened, the check fails and the result
    // is empty.
    static QByteArray film(const QString &size, const QString &format = "-pix_fmt yuv420p") {
        const QTemporaryDir folder;
        const QString path = folder.filePath("film.mp4"), source = "-f lavfi -i color=%1:size=%2:rate=25:duration=1 ";
        const QString options =
            "-v error " + source.arg("red", size) + source.arg("blue", size) + "-filter_complex concat " + format;
        // The options are split at blanks, so none of them may contain one; the path is added
        // apart and may.
        QProcess::execute("ffmpeg", options.split(' ') + QStringList(path));
        QFile file(path);
        EXPECT_TRUE(file.open(QIODevice::ReadOnly));
        return file.readAll();
    }

    // Returns as soon as there is a report, or an empty text after 20 seconds, which then fails
    // the comparison in the test.
    QString next() {
        QElapsedTimer waited;
        waited.start();
        while (reports.isEmpty() && waited.elapsed() < 20'000)
            QCoreApplication::processEvents(QEventLoop::AllEvents | QEventLoop::WaitForMoreEvents, 20);
        return taken();
    }
    // "red", "blue", or "" for what lies behind the film.
    QString colourAt(int x, int y) {
        stage.draw();
        const QColor colour = stage.frame().pixelColor(x, y);
        // The limits leave room for the small colour shifts of a compressed film.
        return colour.red() > 200 ? "red" : colour.blue() > 200 ? "blue" : "";
    }
};

} // namespace

TEST_F(RealVideoBridgeTest, aFilmPlaysInItsPlace) {
    server.on("/film", film("160x120"));
    server.on("/wide", film("160x90"));
    player.buffer(addresses({"/film"}));
    EXPECT_EQ(next(), "loaded 0");
    player.prepare(0);
    EXPECT_TRUE(reports.isEmpty());
    EXPECT_EQ(next(), "ready 0");
    EXPECT_EQ(colourAt(300, 200), "") << "hidden";
    player.show();
    // The place covers x from 20 to 616 and y from 20 to 467. A film of 4:3 fills it exactly, as
    // 596 x 3 / 4 = 447, so the points lie just outside and just inside two opposite corners.
    EXPECT_EQ(colourAt(19, 19), "");
    EXPECT_EQ(colourAt(21, 21), "red");
    EXPECT_EQ(colourAt(614, 465), "red");
    EXPECT_EQ(colourAt(617, 468), "");
    player.play(0);
    EXPECT_EQ(next(), "finished 0");
    EXPECT_EQ(colourAt(300, 200), "blue");
    player.resume(0, 100);
    // The second resume replaces the first, so one end is reported, and the last picture stays.
    player.resume(0, 60'000);
    EXPECT_EQ(next(), "finished 0");
    EXPECT_EQ(colourAt(300, 200), "blue");

    player.buffer(addresses({"/wide"}));
    EXPECT_EQ(colourAt(300, 200), "") << "released";
    EXPECT_EQ(next(), "loaded 0");
    player.prepare(0);
    EXPECT_EQ(next(), "ready 0");
    // At 16:9 the film is 596 x 9 / 16 = 335 high, which leaves (447 - 335) / 2 = 56 above it. It
    // begins near y = 76, between the two points. It is visible without another show().
    EXPECT_EQ(colourAt(300, 60), "") << "above a wide film";
    EXPECT_EQ(colourAt(300, 90), "red");
}

TEST_F(RealVideoBridgeTest, timersRunWhileADisplayIsSlowerThanTheFilm) {
    server.on("/film", film("160x120"));
    player.buffer(addresses({"/film"}));
    EXPECT_EQ(next(), "loaded 0");
    player.prepare(0);
    EXPECT_EQ(next(), "ready 0");
    world.frames.setRate(0);
    // Each draw takes 100 ms while the film has a picture every 40, so drawing can't keep up. The
    // timer must still get its turns.
    world.frames.draw.add([] { QThread::msleep(100); });
    int turns = 0;
    const SlotPtr timer = world.clock.every(1, [&] { ++turns; });
    player.play(0);
    EXPECT_EQ(next(), "finished 0");
    EXPECT_GT(turns, 3);
}

TEST_F(RealVideoBridgeTest, aDamagedFilmIsAFailure) {
    const QByteArray whole = film("160x120");
    server.on("/page", QByteArray(100'000, 'x'));
    // ffmpeg writes the index of an MP4 file at its end unless told otherwise, so the first half
    // lacks it.
    server.on("/half", whole.left(whole.size() / 2));
    server.on("/empty", "");
    for (const char *path : {"/page", "/half", "/empty"}) {
        player.buffer(addresses({path}));
        // Loading checks just that the bytes arrived; that they are no film shows when the clip is
        // prepared.
        EXPECT_EQ(next(), "loaded 0");
        player.prepare(0);
        EXPECT_EQ(next(), "failed 0") << path;
    }
    player.play(0);
    EXPECT_EQ(next(), "failed 0") << "it was released";
}

TEST_F(RealVideoBridgeTest, aFilmMayStillOpenAfterTheSystemHasHeldTheGame) {
    const QByteArray whole = film("160x120", "-pix_fmt yuv420p -movflags faststart");
    // With faststart the index stands before the picture data. The cut keeps the four letters of
    // the mdat tag and drops what follows them.
    server.on("/film", whole.left(whole.indexOf("mdat") + 4)); // opens well, and has no pictures
    player.buffer(addresses({"/film"}));
    EXPECT_EQ(next(), "loaded 0");
    player.prepare(0);
    const double start = world.clock.now();
    EXPECT_EQ(next(), "finished 0");
    // The sleep holds up the event loop, so the clock goes on while nothing can be handled. Those
    // 2,000 ms must not use up the film's time, hence the long total below.
    QThread::msleep(2000);
    EXPECT_EQ(next(), "failed 0");
    EXPECT_GT(world.clock.now() - start, 6000) << "that time is not the film's";
}

TEST_F(RealVideoBridgeTest, aFilmOfRarePixelsEndsNoGame) {
    for (const char *const format : {"-pix_fmt yuv422p", "-c:v png -pix_fmt pal8"}) {
        server.on("/film", film("160x120", format));
        player.buffer(addresses({"/film"}));
        EXPECT_EQ(next(), "loaded 0");
        player.prepare(0);
        const QString outcome = next(); // newer systems can show some
        // Either report will do, since it depends on the decoder of the system, but there must be
        // one: silence gives an empty outcome and fails.
        EXPECT_TRUE(outcome == "failed 0" || outcome == "ready 0") << format << ": " << outcome.toStdString();
    }
}

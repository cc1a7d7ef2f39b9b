/*
 * Moves a clock by hand and checks what runs, how often and in which order. Callbacks made by note
 * append words to a shared log; a test then calls advance and compares the log with the sequence
 * it expects. Timers and frames hang on the same clock, so their time passes without real waiting.
 */
#include "platform/time/Timer.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QCoreApplication>

namespace {

struct ClockTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    Clock &clock = world.clock;
    QStringList log;
    std::function<void()> note(const QString &word) {
        return [this, word] { log << word; };
    }
};

} // namespace

TEST_F(ClockTest, whatFallsDueRunsInItsOrder) {
    clock.after(20, note("late"));
    clock.after(10, note("early"));
    clock.after(10, note("early too"));
    const SlotPtr cancelled = clock.after(5, note("never"));
    cancelled->remove();
    // The inner call is made while the clock is already advancing. Due after 0 ms, it still has to
    // run within this advance, before the two that fall at 10.
    clock.after(0, [&] { clock.after(0, note("added meanwhile")); });
    ASSERT_TRUE(clock.advance(15));
    EXPECT_EQ(log.join(", "), "added meanwhile, early, early too");
    ASSERT_TRUE(clock.advance(5));
    EXPECT_EQ(log.last(), "late");
}

TEST_F(ClockTest, timeWaitsForWhatIsOnItsWay) {
    clock.after(100, note("time-out"));
    // This timer runs in real time. The hold it carries keeps the clock from reaching 100 until it
    // is reset, so the answer is logged before the time-out.
    QTimer::singleShot(20, qApp, [this, hold = clock.hold()]() mutable {
        log << "answer";
        hold.reset();
    });
    ASSERT_TRUE(clock.advance(100));
    EXPECT_EQ(log.join(", "), "answer, time-out");
}

TEST_F(ClockTest, aStoppedTimerGoesOnCounting) {
    Timer timer(1000, 3);
    timer.ticked.add([&] { log << QString::number(timer.count()); });
    timer.completed.add(note("done"));
    timer.start();
    clock.advance(1500);
    timer.stop();
    clock.advance(5000);
    timer.start();
    clock.advance(5000);
    EXPECT_EQ(log.join(", "), "1, 2, 3, done");
    EXPECT_FALSE(timer.isRunning());
}

TEST_F(ClockTest, aListenerMayDestroyItsTimer) {
    auto timer = std::make_unique<Timer>(10, 1);
    // Destroys the timer from inside its own signal. The one tick would also complete it, yet
    // completed must stay silent.
    timer->ticked.add([&] { timer.reset(); });
    timer->completed.add(note("done"));
    timer->start();
    clock.advance(100);
    EXPECT_TRUE(log.isEmpty());
}

TEST_F(ClockTest, aFrameRunsInItsOrder) {
    world.frames.ended.add(note("end"));
    world.frames.onFrame(note("frame"));
    world.frames.clipsAdvance.add([this] {
        log << "clips";
        // Asked for during a frame, this waits for the following one, so the first frame logs no
        // "next".
        world.frames.nextFrame(note("next"));
    });
    // A frame lasts 1000 / 24 = 41.67 ms; the extra 1 keeps rounding from ending just short of it.
    clock.advance(1000. / 24 + 1);
    EXPECT_EQ(log.join(", "), "clips, frame, end");
    clock.advance(1000. / 24);
    EXPECT_EQ(log.mid(3).join(", "), "clips, frame, next, end");
}

TEST_F(ClockTest, whatGlidesMovesAndIsDrawnAsOftenAsTheDisplayCan) {
    int steps = 0, pictures = 0;
    double time = 0;
    world.frames.draw.add([&] { ++pictures; });
    // At 100 pictures a second a step takes 10 ms, which makes 100 steps in 1000 ms.
    world.frames.displayRate = 100;
    const SlotPtr gliding = world.frames.onGlide([&](double milliseconds) {
        ++steps;
        time += milliseconds;
    });
    clock.advance(1000);
    EXPECT_EQ(steps, 100);
    EXPECT_EQ(pictures, 100) << "evenly, so the clips get none of their own";
    EXPECT_EQ(time, 1000);
    gliding->setEnabled(false);
    clock.advance(10);
    pictures = 0;
    clock.advance(1000);
    EXPECT_EQ(pictures, 24) << "nobody listens";
    gliding->setEnabled(true);
    clock.advance(1000);
    EXPECT_GT(steps, 190);
    world.frames.setRate(0);
    steps = 0;
    clock.advance(1000);
    EXPECT_EQ(steps, 0);
}

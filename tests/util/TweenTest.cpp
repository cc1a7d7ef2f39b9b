/*
 * Moves tweens through time by hand and checks their values and the way they end. The fixture
 * draws a frame every 10 ms and ties each tween to context; move() runs one on the node's x and
 * notes in end whether it was done or why it failed.
 */
#include "util/Tween.h"

#include "platform/display/Node.h"
#include "util/Context.h"

#include <gtest/gtest.h>

namespace {

struct TweenTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    Clock &clock = world.clock;
    Context context;
    NodePtr node = std::make_shared<Node>();
    QString end;

    TweenTest() { world.frames.displayRate = 100; }
    Tween move(double from, double to, double milliseconds) {
        // tweenProperty() needs no play(), and the tween runs on even when a caller drops the
        // returned handle.
        Tween tween = Tween::tweenProperty(context, node.get(), &Node::x, from, to, milliseconds);
        tween.onSuccess([this] { end = "done"; }).onError([this](const QString &error) { end = error; });
        return tween;
    }
};

} // namespace

TEST_F(TweenTest, itRisesToExactlyOneAndEnds) {
    std::vector<double> told;
    Tween tween(context, 25, [&](double progress) { told.push_back(progress); });
    tween.onSuccess([&] { told.push_back(-1); });
    tween.play();
    // Playing a tween that already runs, or further down one that has ended, changes nothing.
    // Frames at 10, 20 and 30 of 25 ms would give 0.4, 0.8 and 1.2, and the last is cut to 1.
    tween.play();
    clock.advance(100);
    tween.play();
    clock.advance(100);
    EXPECT_EQ(told, (std::vector<double>{0.4, 0.8, 1, -1}));
}

TEST_F(TweenTest, itsTimeStandsStillWhileItOrItsScopeIsPaused) {
    Tween tween = move(100, 0, 1000);
    clock.advance(500);
    EXPECT_EQ(node->x, 50);
    context.pause();
    clock.advance(1000);
    context.resume();
    tween.pause();
    clock.advance(1000);
    EXPECT_EQ(node->x, 50);
    tween.play();
    // 500 ms had passed before the two pauses, so this makes 990 of 1000; the next 20 reach the
    // end.
    clock.advance(490);
    EXPECT_EQ(end, "");
    clock.advance(20);
    EXPECT_EQ(node->x, 0);
    EXPECT_EQ(end, "done");
}

TEST_F(TweenTest, itFailsWhenItsScopeClosesBeforeTheEnd) {
    move(0, 100, 1000);
    clock.advance(300);
    context.close();
    clock.advance(1000);
    // The node stays where 300 of 1000 ms have brought it and doesn't jump to the end.
    EXPECT_EQ(node->x, 30);
    EXPECT_EQ(end, "context closed before tween ended");
}

TEST_F(TweenTest, itEndsOnceWhenItsLastUpdateClosesTheScope) {
    int ends = 0;
    Tween tween(context, 50, [this](double progress) {
        // Reaching 1 is a success and closing the scope a failure, but just one of the two may be
        // told.
        if (progress == 1)
            context.close();
    });
    tween.onResult([&] { ++ends; });
    tween.play();
    clock.advance(100);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, whatItMovesMayGoAway) {
    move(0, 100, 100);
    node.reset();
    clock.advance(100);
    EXPECT_EQ(end, "done");
}

TEST_F(TweenTest, anElasticEasePassesTheEndAndComesToRest) {
    const Tween::Ease ease = Tween::makeElasticEase(0);
    // The curve is at 1 halfway and almost a tenth beyond it at three quarters. The values are
    // rounded to four decimals, which is why the check allows half a unit of the last one.
    const std::pair<double, double> cases[] = {{0, 0}, {0.25, 0.6464}, {0.5, 1}, {0.75, 1.0947}, {1, 1}};
    for (const auto &[progress, eased] : cases)
        EXPECT_NEAR(ease(progress), eased, 0.00005) << progress;
}

/*
 * Moves a ScrollAxis by hand with drag, coast and approach, passing the length of each frame in
 * milliseconds, and checks where position and speed end up. A drag leaves a speed behind, coast
 * uses it up frame by frame, and coastToRest repeats that until the axis lies still between first
 * and last.
 */
#include "ui/scroll/ScrollAxis.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

constexpr double FRAME = 40;

// Until it rests, or for so many frames.
int coastToRest(ScrollAxis &axis, int most = 500) {
    int frames = 0;
    do
        axis.coast(FRAME);
    while (++frames < most && (axis.speed != 0 || !axis.isWithin()));
    return frames;
}

} // namespace

TEST(ScrollAxis, glidesOnAndSlowsDown) {
    ScrollAxis axis{.first = 0, .last = 10'000};
    axis.drag(100, FRAME);
    axis.coast(FRAME);
    // The drag leaves a speed of 100 units per 40 ms frame, and one coasted frame divides it by
    // 1.08, which adds about 92.6.
    EXPECT_NEAR(axis.position, 100 + 100 / 1.08, 1e-9);
    const int frames = coastToRest(axis);
    EXPECT_GT(frames, 20);
    EXPECT_LT(frames, 60);
    // The shrinking steps form a series that sums to 100 / (1 - 1 / 1.08) = 1350, the drag
    // included.
    EXPECT_LT(axis.position, 100 * 1.08 / 0.08 + 1);
}

TEST(ScrollAxis, glidesEquallyFarOnEveryDisplay) {
    std::vector<double> ways;
    for (const double frame : {1000 / 24., 1000 / 60., 1000 / 144.}) {
        ScrollAxis axis{.first = 0, .last = 10'000};
        for (double time = 0; time < 200; time += frame)
            axis.drag(2 * frame, frame);
        const double released = axis.position;
        for (int i = 0; i < 1000; ++i)
            axis.coast(frame);
        ways.push_back(axis.position - released);
    }
    EXPECT_NEAR(ways[1], ways[0], ways[0] / 20);
    EXPECT_NEAR(ways[2], ways[0], ways[0] / 20);
}

TEST(ScrollAxis, isNoFasterThanTheEyeAndIgnoresTrembling) {
    ScrollAxis axis{.first = 0, .last = 10'000};
    axis.drag(1000, FRAME);
    // A drag moves at most 4 units per millisecond, so 1000 becomes 160.
    EXPECT_EQ(axis.position, 4 * FRAME);
    axis.stop();
    axis.drag(1.5, FRAME);
    EXPECT_EQ(axis.position, 4 * FRAME);
    EXPECT_EQ(axis.speed, 0);
}

TEST(ScrollAxis, followsHalfwayBeyondAnEndAndComesBackToIt) {
    for (const double frame : {1000 / 24., 1000 / 60., 8.}) {
        ScrollAxis axis{.first = 0, .last = 500};
        axis.jumpTo(-50);
        axis.drag(-10, frame);
        // Outside the range only half of the 10 units count: -50 - 5.
        EXPECT_EQ(axis.position, -55);
        axis.jumpTo(580);
        int frames = 0;
        for (double before = axis.position; axis.position != 500; before = axis.position) {
            axis.coast(frame);
            ASSERT_LE(axis.position, before);
            ASSERT_LT(++frames, 1000);
        }
        EXPECT_EQ(axis.speed, 0);
    }
}

TEST(ScrollAxis, restsAtTheTopOfAContentThatIsShorterThanItsWindow) {
    ScrollAxis axis;
    axis.drag(60, FRAME);
    EXPECT_TRUE(axis.isBeyond());
    coastToRest(axis);
    EXPECT_EQ(axis.position, 0);
}

TEST(ScrollAxis, goesWhereItIsSent) {
    ScrollAxis axis{.first = 0, .last = 3000};
    int frames = 0;
    while (!axis.approach(5000, 8, FRAME))
        ASSERT_LT(++frames, 100);
    EXPECT_EQ(axis.position, 3000) << "no further than the end";
    // 3000 / 320 is 9.375, so the tenth call arrives; it returns true and leaves the count at 9.
    EXPECT_EQ(frames, int(std::ceil(3000 / (8 * FRAME))) - 1);
    EXPECT_EQ(axis.speed, 0);
}

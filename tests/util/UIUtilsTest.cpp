/*
 * Checks the helpers for numbers, times, gauges and scaling with fixed examples; the last test
 * alone sets up a world and a stage.
 */
#include "util/UIUtils.h"

#include "platform/World.h"

#include <gtest/gtest.h>

TEST(UIUtils, writesNumbersAndTimesAsPlayersReadThem) {
    // The minus sign doesn't count as a digit, so -123456 gets one comma and -999 none.
    const std::pair<int, QString> amounts[] = {{0, "0"},       {999, "999"},           {1000, "1,000"},
                                               {-999, "-999"}, {-1234, "-1,234"},      {123456, "123,456"},
                                               {-123, "-123"}, {1234567, "1,234,567"}, {-123456, "-123,456"}};
    for (const auto &[amount, text] : amounts)
        EXPECT_EQ(UIUtils::formatAmount(amount), text);
    // Two units are shown and the rest is cut off: 3725 s are 1 h, 2 min and 5 s, and the 5 are
    // lost.
    const std::pair<int, QString> times[] = {{3725, "1h 2m"}, {3600, "1h 0m"}, {59, "0m 59s"}, {754, "12m 34s"}};
    for (const auto &[seconds, text] : times)
        EXPECT_EQ(UIUtils::formatTime(seconds), text);
    // Counts from 0, so 4 is the fifth numeral, and 5 is already past the end.
    EXPECT_EQ(UIUtils::intToRoman(0), "I");
    EXPECT_EQ(UIUtils::intToRoman(4), "V");
    EXPECT_EQ(UIUtils::intToRoman(5), "");
}

TEST(UIUtils, findsTheFrameOfAGauge) {
    EXPECT_EQ(UIUtils::getTargetFrame(0, 10), 1);
    EXPECT_EQ(UIUtils::getTargetFrame(5, 10), 50);
    EXPECT_EQ(UIUtils::getTargetFrame(10, 10), 100);
    // 3 of 11 are 27.27 percent, which is rounded up to 28. Frames start at 1, so an empty gauge
    // gives 1 and not 0.
    EXPECT_EQ(UIUtils::getTargetFrame(3, 11), 28);
    EXPECT_EQ(UIUtils::getTargetFrame(3, 0), 1) << "the server may name no goal";
}

TEST(UIUtils, fitsTheDesignIntoTheStage) {
    const World world(Clock::Mode::ByHand, {});
    EXPECT_EQ(UIUtils::scaleRatio(), 1);
    UIUtils::setStage(std::make_shared<Node>(), {1536, 2048});
    EXPECT_NEAR(UIUtils::scaleRatio(), 2048 / 960., 1e-9) << "the smaller of both";
    // The design is 640 by 960: 1536 / 640 is 2.4 and 2048 / 960 about 2.13, so the height limits
    // the scale.
    EXPECT_NEAR(UIUtils::widthRatio(), 2.4, 1e-9);
    EXPECT_TRUE(UIUtils::useHighResAssets());
}

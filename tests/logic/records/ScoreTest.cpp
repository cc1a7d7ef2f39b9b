/*
 * Checks the points for one answer, the sum over a quiz and the mastery level that points lead to.
 * ScoreFormula turns a time in milliseconds and a combo into points by one of three versions, of
 * which version 2 takes its numbers from a JSON table. A question uses the formula for its own
 * score and passes the combo on to the next answer.
 */
#include "logic/records/MasteryManager.h"
#include "logic/records/Question.h"
#include "platform/World.h"
#include "support/json.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>

namespace {

struct ScoreTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    LogLines logged;
};

} // namespace

TEST_F(ScoreTest, pointsFallWithTheTimeAndRiseWithTheRow) {
    // Pairs of seconds and points, joined by straight lines: 3350 ms is halfway between 1.7 s and
    // 5 s, so 425 points, and combo 1 adds 5 to make 430. Combo 4 first multiplies by 1.5 and then
    // adds 40: 1000 becomes 1540. After the last pair the base is 0, so only the combo's share
    // remains.
    const JsonReader table(json(R"({"points": [[1, 1000], [1.7, 750], [5, 100]], "combo": [0, 5, 10, 20, 40],
                                   "lastComboMultiplier": 1.5})"));
    const struct {
        int version, time, combo, points;
    } cases[]{
        {0, 0, 0, 1100},
        {0, 1000, 0, 1000},
        {0, 1800, 0, 919}, // one less than the exact value: the server rounds
                           // alike
        {0, 4000, 0, 700},
        {0, 10000, 0, 100},
        {0, 2'000'000'000, 0, 100},
        {0, -2'000'000'000, 0, 1100},
        {0, 1000, 4, 10000},
        {0, 4000, 4, 4900},
        {0, 10000, 4, 100},
        {1, 0, 0, 1100},
        {1, 4000, 0, 700},
        {1, 4100, 0, 696},
        {1, 10000, 0, 475},
        {1, 20000, 0, 100},
        {1, 30000, 0, 100},
        {2, 0, 0, 1357}, // the first part goes on to the left
        {2, 1000, 0, 1000},
        {2, 1700, 0, 750},
        {2, 3350, 1, 430},
        {2, 5000, 0, 100},
        {2, 5100, 3, 20},
        {2, 1000, 3, 1020},
        {2, 1000, 4, 1540},
        {2, 5100, 4, 40},
    };
    for (const auto &[version, time, combo, points] : cases)
        EXPECT_EQ((ScoreFormula{version, table}.points(time, combo)), points)
            << "version " << version << ", time " << time << ", combo " << combo;
    // Without a table, version 2 has nothing to count with and gives 0.
    EXPECT_EQ((ScoreFormula{2}.points(0, 4)), 0);
}

TEST_F(ScoreTest, aWholeQuizIsCounted) {
    // A negative time stands for a wrong answer, given at position 2 instead of 1.
    const auto total = [](const std::vector<int> &times) {
        Question question(json(R"({"type": "Title", "answerIndex": 1, "data": []})"));
        int score = 0, combo = 0;
        for (const int time : times) {
            EXPECT_EQ(question.setUserAnswer(time < 0 ? 2 : 1, std::abs(time)), time >= 0);
            // The score uses the combo from before this answer, so it must be computed before the
            // combo is updated.
            score += question.computeUserScore(combo, {});
            combo = question.computeUserCombo(combo);
        }
        return score;
    };
    EXPECT_EQ(total({1300, 2100, -1000, 800, 10000}), 3625);
    EXPECT_EQ(total({2000, 1500, 2800, 4000, 1900}), 16207);
}

TEST_F(ScoreTest, masteryPointsMakeLevels) {
    // Levels begin at 6, 30, 500 and 2000 points among others. 18 points are 12 of the 24 between
    // 6 and 30, hence 50 percent, and one point there is worth 100 / 24 = 4.167. The last level
    // has nothing left to fill.
    const struct {
        int points, level;
        double completion, increment;
    } cases[]{
        {0, 0, 0, 16.667},     {5, 0, 83.333, 16.667}, {6, 1, 0, 4.167},         {18, 1, 50, 4.167}, {30, 2, 0, 1.429},
        {499, 3, 99.75, 0.25}, {500, 4, 0, 0.067},     {1999, 4, 99.933, 0.067}, {2000, 5, 0, 0},    {9000, 5, 0, 0},
    };
    for (const auto &[points, level, completion, increment] : cases) {
        const MasteryItem item = MasteryManager::getMasteryFromXp(points);
        EXPECT_EQ(item.level, level) << points;
        EXPECT_NEAR(item.completion, completion, 0.001) << points;
        EXPECT_DOUBLE_EQ(item.increment, increment) << points;
    }
    // The increment is rounded to three decimals, and six times 16.667 is 100.002, so the level is
    // reached despite the rounding.
    MasteryItem item = MasteryManager::getMasteryFromXp(0);
    for (int won = 0; won < 6; ++won)
        item.doIncrement();
    EXPECT_GE(item.completion, 100) << "a level is won";
}

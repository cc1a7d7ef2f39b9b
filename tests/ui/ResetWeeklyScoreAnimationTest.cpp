/*
 * Checks the summary of a finished week, from the counting to the screen that shows it.
 * challengesWith() turns pairs of scores into challenges, LastWeek adds them up, and the screen
 * shows the sums, then a reward if somebody was beaten, then the home list. The second argument of
 * showResetWeeklyScoreAnimation() says whether fresh scores are still awaited: a waiting screen
 * can be filled or hidden, while one with a result stays until the player leaves.
 */
#include "ui/screens/weekly/ResetWeeklyScoreAnimation.h"

#include "logic/records/PvPStatus.h"
#include "logic/records/ScreenshotData.h"
#include "PlayerOnStage.h"
#include "support/RecordedScreens.h"

#include <gtest/gtest.h>

namespace {

using Scores = std::vector<std::pair<int, int>>; // of the player and of each opponent

ChallengeList challengesWith(const Scores &scores) {
    auto challenges = emptyList<PvPStatus>();
    for (const auto &[own, other] : scores) {
        const auto challenge = std::make_shared<PvPStatus>();
        // The size is read before the challenge is added, so the names count from 1 and the fourth
        // pair belongs to Opponent 4.
        challenge->opponentName = QString("Opponent %1").arg(challenges->size() + 1);
        challenge->userPreviousWeeklyScore = own;
        challenge->opponentPreviousWeeklyScore = other;
        challenges->push_back(challenge);
    }
    return challenges;
}

struct WeekIsOver : testing::Test {
    PlayerOnStage game;

    void show(const Scores &scores) {
        game.screens->showResetWeeklyScoreAnimation(challengesWith(scores), false);
        game.tick(60);
    }
    bool showsResult() const { return bool(game.screens->current<ResetWeeklyScoreAnimation>()); }
};

} // namespace

TEST(LastWeek, countsWhoWasPlayedAndBeaten) {
    struct Case {
        Scores scores;
        int played, opponents, wins, percentage;
    };
    // In the first case 3+3+2+5+4+1 makes 18 games. The pair 0:0 was not played and adds no
    // opponent, so 2 wins out of 3 give 66 percent, rounded down. The last case has no opponents
    // and must give 0 instead of dividing by them.
    for (const Case &c : {Case{{{3, 3}, {2, 5}, {0, 0}, {4, 1}}, 18, 3, 2, 66}, // a tie counts as won
                          {{{0, 2}}, 2, 1, 0, 0},
                          {{{1, 0}, {2, 1}}, 4, 2, 2, 100},
                          {{}, 0, 0, 0, 0}}) {
        const LastWeek week(challengesWith(c.scores));
        EXPECT_EQ(week.gamesPlayed, c.played);
        EXPECT_EQ(week.opponents, c.opponents);
        EXPECT_EQ(week.wins(), c.wins);
        EXPECT_EQ(week.percentage(), c.percentage);
    }
    EXPECT_EQ(LastWeek(nullptr).opponents, 0);
}

TEST_F(WeekIsOver, beatenOpponentsBringPowerUpsAndThenTheHomeListComes) {
    show({{3, 1}, {1, 4}, {2, 2}, {5, 0}});
    game.savePicture("ResetWeeklyScoreAnimation");
    EXPECT_EQ(game.said("gamePlayed.textfield"), "18");
    EXPECT_EQ(game.said("winPanel.amount"), "3");
    EXPECT_EQ(game.said("lostPanel.amount"), "1");
    // Three of four opponents were beaten, the 2:2 among them. That is 75 percent, and the diagram
    // stops at the frame of that number.
    EXPECT_EQ(dynamic_cast<Clip *>(game.find("diagram"))->currentFrame(), 75);
    EXPECT_EQ(game.text("Opponent 4")->name, "textfield");
    game.tap("nextButton");
    game.tick(40);
    game.savePicture("ResetWeeklyScoreAnimationReward");
    EXPECT_EQ(game.said("deleteNumber.textfield"), "3");
    EXPECT_TRUE(showsResult());
    game.tap("exitButton");
    EXPECT_TRUE(game.screens->isPlayScreen());
}

TEST_F(WeekIsOver, withoutAWinThereIsNoReward) {
    show({{0, 3}});
    EXPECT_EQ(game.text("No win this week. But the next cup has already begun!")->parent()->name, "container");
    game.tap("nextButton");
    EXPECT_TRUE(game.screens->isPlayScreen());
}

TEST_F(WeekIsOver, theResultWaitsForTheServerAndThenStaysUntilThePlayerLeaves) {
    const auto known = challengesWith({{1, 0}}), fresh = challengesWith({{2, 0}, {0, 1}});
    game.screens->showResetWeeklyScoreAnimation(known, true);
    game.tick(60);
    EXPECT_FALSE(game.find("gamePlayed")->isShown());
    game.screens->showResetWeeklyScoreAnimation(fresh, false);
    game.tick(60);
    EXPECT_EQ(game.said("gamePlayed.textfield"), "3");
    // A result is on show by now, so neither the older scores, which would make 1 game, nor the
    // request to hide it may change anything.
    game.screens->showResetWeeklyScoreAnimation(known, true);
    game.screens->showResetWeeklyScoreAnimation(known, false);
    game.screens->hideResetWeeklyScoreAnimation(game.hub->session.pvpStatusArray);
    EXPECT_TRUE(showsResult());
    EXPECT_EQ(game.said("gamePlayed.textfield"), "3");

    game.screens->showPlayScreen(game.hub->session.pvpStatusArray);
    game.screens->showResetWeeklyScoreAnimation(known, true);
    game.screens->hideResetWeeklyScoreAnimation(game.hub->session.pvpStatusArray);
    EXPECT_TRUE(game.screens->isPlayScreen()) << "there is nothing to wait for";
}

TEST(ShowingOffTheWeek, takesAPictureWithoutTheButtons) {
    struct Screens final : RecordedScreens {
        void showScreenshotPublishOptions(const ScreenshotData &data) override { published = data; }
        ScreenshotData published;
    };
    const auto screens = std::make_shared<Screens>();
    PlayerOnStage game({640, 960}, screens);
    game.stage.root->addNew<ResetWeeklyScoreAnimation>(challengesWith({{3, 1}, {1, 4}}), false);
    game.tick(60);
    // This spot lies on the button in a stage of 640 by 960. Its colour must differ in the
    // published picture, and the button must be back afterwards.
    const auto colorOfButton = [&](const QImage &picture) { return picture.pixelColor(100, 870); };
    game.stage.draw();
    const QColor button = colorOfButton(game.stage.frame());
    game.tap("showOffButton");
    game.tick(30);
    EXPECT_EQ(screens->published.screenshot.size(), QSize(640, 960));
    EXPECT_NE(colorOfButton(screens->published.screenshot), button);
    EXPECT_EQ(screens->published.description,
              "My week at Trivella\nGames: 9\nOpponents: 2\nWon against: 1\nLost against: 1");
    EXPECT_TRUE(game.find("showOffButton")->isShown());
}

TEST_F(WeekIsOver, theBeatenSlideOnAfterThePictureWasPublished) {
    // Nine pairs of 2:1. The list of the beaten has to keep moving once the screen is back from
    // below another one.
    show(Scores(9, {2, 1}));
    game.screens->stackScreen<Elsewhere>();
    game.screens->showPreviousScreen();
    const auto place = [this] { return game.find("pictureList.container")->window->x(); };
    const double before = place();
    game.tick(30);
    EXPECT_NE(place(), before);
}

TEST_F(WeekIsOver, nothingGoesOnAfterThePlayerHasLeft) {
    const Scores manyWins(9, {2, 1});
    // Up to 60 the player leaves the summary itself. Above that, 60 frames pass before the tap on
    // the button and the rest after it, so 75 means 15 frames into what follows.
    for (const int moment : {3, 15, 39, 50, 75, 82, 90}) {
        game.screens->showResetWeeklyScoreAnimation(challengesWith(manyWins), false);
        const std::weak_ptr<Node> screen = game.screens->current<ResetWeeklyScoreAnimation>();
        game.tick(std::min(moment, 60));
        if (moment > 60) {
            game.tap("nextButton");
            game.tick(moment - 60);
        }
        game.screens->showPlayScreen(game.hub->session.pvpStatusArray);
        // A timer or callback that still held the screen would keep it alive here, and a sound
        // from one that went on without it would be noticed in the next 80 frames.
        EXPECT_TRUE(screen.expired()) << "left after " << moment << " frames";
        game.sounds.names.clear();
        game.tick(80);
        EXPECT_EQ(game.sounds.names, QStringList()) << "left after " << moment << " frames";
    }
}

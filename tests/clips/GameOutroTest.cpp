/*
 * Plays the outro clip on a test stage and checks which labelled part it ends in, how many coin
 * events it sends on the way and that its white flash copies the title. The flags are set before
 * the clip joins the stage, the listeners are added before it plays, and the frames then pass only
 * through explicit ticks. The last test rolls a counter to its next number in the same way.
 */
#include "clips/GameOutro.h"

#include "clips/Clips.h"
#include "clips/WeeklyScoreCounterClip.h"
#include "platform/text/Text.h"
#include "support/GameStage.h"

#include <gtest/gtest.h>

TEST(GameOutro, theOutcomeDecidesWhatFollowsAndHowManyCoinsAreCounted) {
    const struct {
        bool userHasWon, friendIsFB;
        const char *part;
        int coins;
    } cases[]{{true, false, "WhenYouWon", 3},
              {false, false, "WhenYouLost", 1},
              {true, true, "WhenYouWonFB", 0},
              {false, true, "WhenYouLostFB", 0}};
    for (const auto &[userHasWon, friendIsFB, part, coins] : cases) {
        GameStage game;
        const auto outro = Clips::make<GameOutro>("GameOutro");
        outro->userHasWon = userHasWon;
        outro->friendIsFB = friendIsFB;
        game.stage.root->add(outro);
        int counted = 0;
        outro->on("INCREMENT_CASH_AMOUNT", [&] { ++counted; });
        // Either exit event stops the clip, so after the 200 ticks it still stands in the part
        // that was chosen.
        for (const char *event : {"EXIT_WIN", "EXIT_LOST"})
            outro->on(event, [&] { outro->stop(); });
        outro->gotoAndStop(6);
        outro->play();
        game.tick(200);
        EXPECT_EQ(outro->currentLabel(), part);
        EXPECT_EQ(counted, coins) << part;
        EXPECT_FALSE(outro->isPlaying()) << part;
    }
}

TEST(GameOutro, theTitleFlashesInWhite) {
    const GameStage game;
    const auto outro = Clips::make<GameOutro>("GameOutro");
    Text &title = *outro->child("titleBox")->child<Text>("textfield");
    Text &flash = *outro->child("titleBoxWhite")->child<Text>("textfield");
    title.setText("Bonus");
    outro->gotoAndStop("facebookMultiplierWin");
    EXPECT_EQ(flash.text(), "Bonus");
    EXPECT_EQ(flash.format().size, title.format().size);
    EXPECT_EQ(flash.format().color, QColor(Qt::white));
}

TEST(WeeklyScoreCounter, rollsToTheNextNumber) {
    GameStage game;
    const auto counter = Clips::make<WeeklyScoreCounterClip>("WeeklyScoreCounterClip");
    game.stage.root->add(counter);
    counter->setCount(9);
    // Setting nextCount changes nothing on screen by itself: after three ticks the counter still
    // reads 9, and the 10 appears only once play() has run.
    counter->nextCount = 10;
    game.tick(3);
    EXPECT_EQ(GameStage::textsIn(counter), QStringList("9"));
    counter->play();
    game.tick(20);
    EXPECT_EQ(GameStage::textsIn(counter), QStringList("10"));
}

/*
 * Shows the buttons at the end of a quiz and follows where they lead. Depending on the challenges
 * in the session and on the state of the user, show() offers the next challenge, offers a new
 * game, or leaves at once. Leaving runs the cleanup callback, so the tests count cleanups to learn
 * whether and when the screen was left.
 */
#include "ui/screens/result/NextChallengeDisplay.h"

#include "clips/Clips.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/TutorialController.h"
#include "logic/records/PvPStatus.h"
#include "PlayerOnStage.h"

#include <gtest/gtest.h>

namespace {

struct NextChallengeDisplayTest : testing::Test {
    PlayerOnStage game;
    std::shared_ptr<Clip> outro = Clips::make("GameOutro");
    std::optional<NextChallengeDisplay> display;
    int cleanups = 0;

    NextChallengeDisplayTest() {
        outro->x = 320;
        outro->y = 480;
        outro->gotoAndStop(6);
        game.stage.root->add(outro);
    }
    void waitForPlayer(int challenges) {
        for (int i = 0; i < challenges; ++i) {
            const auto challenge = std::make_shared<PvPStatus>();
            challenge->opponentId = QString::number(100 + i);
            // The creator is 42 and the player is 7, so secondPlayerTurn means that it is this
            // player's move. That is what makes the challenge count as waiting.
            challenge->quiz = std::make_shared<Quiz>(
                json(R"({"createdBy": "42", "currentState": "secondPlayerTurn", "questions": []})"), "7");
            game.hub->session.pvpStatusArray->push_back(challenge);
        }
    }
    void show() {
        // A second show() destroys the display before it and starts afresh, while cleanups goes on
        // counting across both.
        display.emplace(outro, nullptr, nullptr, [this] { ++cleanups; });
        display->show();
    }
};

} // namespace

TEST_F(NextChallengeDisplayTest, leadsToTheNextOneThatWaits) {
    waitForPlayer(3);
    show();
    const Node &button = *game.find("challengeCount")->parent()->child("nextButton");
    game.tick(11);
    game.tap(button);
    EXPECT_EQ(cleanups, 0) << "the buttons are still on their way";
    // The buttons take touches from the twelfth frame on: the same tap did nothing after 11.
    game.tick();
    game.savePicture("NextChallengeDisplay");
    EXPECT_EQ(game.said("challengeCount.textfield"), "3");
    EXPECT_FALSE(game.find("createGame")->isShown());
    game.tap(button);
    EXPECT_EQ(cleanups, 1);
    EXPECT_TRUE(game.events().contains("Next Challenge"));
}

TEST_F(NextChallengeDisplayTest, offersANewGameWhenNobodyWaits) {
    show();
    game.tick(13);
    EXPECT_EQ(game.said("createGame.textfield"), "Start a game");
    EXPECT_FALSE(game.find("challengeCount")->isShown());
    game.tap("homeButton");
    EXPECT_EQ(cleanups, 1);
}

TEST_F(NextChallengeDisplayTest, goesHomeAtOnceWhenThereIsNothingToChoose) {
    game.hub->quizController->createGameInARow = 0;
    show();
    EXPECT_EQ(cleanups, 1);
    // With 5 the first reason to leave is gone, so it is the tutorial flag that sends the player
    // home this time.
    game.hub->quizController->createGameInARow = 5;
    game.user->flags[TutorialController::TUTORIAL_KEY] = 1;
    show();
    EXPECT_EQ(cleanups, 2) << "a beginner";
    EXPECT_EQ(game.sounds.names, QStringList());
}

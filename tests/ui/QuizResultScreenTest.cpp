/*
 * Runs the quiz result screen through its stages on simulated time: scores, coins, the week's
 * counters, an optional high score before them and the chat box below. ResultOnStage supplies the
 * challenge and a quiz that is Current, Previous or Waiting, and the kind decides which stages
 * follow. A test shows the screen, waits some seconds, taps a way on and reads texts by node path,
 * so the order and length of the waits matter. Other tests cover or leave the screen midway, or
 * check the arithmetic of QuizOutcome without showing anything.
 */
#include "ui/screens/result/QuizResultScreen.h"

#include "logic/controller/QuizController.h"
#include "logic/records/Friend.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/ClockUIManager.h"
#include "platform/input/Keyboard.h"
#include "ResultOnStage.h"
#include "support/HttpServer.h"
#include "support/unreadableTexts.h"
#include "ui/screens/result/QuizOutcome.h"

#include <gtest/gtest.h>
#include <QKeyEvent>

TEST(QuizResult, canBeRead) {
    const std::pair<const char *, QSize> devices[]{{"en", {640, 960}}, {"de", {640, 1136}}, {"ja", {1536, 2048}}};
    for (const auto &[locale, size] : devices) {
        ResultOnStage run(size);
        Cinema cinema(run);
        run.message = "Nobody beats me at films with rain in them. Nobody!";
        TranslationManager::importTextForLocale(locale);
        // 225'429 seconds ahead gives the clock 2 days, 14 hours, 37 minutes and 9 seconds to
        // show.
        ClockUIManager::instance().initClock(run.world.clock.wallTime() / 1000 + 225'429);
        const auto save = [&run, language = locale](const char *what) {
            run.savePicture(QString("QuizResult-%1-%2").arg(language, what));
            EXPECT_EQ(unreadableTexts(*run.stage.root), "") << language << ' ' << what;
        };

        run.show(QuizKind::Current);
        run.wait(7);
        save("1-films");
        run.tap(*run.find("friendTime"));
        run.wait(1);
        save("2-open");
        run.tap("chatBox.nextButton");
        run.wait(3.4);
        save("3-coins");
        run.wait(5);
        save("4-week");

        // Puts the finished result screen away, so that the next kind of quiz starts on a new one.
        run.screens->replaceScreen<Elsewhere>();
        run.show(QuizKind::Previous);
        run.tick();
        save("5-previous");
        run.tap("container.nextButton");
        run.wait(12);
        save("6-message");

        // A NewHighscore as second argument puts the high score in front; the tap on sharingMC
        // leads on to the ordinary result.
        run.screens->replaceScreen<QuizResultScreen>(run.quiz(QuizKind::Waiting),
                                                     std::make_shared<NewHighscore>(NewHighscore{1840, 6940}));
        run.wait(9);
        save("7-highscore");
        run.tap("sharingMC.tap");
        run.wait(6);
        save("8-waiting");
    }
}

TEST(QuizResult, aTieGoesToWhoeverMadeTheQuiz) {
    const QList<int> all{0, 1, 2, 3, 4}, some{0, 1}, none;
    // A win brings 3 coins and anything else 1, and both double against a friend, to 6 and 2. With
    // two against two the Current quiz is lost and the Previous one won. A Waiting quiz cannot be
    // won yet, so even five against none gives 1 coin.
    const struct {
        QuizKind kind;
        QList<int> mine, theirs;
        bool isFriend, hasWon;
        int coins;
    } cases[]{
        {QuizKind::Current, all, some, false, true, 3},   {QuizKind::Current, some, all, false, false, 1},
        {QuizKind::Current, all, some, true, true, 6},    {QuizKind::Current, some, all, true, false, 2},
        {QuizKind::Current, some, some, false, false, 1}, {QuizKind::Previous, some, some, false, true, 3},
        {QuizKind::Previous, some, some, true, true, 6},  {QuizKind::Previous, none, some, true, false, 2},
        {QuizKind::Waiting, all, none, false, false, 1},
    };
    for (const auto &[kind, mine, theirs, isFriend, hasWon, coins] : cases) {
        ResultOnStage run;
        // Has to be set before the outcome is worked out, as the doubling depends on it.
        run.challenge->isFbFriend = isFriend;
        const QuizOutcome outcome = QuizOutcome::of(*run.quiz(kind, mine, theirs));
        EXPECT_EQ(outcome.hasWon, hasWon) << int(kind) << mine.size() << theirs.size();
        EXPECT_EQ(outcome.coins, coins) << int(kind) << mine.size() << theirs.size();
    }
}

TEST(QuizResult, coinsAndTheWeekFollowAQuizThatBothHavePlayed) {
    ResultOnStage run;
    const auto quiz = run.show(QuizKind::Current);
    run.wait(8);
    EXPECT_EQ(run.said("gameResult.userScore"), QString::number(quiz->getUserScore()));
    EXPECT_EQ(run.said("gameResult.friendsScore"), QString::number(quiz->getOpponentScore()));
    run.tap("chatBox.nextButton");
    // Right after the tap the old amount is still there; the 3 coins for the win are added during
    // the next four seconds.
    EXPECT_EQ(run.said("coinsAmount.textfield"), "1,240");
    run.wait(4);
    EXPECT_EQ(run.said("titleBox.textfield"), "You won!");
    EXPECT_EQ(run.said("coinsAmount.textfield"), "1,243");
    run.wait(3);
    EXPECT_EQ(run.said("opponentCounter.previous.textfield"), "1");
    EXPECT_EQ(run.said("userCounter.next.textfield"), "3");
    // The counter on the screen already says 3, while the record still holds 2. The win is written
    // to the record when Next Turn is tapped, not when it is displayed.
    EXPECT_EQ(run.challenge->userWeeklyScore, 2) << "the player is still looking at it";
    run.tap(*run.text("Next Turn"));
    EXPECT_EQ(run.challenge->userWeeklyScore, 3);
}

TEST(QuizResult, theWeekCountsAWinOnceWhenTheServerHasCountedItMeanwhile) {
    ResultOnStage run;
    const auto quiz = run.show(QuizKind::Current);
    const auto fresh = std::make_shared<PvPStatus>(*run.challenge);
    // Copying the status copies just its pointer to the quiz. The quiz is cloned too, so that
    // completing it here does not alter the one the old status refers to.
    fresh->quiz = std::make_shared<Quiz>(*quiz->getQuiz());
    fresh->quiz->setCompletedState();
    fresh->userWeeklyScore = 3;
    // The newer status arrives while the result is on show and its 3 already includes this win.
    // Both the counter and the record have to stay at 3; adding the win again would make 4.
    quiz->setPvpStatus(fresh);
    run.wait(8);
    run.tap("chatBox.nextButton");
    run.wait(7);
    EXPECT_EQ(run.said("userCounter.next.textfield"), "3");
    run.tap(*run.text("Next Turn"));
    EXPECT_EQ(fresh->userWeeklyScore, 3);
}

TEST(QuizResult, aFriendsBonusWaitsToBeClaimed) {
    ResultOnStage run;
    run.challenge->isFbFriend = true;
    // No answers against two makes this a loss, so there is 1 coin to begin with and the offer
    // doubles it to 2.
    run.show(QuizKind::Current, {}, {0, 1});
    run.wait(8);
    run.tap("chatBox.nextButton");
    // Far longer than the coins need: the offer must still be open, with 1 coin, because it
    // neither runs out nor claims itself.
    run.wait(20);
    EXPECT_EQ(run.said("coinsExplanation.textfield"), "Coins for this game: 1");
    run.tap(*run.text("Double your coins"));
    run.wait(1);
    EXPECT_EQ(run.said("coinsExplanation.textfield"), "Coins for this game: 2");
    EXPECT_EQ(run.said("titleBox.textfield"), "Coin bonus");
    EXPECT_EQ(run.said("coinsAmount.textfield"), "1,241");
    run.wait(1.2);
    EXPECT_EQ(run.said("coinsAmount.textfield"), "1,243");
    // Skipping leads on to the week, where the opponent's count goes from 1 to 2 for the win.
    run.tap(*run.text("Skip"));
    run.wait(1);
    EXPECT_EQ(run.said("opponentCounter.next.textfield"), "2");
}

TEST(QuizResult, anAnsweredQuizIsShownOnceItsCoverIsOpened) {
    ResultOnStage run;
    run.message = "I knew them all, and you know it!";
    // Both counts are zeroed before the screen is shown, which is why the week's counters stay
    // hidden at the end.
    run.challenge->userWeeklyScore = run.challenge->opponentWeeklyScore = 0;
    run.show(QuizKind::Previous, {0}, {1, 2});
    run.wait(10);
    EXPECT_EQ(run.said("previousTextfield"), "Your last game") << "it waits";
    run.tap("container.nextButton");
    run.wait(1);
    // text throws when no such words are on the stage, so the expected exception is the check that
    // the first film has not appeared yet.
    EXPECT_THROW(run.text("Film 0"), std::runtime_error) << "there has to be time to read";
    run.wait(10);
    // Films are numbered from 0, so this is the fifth.
    EXPECT_TRUE(run.text("Film 4"));
    run.tap("chatButton");
    run.wait(1);
    EXPECT_TRUE(run.screens->isChatScreen());
    run.screens->removePopup(); // there is no server to load it from
    run.tap("backButton");
    run.wait(1);
    run.tap(*run.text("Next"));
    run.wait(10);
    EXPECT_FALSE(run.find("userCounter")->isShown()) << "a new week has begun meanwhile";
    run.tap(*run.text("Next Turn"));
    EXPECT_EQ(run.challenge->opponentWeeklyScore, 0) << "the server has counted it";
}

TEST(QuizResult, whatCoversItHoldsItUp) {
    ResultOnStage run;
    const auto quiz = run.show(QuizKind::Current);
    run.wait(2);
    // Two seconds in, the score is still being counted up, and this is the number it has reached.
    const int counted = run.said("gameResult.userScore").toInt();
    run.screens->stackScreen<Elsewhere>();
    // Twenty seconds would be plenty to finish the count. Since the number is unchanged on return,
    // time spent under another screen does not count for this one; stackScreen keeps the screen
    // beneath, whereas replaceScreen would end it.
    run.wait(20);
    run.screens->showPreviousScreen();
    EXPECT_EQ(run.said("gameResult.userScore").toInt(), counted);
    run.wait(6);
    EXPECT_EQ(run.said("gameResult.userScore").toInt(), quiz->getUserScore());
    EXPECT_TRUE(run.find("chatBox")->isShown());
}

TEST(QuizResult, aFriendsInvitationIsNotLostWhileAnotherScreenCoversIt) {
    ResultOnStage run;
    HttpServer server;
    // The answer names this same server as the one to use, so that later requests, such as the
    // finished quiz, arrive here and can be counted.
    server.onOther([&](const HttpServer::Request &) { return QJsonObject{{"serverUrl", server.url("/").toString()}}; });
    Settings::instance().set("CHECK_VERSION_URL", server.url("/version/").toString());
    // The count runs on over both rounds: it goes from 0 to 1 in the first and from 1 to 2 in the
    // second. The wait gives a request time to arrive before it is counted.
    const auto results = [&] {
        run.wait(1);
        return server.count("/quiz/finish/");
    };
    for (const bool isInvited : {true, false}) {
        run.show(QuizKind::Waiting);
        run.hub->quizController->upload.start({}, run.world.clock.wallTime() / 1000, std::make_shared<Friend>());
        run.screens->stackScreen<Elsewhere>();
        // While covered, the upload must hold back, so the count is unchanged: 0 in the first
        // round, and in the second the 1 left over from the first.
        EXPECT_EQ(results(), isInvited ? 0 : 1);
        run.screens->showPreviousScreen();
        if (isInvited)
            run.hub->quizController->fbRequestCompleted("77");
        else
            run.hub->goBackToMenuWithoutRefresh();
        // Both ways out send the result exactly once. A completed request carries the invited id
        // 77 along; going back to the menu sends the result without it. The assertion also makes
        // sure that there is a last request to look at.
        ASSERT_EQ(results(), isInvited ? 1 : 2);
        EXPECT_EQ(server.last("/quiz/finish/").fields["inviteData"].contains("77"), isInvited);
    }
}

TEST(QuizResult, nothingOfItGoesOnOnceItIsLeft) {
    // With 0 to 12 steps the screen is left at 13 moments between 0 and 15.6 seconds, for each of
    // the three kinds. Odd numbers of steps play against a friend, so the bonus is covered too.
    constexpr double STEP = 1.3; // seconds
    for (const QuizKind kind : {QuizKind::Previous, QuizKind::Current, QuizKind::Waiting})
        for (int steps = 0; steps < 13; ++steps) {
            ResultOnStage run;
            run.challenge->isFbFriend = steps % 2;
            run.message = "Hello";
            run.show(kind);
            // A weak pointer does not keep the screen alive. If it has not expired after the
            // replacement, something such as a timer or callback still holds the screen.
            const std::weak_ptr<Node> screen = run.screens->current<QuizResultScreen>();
            for (int i = 0; i < steps; ++i) {
                run.wait(STEP);
                for (const QPointF place : {QPointF(320, 715), QPointF(560, 895)}) { // of the ways on
                    run.touches.press(place);
                    run.touches.release(place);
                }
            }
            run.screens->replaceScreen<Elsewhere>();
            EXPECT_TRUE(screen.expired());
            // Sounds up to here belong to the screen while it was open. Cleared now, the list can
            // only fill from something that still runs during the next 70 seconds.
            run.sounds.names.clear();
            run.wait(70);
            EXPECT_EQ(run.sounds.names, QStringList()) << int(kind) << " after " << steps;
        }
}

TEST(QuizResult, theBoxBelowItTellsWhetherThereIsAChat) {
    // Each case gives the chat's state, all texts of the box in order, the node to tap and the
    // words that must then appear. Without an answer, the tap only has to go through. Of the
    // limit's numbers it is the remaining 2 that is displayed, not the required 5.
    const struct {
        const char *chat;
        QStringList says;
        const char *tapped, *answer;
    } cases[]{
        {R"({"state": "OK"})", {"Your free message for today", "Maya L. is online"}, "chatBox.text", nullptr},
        {R"({"state": "ServiceUnavailable", "limits": {"TimeBetweenMessages": {"interval": 9, "remaining": 9}}})",
         {"Say something", "Maya L. is online"},
         "chatBox.text",
         nullptr},
        {R"({"state": "ServiceUnavailable", "limits": {"UnlockWithChallenges": {"required": 5, "remaining": 2}}})",
         {"Games until you can chat: 2", "Games until you can chat: 2"},
         "moreInfoButton",
         "Chat opens soon"},
        {R"({"state": "UserBlocked"})", {"Your chat is closed", "Why?"}, "whyButton", "Contact us"},
        {R"({"state": "UserFiltered"})", {"Say something"}, "chatBox.text", "No chat here"},
    };
    for (const auto &[chat, says, tapped, answer] : cases) {
        ResultOnStage run;
        // The state has to be in the challenge before the screen is shown with it.
        run.challenge->chatStatus.emplace(json(chat));
        run.show(QuizKind::Waiting);
        run.wait(8);
        EXPECT_EQ(GameStage::textsIn(run.find("chatBox")->shared_from_this()), says) << chat;
        run.tap(tapped);
        run.wait(1);
        if (answer) {
            EXPECT_NO_THROW(run.text(answer)) << chat;
        }
    }
}

TEST(QuizResult, aHighScoreIsSharedOrPassed) {
    ResultOnStage run;
    run.screens->replaceScreen<QuizResultScreen>(run.quiz(QuizKind::Waiting),
                                                 std::make_shared<NewHighscore>(NewHighscore{10, 20}));
    run.wait(10);
    EXPECT_EQ(run.said("newScore.textfield"), "20");
    run.tap("facebookBTN");
    run.wait(1);
    EXPECT_TRUE(run.text("Share on Facebook")) << "nobody is signed in there";
    run.tap("content.closeButton");
    run.wait(1);
    EXPECT_TRUE(run.text("New high score!")) << "sharing does not lead on";
    // The back key passes over the high score to the result beneath, instead of leaving the whole
    // screen.
    QKeyEvent back(QEvent::KeyPress, Qt::Key_Back, {});
    Keyboard::instance().handle(back);
    run.wait(1);
    EXPECT_THROW(run.text("New high score!"), std::runtime_error);
    EXPECT_TRUE(run.find("chatBox")->isShown());
}

TEST(QuizResult, aHighScoreIsPassedWithTheFirstTapOnWordsThatStillMove) {
    ResultOnStage run;
    run.screens->replaceScreen<QuizResultScreen>(run.quiz(QuizKind::Waiting),
                                                 std::make_shared<NewHighscore>(NewHighscore{10, 20}));
    const QString words = "or tap to go on";
    // Steps frame by frame to catch the words as soon as they appear, while they are still moving.
    // Should they not come within 600 frames, text throws below and the test fails.
    for (int frame = 0; frame < 600 && !GameStage::textsIn(run.stage.root).contains(words); ++frame)
        run.tick();
    const QPointF finger = run.text(words)->bounds(run.stage.root.get()).center();
    run.touches.press(finger);
    run.tick(3);
    // Guards the premise: if the words were still under the finger, the release would hit them
    // anyway and the test would show nothing. The tap has to count by where it was pressed.
    ASSERT_FALSE(run.text(words)->bounds(run.stage.root.get()).contains(finger)) << "they have moved on";
    run.touches.release(finger);
    run.wait(1);
    EXPECT_THROW(run.text(words), std::runtime_error);
}

TEST(QuizResult, whileTheOpponentHasToPlayTheWayLeadsToOtherGames) {
    ResultOnStage run;
    Cinema cinema(run);
    // With the opponent still to play there are no coins or week to go through, so the next button
    // swaps the chat box for the offer to start another game.
    run.show(QuizKind::Waiting);
    run.wait(6);
    run.tap("chatBox.nextButton");
    run.wait(1);
    run.savePicture("QuizResultNextChallenge");
    EXPECT_FALSE(run.find("chatBox")->isShown());
    EXPECT_EQ(run.said("createGame.textfield"), "Start a game");
    run.tap("homeButton");
    run.wait(1);
    EXPECT_TRUE(run.screens->isPlayScreen());
}

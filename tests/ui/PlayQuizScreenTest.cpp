/*
 * Plays whole turns on the real screens, with a Projector in place of the video player and a local
 * server that answers every request. load() builds the quiz and opens the loading screen,
 * waitForQuestion ticks until a question can be answered, and answer or play taps the buttons. The
 * Projector keeps the callbacks it is given, so a test can decide when a film becomes ready or
 * stops. The tests then compare the quiz manager's state with what stands on the stage, the sounds
 * heard and the events logged.
 */
#include "ui/screens/play/PlayQuizScreen.h"

#include "logic/controller/QuizController.h"
#include "logic/GameUser.h"
#include "logic/quiz/QuizManager.h"
#include "support/HttpServer.h"
#include "ui/fill.h"
#include "ui/PlayerOnStage.h"

#include <gtest/gtest.h>

namespace {

// Loads all films at once, and tells that one can run as soon as it is asked, unless the test does.
struct Projector final : IVideoManager {
    void bufferVideos(const QStringList &addresses) override {
        // One report per address, made before bufferVideos returns, so the loaded callback must be
        // registered by then.
        for (qsizetype i = 0; i < addresses.size(); ++i)
            loaded();
    }
    void prepareVideo(int position) override {
        prepared = position;
        // A quick film reports within prepareVideo itself. With isQuick off nothing happens until
        // the test calls ready(), which is how slow films are played.
        if (isQuick)
            ready();
    }
    void playVideo(int position) override { running = position; }
    void pauseVideo(int) override { running = -1; }
    void showPlayer() override { isShown = true; }
    void hidePlayer() override { isShown = false; }
    void onVideoLoaded(Callback callback) override { loaded = std::move(callback); }
    void onVideoReady(Callback callback) override { ready = std::move(callback); }
    void onVideoStopped(Callback callback) override { stopped = std::move(callback); }

    bool isQuick = true, isShown = false;
    int prepared = -1, running = -1;
    Callback loaded, ready, stopped;
};

struct PlayQuizScreenTest : testing::Test {
    PlayQuizScreenTest() {
        // PlayerOnStage has pointed CHECK_VERSION_URL to an address of its own. The members are
        // built before this body runs, so the setting below replaces that one.
        server.on("/version/", QJsonObject{{"serverUrl", server.url("/").toString()}});
        server.onOther([](const HttpServer::Request &) { return QJsonObject(); });
        Settings::instance().set("CHECK_VERSION_URL", server.url("/version/").toString());
        game.hub->videoManager = projector;
        // The start for the tests of the delete button, which count down from 3.
        game.user->setPowerups(3);
    }

    // The opponent has played it, and has taken the third choice each time.
    static std::shared_ptr<Quiz> makeQuiz() {
        QStringList movies, questions;
        for (const char *const name : {"Eleven Quiet Bridges", "The Salt Clock", "Last Train to Marrow Bay", "Clara"})
            movies << QString(R"({"id": "%1", "title": "%1", "actor": "Ann %1", "director": "Bob %1"})").arg(name);
        // The right choices are 0, 1, 2, 3 and 0, while the opponent took index 2 each time, so
        // the opponent is right in the third question alone.
        for (const auto &[type, answer] :
             {std::pair("Title", 0), {"Actor", 1}, {"Director", 2}, {"Title", 3}, {"Actor", 0}})
            questions << QString(R"({"type": "%1", "answerIndex": %2, "data": [%3],
                                     "firstUserAnswer": {"answerTime": 3800, "answerIndex": 2}})")
                             .arg(type, QString::number(answer), movies.join(','));
        // The creator is 42 and the turn is the second player's, so it falls to user 7.
        return std::make_shared<Quiz>(json(R"({"createdBy": "42", "currentState": "secondPlayerTurn",
                                               "playlistName": "Rainy Sunday Classics",
                                               "message": "Nobody knows films like I do!", "questions": [)" +
                                           questions.join(',') + "]}"),
                                      "7");
    }
    void load(int userXp = 0) {
        const auto challenge = std::make_shared<PvPStatus>();
        challenge->opponentId = "42";
        challenge->opponentName = "Maya";
        const auto data = makeQuiz();
        data->userXp = userXp;
        quiz = game.hub->quizManager = std::make_shared<QuizManager>(*game.hub, data, challenge);
        quiz->resume();
        game.screens->showQuizLoadingScreen(false);
        game.screens->updateLoadingScreenQuizData(quiz->getLoadingScreenData());
        // The films are asked for last, because the Projector reports them loaded on the spot and
        // the loading screen should be there to count them.
        quiz->samples.loadSamples(*data);
    }
    bool isQuestionOpen() const { return quiz->getHasQuizStarted() && !quiz->getHasAnsweredCurrentQuestion(); }
    void waitForQuestion() {
        // The limit of 300 frames turns a quiz that hangs into a failure instead of an endless
        // loop. An ASSERT leaves just this helper, not the test that called it.
        for (int i = 0; i < 300 && !isQuestionOpen(); ++i)
            game.tick();
        ASSERT_TRUE(isQuestionOpen());
        ASSERT_TRUE(projector->isShown);
        ASSERT_EQ(projector->running, quiz->getCurrentQuestionPosition());
    }
    std::vector<AnswerButton *> answers() const {
        std::vector<AnswerButton *> buttons;
        // The index is the place on the panel, from answer0 to answer3. It is not the index of the
        // choice in the question; that is what AnswerButton::position holds.
        for (int i = 0; i < 4; ++i)
            buttons.push_back(
                dynamic_cast<AnswerButton *>(game.find("slidingQuestions.answer" + QByteArray::number(i))));
        return buttons;
    }
    void answer(bool isRight) {
        const auto buttons = answers();
        game.tap(**std::ranges::find(buttons, isRight, &AnswerButton::isRightAnswer));
    }
    // Answers this many questions from now on, all of them right.
    void play(int questions) {
        // Returns right after the last tap, so whatever follows that answer is still ahead of the
        // caller.
        for (int i = 0; i < questions; ++i) {
            waitForQuestion();
            answer(true);
        }
    }
    QString frameOf(int indicator) const {
        return dynamic_cast<Clip *>(game.find("progress" + QByteArray::number(indicator)))->currentLabel();
    }

    PlayerOnStage game;
    HttpServer server;
    const std::shared_ptr<Projector> projector = std::make_shared<Projector>();
    std::shared_ptr<QuizManager> quiz;
};

} // namespace

TEST_F(PlayQuizScreenTest, aTurnIsPlayedFromTheIntroToTheResult) {
    load(27);
    game.tick(26);
    game.savePicture("PlayQuizScreen");
    waitForQuestion();
    answer(false);
    EXPECT_EQ(frameOf(0), "wrong");
    play(4);
    EXPECT_EQ(frameOf(4), "right");
    game.tick(110); // a new level comes first
    EXPECT_EQ(game.said("easter.correct"), "4");
    EXPECT_EQ(game.said("easter.wrong"), "1");
    EXPECT_EQ(game.said("userScore"), QString::number(quiz->getUserScore()));
    // Reading the events also empties the list. When "Score" is found 60 frames later, it was
    // therefore logged in between, after the celebration of the level had begun.
    EXPECT_FALSE(game.events().contains("Score"));
    game.tick(60);
    EXPECT_TRUE(game.events().contains("Score"));
    // The first 13 sounds in order: the countdown, the wrong answer, the four right ones with
    // their stars, the new level and the ending. Sounds that come later are left out.
    EXPECT_EQ(game.sounds.names.mid(0, 13).join(' '),
              "countDown countDown countDown wrongAnswer good great awesome star1 "
              "fantastic star1 star2 level_up_final endingtwothreeCorrect");
}

TEST_F(PlayQuizScreenTest, theNextQuestionComesAsSoonAsItCan) {
    constexpr double NEVER = 1e9;
    // The next question waits for its film, but at least 2500 and at most 5000 after the answer. A
    // film ready at 1000 is held back to 2500, one ready at 3000 starts at once, and one that
    // stays away is no longer waited for at 5000.
    const struct {
        double ready, next; // after the answer
    } cases[]{{1000, 2500}, {3000, 3000}, {NEVER, 5000}};
    load();
    waitForQuestion();
    // Switched off after the first question is open, since that one still needs a film that is
    // ready at once.
    projector->isQuick = false;
    for (const auto &[ready, next] : cases) {
        const int position = quiz->getCurrentQuestionPosition();
        answer(false);
        const double answered = game.world.clock.now();
        const SlotPtr film = game.world.clock.after(ready, [this] { projector->ready(); });
        while (quiz->getCurrentQuestionPosition() == position)
            game.world.clock.advance(10);
        // The clock moves in steps of 10, so the moment can be met only roughly; 20 leaves room
        // for two steps.
        EXPECT_NEAR(game.world.clock.now() - answered, next, 20);
        // In the last case the call is still pending, and would otherwise wait on the clock until
        // 1e9.
        film->remove();
        projector->ready(); // too late to matter
        waitForQuestion();
    }
}

TEST_F(PlayQuizScreenTest, aNewLevelIsCelebratedBeforeTheNextQuestion) {
    // One XP short of the 30 that give level 2, so the right answers carry the player over the
    // border in the middle of the quiz.
    load(29);
    play(3);
    game.tick(70);
    EXPECT_EQ(quiz->getCurrentQuestionPosition(), 2) << "though the next film could run by now";
    EXPECT_EQ(game.text("More films unlocked!")->name, "textfield");
    waitForQuestion();
    EXPECT_EQ(quiz->getUserMastery().level, 2);
}

// Nothing is left to fly to.
TEST_F(PlayQuizScreenTest, whoHasMasteredAllStillSeesTheScoreRise) {
    load(2000);
    play(3);
    game.tick(30);
    EXPECT_EQ(game.said("userScore"), QString::number(quiz->getUserScore()));
    // The score has risen with three right answers, but the XP stay at the 2000 they started with.
    EXPECT_EQ(quiz->getQuiz()->userXp, 2000);
}

TEST_F(PlayQuizScreenTest, removeTwoLeavesTheRightAnswerAndAWrongOne) {
    load();
    waitForQuestion();
    game.tap("deleteButton");
    game.tap("deleteButton");
    int wrong = 0;
    // Two of the four buttons no longer take touches, and neither may be the right one. Of the two
    // that still do, exactly one is wrong.
    for (const AnswerButton *const button : answers())
        if (button->takesTouches)
            wrong += !button->isRightAnswer;
        else
            EXPECT_FALSE(button->isRightAnswer);
    EXPECT_EQ(wrong, 1);
    EXPECT_EQ(game.user->powerups(), 2) << "once a question";
    EXPECT_EQ(game.sounds.names.last(), "powerUpCrunch");
    answer(true);
    EXPECT_EQ(quiz->getQuestionAt(0).removedAnswers.size(), 2);
    waitForQuestion();
    game.tap("deleteButton");
    EXPECT_EQ(game.user->powerups(), 1);
}

TEST_F(PlayQuizScreenTest, removedAnswersStayRemovedWhenTheQuizIsLoadedAnew) {
    load();
    waitForQuestion();
    game.tap("deleteButton");
    // makeQuiz builds fresh questions that know of no removal. The two removed answers can
    // therefore come only from what the user and the hub have kept since the first load.
    load();
    waitForQuestion();
    EXPECT_EQ(std::ranges::count(answers(), false, &Node::takesTouches), 2);
    game.tap("deleteButton");
    EXPECT_EQ(game.user->powerups(), 2) << "once a question";
    game.savePicture("RemovedBefore");
    answer(true);
    waitForQuestion();
    // The removal belongs to one question; the next has all four choices again.
    EXPECT_EQ(std::ranges::count(answers(), false, &Node::takesTouches), 0);
}

TEST_F(PlayQuizScreenTest, theRightAnswerIsNeverWhereItsPlaceAmongTheChoicesWouldPutIt) {
    const auto data = makeQuiz();
    for (const Question &question : data->questions) {
        std::set<size_t> seen;
        // The places are drawn anew for each panel. With an even draw among three, the chance that
        // 60 tries miss one of them is below one in a billion, so the size of 3 below can be
        // relied upon.
        for (int i = 0; i < 60; ++i) {
            const auto panel = SlidingMultipleChoices::make(question, false);
            const auto buttons = panel->answers();
            const auto right = std::ranges::find(buttons, true, &AnswerButton::isRightAnswer);
            // The position keeps the index among the choices, wherever the button has been put.
            EXPECT_EQ((*right)->position, question.answerPosition);
            seen.insert(size_t(right - buttons.begin()));
        }
        EXPECT_EQ(seen.size(), 3);
        EXPECT_FALSE(seen.contains(size_t(question.answerPosition)));
    }
}

TEST_F(PlayQuizScreenTest, anInterruptedQuizGoesOnWhereItStopped) {
    const auto data = makeQuiz();
    data->questions[0].setUserAnswer(0, 900);
    data->questions[1].setUserAnswer(3, 900);
    // Stored under the opponent's id and before load(), because resume() in there picks the
    // progress up. The first answer, 0, is right; the second is 3 where 1 was right. The quiz goes
    // on at index 2 with one "right" and one "wrong" mark.
    game.user->setQuizProgressWith("42",
                                   {data->toSavedAnswer(data->questions[0]), data->toSavedAnswer(data->questions[1])});
    load();
    waitForQuestion();
    EXPECT_EQ(quiz->getCurrentQuestionPosition(), 2);
    EXPECT_EQ(frameOf(0), "right");
    EXPECT_EQ(frameOf(1), "wrong");
    EXPECT_TRUE(game.find("progress2")->visible);
    EXPECT_FALSE(game.find("progress3")->visible);
}

TEST_F(PlayQuizScreenTest, theTitleIsReadableBesideThePhotosOfBoth) {
    load();
    waitForQuestion();
    const auto buttons = answers();
    // Tapping the opponent's choice puts both photos on one button, which leaves the least room
    // for the title. It is a wrong answer here: the opponent took 2 where 0 is right.
    AnswerButton &same = **std::ranges::find(buttons, true, &AnswerButton::isOpponentAnswer);
    write(same, "textfield", "The Piano Must Go Overboard"); // as long as they get
    game.tap(same);
    game.tick(10);
    game.savePicture("SameAnswer");
    const Text &title = *same.child<Text>("textfield");
    // The text is centred in its field, so half of the unused width lies before the first letter.
    // In a field 400 wide, a text of 300 would start 50 from the left edge.
    const double firstLetter = title.x + (title.width() - title.textWidth()) / 2;
    EXPECT_GT(firstLetter, same.children().back()->bounds(&same).right());
    EXPECT_LT(firstLetter + title.textWidth(), 552) << "where the mark stands";
}

TEST_F(PlayQuizScreenTest, aBeginnerIsShownWhatToDo) {
    game.user->flags = {{"StartTutorial", 1}};
    load();
    game.tick(200);
    // The quiz waits for the tap: even 200 frames do not start a film.
    EXPECT_EQ(projector->running, -1);
    game.savePicture("TutorialStart");
    game.tap(*game.text("Tap the right answer!"));
    waitForQuestion();
    // The film ends while the question is still unanswered; the hint that then appears has to go
    // with the answer.
    projector->stopped();
    game.tick(20);
    game.savePicture("TutorialEnd");
    EXPECT_EQ(game.text("Which film is it?")->name, "bottomTextfield");
    answer(true);
    game.tick(2);
    // text() throws when no such words are on the stage, which makes this the way to say that the
    // hint is gone.
    EXPECT_THROW(game.text("Which film is it?"), std::runtime_error);
}

// The film, the clock and all that was about to happen end with the screen.
TEST_F(PlayQuizScreenTest, thePlayerMayBeTakenAwayAtAnyMoment) {
    // Leaves the screen at 74 different moments, from frame 0 to 657. Steps of 9 keep the run
    // short and still reach the intro, the questions and what comes between them. The progress is
    // cleared first, or a round would resume where the one before had stopped.
    for (int moment = 0; moment < 660; moment += 9) {
        game.user->clearQuizProgressWith("42");
        load(29);
        for (int i = 0; i < moment; ++i) {
            game.tick();
            if (isQuestionOpen())
                answer(true);
        }
        const int position = quiz->getCurrentQuestionPosition();
        game.screens->replaceScreen<Elsewhere>();
        EXPECT_FALSE(projector->isShown) << moment;
        game.sounds.names.clear();
        game.tick(150);
        // A film that becomes ready after the screen has gone must not open a question, make a
        // sound or bring another screen.
        projector->ready();
        game.tick(10);
        EXPECT_EQ(quiz->getCurrentQuestionPosition(), position) << moment;
        EXPECT_EQ(game.sounds.names.join(' '), "") << moment;
        EXPECT_TRUE(game.screens->current<Elsewhere>());
        game.screens->removePopup();
    }
}

TEST_F(PlayQuizScreenTest, theResultOfTheQuizBeforeWaitsUntilThePlayersHaveMet) {
    load();
    game.screens->showResultScreen(quiz, {}, false, true);
    game.tick(5);
    EXPECT_TRUE(game.screens->current<PlayQuizScreen>());
    // After 5 frames the players are still being introduced; after 30 the result has taken over,
    // and the countdown was not heard.
    game.tick(25);
    EXPECT_FALSE(game.screens->current<PlayQuizScreen>());
    EXPECT_EQ(game.sounds.names.count("countDown"), 0);
}

TEST_F(PlayQuizScreenTest, aFrozenTurnIsLoadedAnewWithATap) {
    load();
    const auto frozen = game.screens->current<PlayQuizScreen>();
    game.screens->freezeQuizLoadingScreen();
    game.tick(150);
    game.savePicture("FrozenTurn");
    EXPECT_EQ(game.sounds.names.join(' '), "");
    // The tap loads the turn again from the server, and this tells the controller which opponent
    // it is against.
    game.hub->quizController->dataOpponent = {{"opponentId", "42"}};
    game.tap(*game.text("Tap to start"));
    EXPECT_NE(game.screens->current<PlayQuizScreen>(), frozen);
}

TEST(PlayQuizScreen, fitsATablet) {
    PlayerOnStage game({1536, 2048});
    game.screens->showQuizLoadingScreen(false);
    game.tick(60);
    game.savePicture("PlayQuizScreenOnTablet");
    const QRectF stage(0, 0, 1536, 2048);
    // The panel itself is a holder; the clip of the same name inside it is measured, in the
    // coordinates of the stage.
    for (const auto *const panel : {"userPanel", "friendsPanel"})
        EXPECT_TRUE(stage.contains(game.find(panel)->child(panel)->bounds(game.stage.root.get()))) << panel;
}

TEST_F(PlayQuizScreenTest, theOpponentsMessageLeavesTheirNameFree) {
    const QString message = "Nobody knows films like I do!";
    load();
    game.tick(20);
    const auto *const words = game.text(message), *const name = game.text("Maya");
    ASSERT_TRUE(words && name);
    // Both points are taken to the stage, where y grows downwards: the message has to begin below
    // the line on which the name stands.
    EXPECT_GT(words->toStage().map(QPointF()).y(), name->toStage().map(QPointF(0, name->baseline())).y());
    waitForQuestion();
    EXPECT_FALSE(game.says(message));
}

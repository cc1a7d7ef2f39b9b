/*
 * Plays whole challenges against the test backend and checks that answers, coins, mastery and
 * scores agree on both sides, also when the program ends, requests fail or replies come late. A
 * Device holds what outlives a run: the folder, the user id and the answers given. Opening a run
 * on it starts the game, and destroying that run and opening another stands for a restart.
 * Troubles are queued with server.next before the request that shall meet them goes out. Since the
 * clock moves only by hand, a test decides what has arrived at the time of a check.
 */
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/ShopController.h"
#include "logic/quiz/Playing.h"
#include "logic/records/PowerUp.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

constexpr auto FINISH = "/game/quiz/finish/";

struct Device {
    // The account is made in a short run of its own, which is over when the constructor returns.
    // Later runs find the user in the folder.
    Device(const backend::Backend &server, const QString &email) {
        Playing run(folder.path(), server, email);
        id = run.game().getUserId();
    }
    QTemporaryDir folder;
    QString id;
    // Runs write here through a pointer, so the answers given before and after a restart end up in
    // the same entry for a quiz.
    std::map<qint64, Playing::Answers> answered;
};

struct TurnsTest : testing::Test {
    backend::Backend server;
    // The server has to be declared before the devices, because they create their accounts on it
    // while they are being constructed.
    Device ann{server, "ann@x.org"}, ben{server, "ben@x.org"};

    // The run keeps a pointer to the answers of its device, so the device has to outlive it.
    std::unique_ptr<Playing> open(Device &own, const Device &opponent) {
        auto run = std::make_unique<Playing>(own.folder.path(), server);
        run->opponentId = opponent.id;
        run->answered = &own.answered;
        return run;
    }
    // Goes on until step finds nothing to do, normally at home with the turn on the other side.
    // The run ends here too, so whatever comes next starts from the folder.
    void playTurn(Device &player, const Device &opponent) {
        const auto run = open(player, opponent);
        while (run->step()) {
        }
    }
    // May be called only once the two have a challenge on the server, as the result of the search
    // is dereferenced unchecked.
    backend::Challenge &challenge() { return *server.state.challenge(ann.id, ben.id); }

    // Both sizes are asserted first, which leaves the function on a mismatch, so the loop cannot
    // run past the end of the shorter list.
    static void expectAnswers(const std::vector<backend::Answer> &sent, const Playing::Answers &given) {
        ASSERT_EQ(given.size(), 5) << "each question is asked once";
        ASSERT_EQ(sent.size(), 5);
        for (size_t i = 0; i < sent.size(); ++i)
            EXPECT_EQ(std::pair(sent[i].time, sent[i].index), given[i]);
    }
    // Whenever nothing is under way, player and server have counted the same.
    void compare(Playing &run) {
        if (run.controller().upload.isQuizResultBeingSent())
            return;
        backend::Player &player = *server.state.player(run.game().getUserId());
        EXPECT_EQ(run.user().cash(), player.cash);
        for (const auto &playlist : run.user().getGenres())
            EXPECT_EQ(playlist->user_xp, player.masteryOf(playlist->id)) << playlist->name.toStdString();
        if (run.screens->current == Screens::Pick && run.challenge()) {
            EXPECT_EQ(run.challenge()->userGlobalScore, challenge().wins(player.id));
            EXPECT_EQ(run.challenge()->opponentGlobalScore, challenge().wins(run.opponentId));
        }
    }
};

} // namespace

// The players take turns, and the step at which the program ends shifts from turn to turn, so that
// restarts fall on different screens. The set of screens is checked at the end, since the test
// would prove little if the restarts had missed the important ones.
TEST_F(TurnsTest, noAnswerIsLostOrCountsTwiceHoweverOftenTheGameEnds) {
    std::set<Screens::Screen> ends;
    for (int turn = 0; turn < 10; ++turn) {
        Device &player = turn % 2 ? ben : ann, &opponent = turn % 2 ? ann : ben;
        auto run = open(player, opponent);
        for (int steps = 1; run->step(); ++steps) {
            ASSERT_LT(steps, 100) << "the turn never ends\n" << LogLines::lines.join('\n').toStdString();
            // This happens in turns 3 and 7, both of them ben's.
            const bool isUnheard = turn % 4 == 3 && run->controller().upload.isQuizResultBeingSent();
            if (isUnheard) { // the server gets the answers, but the player does not hear of it
                // The reply is 20 seconds late, but the run is closed after half a second. The
                // next run therefore starts with a result that has counted without its knowing.
                server.next(FINISH, [](const QJsonObject &answer) { return HttpServer::Answer(answer).late(20'000); });
                run->world.clock.advance(500);
            }
            // Turn 0 is interrupted at every 6th step, turn 9 at every 15th.
            if (isUnheard || steps % (6 + turn) == 0) {
                ends.insert(run->screens->current);
                // The old run has to go first. A plain assignment would open the new one while the
                // old one is still alive, and two games would work on the same folder.
                run = nullptr;
                run = open(player, opponent);
            }
            // Set on each pass, because a restart brings back the default of 3. Positions go from
            // 0 to 4, so turn 5 has no wrong answer and the other turns have one.
            run->wrongAnswer = turn % 6;
            run->world.clock.advance(1000);
            compare(*run);
        }
        ASSERT_EQ(run->screens->current, Screens::Home);
        // Whoever ends a turn has made the quiz that now waits for the other, so their answers are
        // the first ones in it. Their answers to the quiz made by the other are the second ones in
        // the previous quiz.
        ASSERT_EQ(challenge().quiz.createdBy, player.id);
        expectAnswers(challenge().quiz.first, player.answered[challenge().quiz.createdAt]);
        if (const auto &previous = challenge().previous)
            expectAnswers(previous->second, player.answered[previous->createdAt]);
    }
    // Ten turns complete nine quizzes: the first turn only makes one, and each later turn
    // completes the one before it. Each of the nine has to bring exactly one win.
    EXPECT_EQ(challenge().wins(ann.id) + challenge().wins(ben.id), 9);
    EXPECT_GT(challenge().wins(ann.id), 0);
    EXPECT_GT(challenge().wins(ben.id), 0);
    for (const auto screen : {Screens::Question, Screens::Reveal, Screens::Ending, Screens::Result, Screens::Home})
        EXPECT_TRUE(ends.contains(screen)) << screen;
}

TEST_F(TurnsTest, playerDataThatComesDuringAQuizChangesNothingAboutIt) {
    const auto run = open(ann, ben);
    run->playUntil(Screens::Reveal);
    const auto quiz = run->game().quizManager;
    const auto refresh = [&] { run->game().homeRefresh->getUserData(HomeRefresh::RETURN); };
    refresh();
    run->world.clock.advance(1000);
    // Shared pointers compare by address, so this asks for the very same quiz, not for an equal
    // one built from the new data.
    EXPECT_EQ(run->game().quizManager, quiz);
    EXPECT_EQ(quiz->getCurrentQuestionPosition(), 0);
    EXPECT_EQ(run->clips->loads, 1) << "it goes on with the clips that it has";
    EXPECT_EQ(quiz->getPvpStatus(), run->challenge());

    // The reply is made before the result is sent, but is held back for 26 seconds. It is still on
    // its way when the player gets home and arrives within the last ten seconds of the test.
    server.next("/game/user/data/", [](const QJsonObject &answer) { return HttpServer::Answer(answer).late(26'000); });
    refresh();
    run->world.clock.advance(100);
    run->playUntil(Screens::Home);
    run->world.clock.advance(1000);
    EXPECT_FALSE(run->challenge()->getIsUserTurn());
    run->world.clock.advance(10'000);
    EXPECT_FALSE(run->challenge()->getIsUserTurn()) << "the answer from before the result is out of date";
}

TEST_F(TurnsTest, aResultThatDoesNotGetThroughIsKeptAndSentWithTheNextRefresh) {
    const HttpServer::Answer broken("broken", 500);
    const auto run = open(ann, ben);
    // Makes the next upload fail, sets it off with the given action, and checks that the five
    // answers are still stored. Returns whether a popup now asks the player what to do.
    const auto failTo = [&](const std::function<void()> &send) {
        server.next(FINISH, broken);
        send();
        run->world.clock.advance(1000);
        EXPECT_EQ(run->user().getQuizProgressWith(ben.id).size(), 5);
        return run->screens->popup.has_value();
    };
    // Three uploads fail in a row: the first one, the repeat after a tap, and the one that goes
    // along with the refresh at home after another tap.
    ASSERT_TRUE(failTo([&] { run->playUntil(Screens::Result); }));
    ASSERT_TRUE(failTo([&] { run->screens->tapPopup(); }));
    EXPECT_FALSE(failTo([&] { run->screens->tapPopup(); })) << "a refresh asks nothing";
    EXPECT_EQ(run->screens->current, Screens::Home);
    // On the device the turn counts as done, even though the server has not accepted the result
    // yet.
    EXPECT_FALSE(run->challenge()->getIsUserTurn());
    const int sent = server.server.count(FINISH);
    run->world.clock.advance(60'000);
    EXPECT_EQ(server.server.count(FINISH), sent) << "until the next one";

    // Going to the menu brings the next refresh. No failure is queued any more, so the kept
    // answers get through and are then removed from the device.
    run->game().goBackToMenu();
    run->world.clock.advance(1000);
    expectAnswers(challenge().quiz.first, ann.answered.begin()->second);
    EXPECT_TRUE(run->user().getQuizProgressWith(ben.id).isEmpty());
}

TEST_F(TurnsTest, aResultWhoseAnswerWasLostNeverCountsForTheNextQuiz) {
    server.rivalsPlayAtOnce();
    const auto run = open(ann, ben);
    run->opponentId = server.catalogue.rivals.front().id;
    // The server has dealt with the request by the time this handler replaces its reply, so the
    // result counts while the player is told of an error.
    server.next(FINISH, [](const QJsonObject &) { return HttpServer::Answer("lost", 500); });
    run->playUntil(Screens::Result);
    run->world.clock.advance(1000);
    ASSERT_TRUE(run->screens->popup);
    const backend::Challenge &challenge = *server.state.challenge(ann.id, run->opponentId);
    ASSERT_TRUE(challenge.previous) << "the rival has answered, and made the next quiz";
    run->screens->tapPopup();
    run->world.clock.advance(1000);
    // The tap sends no second result. It would meet the next quiz, which is waiting for ann again,
    // and her old answers could be taken for answers to that one.
    EXPECT_EQ(server.server.count(FINISH), 1);
    EXPECT_TRUE(challenge.quiz.isTurnOf(ann.id));
    EXPECT_FALSE(run->screens->popup);
    EXPECT_TRUE(run->user().getQuizProgressWith(run->opponentId).isEmpty());
    EXPECT_EQ(run->challenge()->quiz->createdAt, challenge.quiz.createdAt);
    compare(*run);
}

TEST_F(TurnsTest, aQuizThatEndsLateCountsOnlyIfItWasNotPlayedElsewhereMeanwhile) {
    const auto run = open(ann, ben);
    // The flag also serves as an index, so each pass has an opponent of its own: the second rival
    // for true, the first for false.
    for (const bool wasPlayedElsewhere : {true, false}) {
        run->opponentId = server.catalogue.rivals[wasPlayedElsewhere].id;
        run->playUntil(Screens::Reveal);
        backend::Challenge &challenge = *server.state.challenge(ann.id, run->opponentId);
        // Five entries make the server take the quiz for answered, as if ann had played it on
        // another device.
        if (wasPlayedElsewhere)
            challenge.quiz.first.resize(5);
        // More than eleven minutes go by in the middle of the quiz. After that the result may go
        // out only if the server still waits for it, so the number of uploads grows by 0 in the
        // first pass and by 1 in the second.
        run->world.clock.advance(700'000);
        const int sent = server.server.count(FINISH);
        run->playUntil(Screens::Result);
        run->world.clock.advance(1000);
        EXPECT_EQ(server.server.count(FINISH) - sent, !wasPlayedElsewhere);
        EXPECT_FALSE(run->screens->popup);
        EXPECT_TRUE(run->user().getQuizProgressWith(run->opponentId).isEmpty());
        compare(*run);
        run->game().goBackToMenu();
    }
}

TEST_F(TurnsTest, aRefusedResultIsOfferedAgainUnlessItsAnswersAreWrong) {
    const auto run = open(ann, ben);
    const auto refuse = [&](const char *code) { server.next(FINISH, QJsonObject{{"error", code}}); };
    // After this error the answers stay and a tap sends them again. After WrongAnswersFormat,
    // further down, a popup appears as well, but the answers are dropped.
    refuse("UpdateError");
    run->playUntil(Screens::Result);
    run->world.clock.advance(1000);
    ASSERT_TRUE(run->screens->popup);
    EXPECT_EQ(run->user().getQuizProgressWith(ben.id).size(), 5);
    run->screens->tapPopup();
    run->world.clock.advance(1000);
    expectAnswers(challenge().quiz.first, ann.answered.begin()->second);
    EXPECT_FALSE(run->screens->popup);

    run->game().goBackToMenu();
    run->opponentId = server.catalogue.rivals.front().id;
    for (int i = 0; i < 2; ++i) // the game repeats it once by itself
        refuse("WrongAnswersFormat");
    run->playUntil(Screens::Result);
    run->world.clock.advance(1000);
    EXPECT_TRUE(run->screens->popup);
    EXPECT_FALSE(run->controller().upload.isQuizResultBeingSent());
    EXPECT_TRUE(run->user().getQuizProgressWith(run->opponentId).isEmpty());
}

TEST_F(TurnsTest, resultsThatThePlayerHasSeenGoOutAtTheNextStart) {
    // Plays a quiz against a friend of whom only the name is known. The returned id is the one
    // that the quiz got for this opponent, and the server's challenge is found by it later.
    const auto inviteAndPlay = [&](Playing &run, const QString &name) {
        const auto friendRecord = std::make_shared<Friend>();
        friendRecord->firstName = name;
        run.controller().selectGenre({{"inviteData", QJsonObject{{"fbName", name}}}, {"facebook", 1}}, {},
                                     friendRecord);
        run.playUntil(Screens::Result);
        return run.game().quizManager->getOpponentId();
    };
    QStringList invited;
    auto run = open(ann, ben);
    invited << inviteAndPlay(*run, "Cleo"); // the game ends while the player could still invite her
    run = nullptr;
    // Has to be queued before the run is opened, because a kept result goes out during the start.
    server.next(FINISH, HttpServer::Answer("broken", 500));
    run = open(ann, ben);
    run->screens->removePopup();
    invited << inviteAndPlay(*run, "Dora") << inviteAndPlay(*run, "Emma");
    run = nullptr;
    // The return type has to be spelled out as a reference. Otherwise the lambda would return a
    // copy, and the resize below would not reach the state of the server.
    const auto quiz = [&](const QString &opponent) -> backend::Quiz & {
        return server.state.challenge(ann.id, opponent)->quiz;
    };
    quiz(invited[0]).first.resize(5); // played on another device
    const int sent = server.server.count(FINISH);
    run = open(ann, ben);
    run->world.clock.advance(5000);
    // Cleo's quiz already has its five answers on the server, so no request is expected for it.
    EXPECT_EQ(server.server.count(FINISH), sent + 1);
    EXPECT_TRUE(run->user().unsentResults.isEmpty());
    for (const QString &opponent : invited) {
        EXPECT_EQ(quiz(opponent).first.size(), 5);
        EXPECT_FALSE(run->game().pvpController->getPvpStatus(opponent)->getIsUserTurn());
    }
    expectAnswers(quiz(invited[2]).first, ann.answered[quiz(invited[2]).createdAt]);
}

TEST_F(TurnsTest, clipsThatFailLeadToNoOtherOpponent) {
    const auto run = open(ann, ben);
    run->controller().selectGenre({{"random", 1}});
    run->controller().startNewQuiz(run->controller().getShuffledGenres().front()->id);
    // Each time the popup is dropped without a tap, which has the clips loaded again. The
    // challenge has to stay the same one, although the opponent was chosen at random: a new draw
    // would leave a second challenge on the server.
    for (int i = 0; i < 3; ++i) {
        run->world.clock.advance(1000);
        run->clips->failed();
        run->screens->removePopup(); // the player has looked at another window
    }
    run->world.clock.advance(1000);
    EXPECT_EQ(run->screens->loadedClips, 5);
    EXPECT_EQ(server.state.challenges.size(), 1);
}

TEST_F(TurnsTest, whatPopcornHasRemovedStaysRemovedWhenTheGameEnds) {
    auto run = open(ann, ben);
    run->playUntil(Screens::Reveal);
    // One step on from the first reveal is the second question, at position 1.
    run->step();
    run->game().quizManager->usePowerUp();
    const auto removed = run->game().quizManager->getCurrentQuestion()->removedAnswers;
    EXPECT_EQ(removed.size(), 2);
    run->world.clock.advance(1000);
    run = nullptr;
    run = open(ann, ben);
    // The new run takes up the same question. If the removed answers were not stored with the
    // progress, the restart would bring them back.
    run->playUntil(Screens::Question);
    EXPECT_EQ(run->game().quizManager->getCurrentQuestionPosition(), 1);
    EXPECT_EQ(run->game().quizManager->getCurrentQuestion()->removedAnswers, removed);
    // What was removed belongs to one question only, so the following one starts with all its
    // answers.
    run->playUntil(Screens::Reveal);
    run->step();
    EXPECT_TRUE(run->game().quizManager->getCurrentQuestion()->removedAnswers.empty());
}

TEST_F(TurnsTest, aQuizThatIsAskedForDuringTheUploadComesAfterIt) {
    const auto run = open(ann, ben);
    server.next(FINISH, [](const QJsonObject &answer) { return HttpServer::Answer(answer).late(5000); });
    run->playUntil(Screens::Result);
    const int asked = server.server.count("/game/quiz/get/");
    run->controller().selectGenre({{"random", 1}});
    run->controller().startNewQuiz(run->controller().getShuffledGenres().front()->id);
    // The reply to the upload takes 5000 milliseconds. After 4000 the request for the new quiz
    // still has to wait, and after 8000 it has gone out exactly once.
    run->world.clock.advance(4000);
    EXPECT_EQ(server.server.count("/game/quiz/get/"), asked);
    run->world.clock.advance(4000);
    EXPECT_EQ(server.server.count("/game/quiz/get/"), asked + 1);
    EXPECT_EQ(run->screens->loadedClips, 5);
}

TEST_F(TurnsTest, aQuizThatCannotBePlayedLeadsHomeWithAWord) {
    const auto run = open(ann, ben);
    // Makes a handler that takes the proper reply of the server and leaves out one key.
    const auto without = [](const char *key) {
        return [key](QJsonObject answer) -> HttpServer::Answer {
            answer.remove(key);
            return answer;
        };
    };
    // The quiz is there, but has nothing except its maker.
    const auto withoutQuestions = [](QJsonObject answer) -> HttpServer::Answer {
        answer["quiz"] = QJsonObject{{"createdBy", "7"}};
        return answer;
    };
    const std::function<HttpServer::Answer(QJsonObject)> failures[]{
        [](const QJsonObject &) -> HttpServer::Answer {
            return QJsonObject{{"error", "PvpDeleted"}};
        },
        without("quiz"),
        without("opponentId"),
        withoutQuestions,
        [](const QJsonObject &) -> HttpServer::Answer { return "<html>Please log in to this hotspot</html>"; },
    };
    // Each pass has to end at home with the popup tapped away, as the next one sets out from
    // there.
    for (const auto &failure : failures) {
        server.next("/game/quiz/get/", failure);
        run->playUntil(Screens::Loading);
        run->world.clock.advance(1000);
        EXPECT_EQ(run->screens->current, Screens::Home);
        ASSERT_TRUE(run->screens->popup);
        run->screens->tapPopup();
    }
    // After all five failures a proper reply must still lead through a whole quiz, so none of them
    // may have left the challenge unplayable.
    run->playUntil(Screens::Result);
    EXPECT_EQ(run->screens->current, Screens::Result);
}

TEST_F(TurnsTest, aNewOpponentMayBeAFriendWhomOnlyThePlatformKnows) {
    server.state.player(ben.id)->facebookId = "fb-ben";
    // Without this key the reply does not tell which friend the opponent is. The link to the entry
    // in ann's list has to come from the id that belongs to ben's account.
    server.next("/game/quiz/get/", [](QJsonObject answer) {
        answer.remove("opponentFuid");
        return HttpServer::Answer(answer);
    });
    const auto run = open(ann, ben);
    const auto person = std::make_shared<Friend>();
    person->facebookId = "fb-ben";
    run->game().session.friendsArray->push_back(person);
    run->playUntil(Screens::Question);
    EXPECT_TRUE(run->challenge()->isOpponentFriendWithUser);
}

TEST_F(TurnsTest, aSponsorOffersNoPlaylistThatThePlayerHas) {
    server.next("/game/quiz/get/", [](QJsonObject answer) {
        // This is a copy of the nested object, so the changed quiz has to be put back into the
        // answer.
        QJsonObject quiz = answer["quiz"].toObject();
        quiz["interstitial"] = QJsonObject{{"ref", "cinema"}};
        answer["quiz"] = quiz;
        return HttpServer::Answer(answer);
    });
    const auto run = open(ann, ben);
    run->playUntil(Screens::Question);
    EXPECT_TRUE(run->game().quizManager->getQuiz()->interstitial.value().userOwnsPlaylist);
}

TEST_F(TurnsTest, aQuizThatHasEndedBeforeItsResultCouldShowShowsItNextTime) {
    auto run = open(ann, ben);
    run->playUntil(Screens::Ending);
    // The last answer has been given, but the result has not been shown yet.
    run = nullptr;
    run = open(ann, ben);
    run->playUntil(Screens::Result);
    // With all answers stored there is nothing left to play, so no clips are loaded. The highscore
    // must still be recognised as new, although the game was restarted in between.
    EXPECT_EQ(run->clips->loads, 0);
    ASSERT_TRUE(run->screens->newHighscore);
    EXPECT_EQ(run->screens->newHighscore->newScore, run->screens->quiz->getUserScore());
    EXPECT_EQ(run->user().getBestWeeklyScore(), run->screens->quiz->getUserScore());
}

TEST_F(TurnsTest, theTimeOfAnAnswerGoesByTheTicksThatThePlayerHasSeen) {
    const auto run = open(ann, ben);
    run->playUntil(Screens::Question);
    // A tick is 80 milliseconds, and times are given in hundreds: 80 becomes 100, 240 becomes 200
    // and 1040 becomes 1000. The last case, 10080, gives 10000 and not 10100, as that is the
    // longest time.
    for (const auto &[ticks, time] : {std::pair(0, 0), {1, 100}, {3, 200}, {13, 1000}, {126, 10'000}}) {
        run->world.clock.advance(ticks * 80);
        // The five seconds between the two toggles must not count towards the answer time.
        run->game().toggleCurrentSong(true);
        run->world.clock.advance(5000);
        run->game().toggleCurrentSong(false);
        run->controller().onCurrentQuestionAnswered(0);
        EXPECT_EQ(run->game().quizManager->getCurrentAnswerTime(), time);
        run->controller().onGoToNextScreen();
    }
}

TEST_F(TurnsTest, theOpponentAnswersAsFastAsTheyDid) {
    playTurn(ann, ben);
    const auto run = open(ben, ann);
    run->playUntil(Screens::Reveal);
    run->step();
    // This is ann's time for position 1: the second that each step lets pass, and 700 milliseconds
    // on top.
    ASSERT_EQ(run->game().quizManager->getCurrentQuestion()->opponentAnswerTime, 1700);
    const auto answersAfter = [&](int ticks) {
        run->world.clock.advance(ticks * 80);
        return run->screens->opponentAnswers;
    };
    // After 21 ticks 1680 milliseconds have passed, just short of 1700. The next tick makes it
    // 1760 and shows the answer, and a hundred more must not show it again.
    EXPECT_EQ(answersAfter(21), 0) << "the player was faster at the first question";
    EXPECT_EQ(answersAfter(1), 1);
    EXPECT_EQ(answersAfter(100), 1);
}

TEST_F(TurnsTest, thePlayerDecidesHowLongToWaitForClips) {
    const auto run = open(ann, ben);
    run->clips->delay = 300'000;
    run->playUntil(Screens::Loading);
    const auto isAsked = [&](double milliseconds) {
        run->world.clock.advance(milliseconds);
        return run->screens->question.has_value();
    };
    // The player is asked after one minute, and after a No again three minutes later. These waits
    // add up to 242 seconds, so the clips, which take 300, come within the last minute.
    EXPECT_FALSE(isAsked(59'000));
    EXPECT_TRUE(isAsked(2000));
    // Takes the question away before answering it, so that the next check cannot mistake it for a
    // new one.
    std::exchange(run->screens->question, {})->onNo();
    EXPECT_FALSE(isAsked(179'000));
    EXPECT_TRUE(isAsked(2000));
    EXPECT_FALSE(isAsked(60'000)) << "the clips have come";
    EXPECT_EQ(run->screens->loadedClips, 5);
}

TEST_F(TurnsTest, clipsThatFailedAreLoadedAnewUnlessThePlayerHasReadIt) {
    const auto run = open(ann, ben);
    // The first clips would come long after the end of this test, so the five that are counted
    // later are all from the second load.
    run->clips->delay = 300'000;
    run->playUntil(Screens::Loading);
    run->world.clock.advance(1000);
    const int loads = run->clips->loads;
    run->clips->failed();
    EXPECT_TRUE(run->screens->popup);
    run->clips->delay = 100;
    run->screens->removePopup(); // the player has looked at another window
    run->world.clock.advance(1000);
    EXPECT_EQ(run->clips->loads, loads + 1);
    EXPECT_EQ(run->screens->loadedClips, 5);
    // This time the popup is tapped instead of dropped, which leads home.
    run->clips->failed();
    run->screens->tapPopup();
    EXPECT_EQ(run->screens->current, Screens::Home);
}

TEST_F(TurnsTest, playlistsOfTheLastOfferStayAwayAlsoAfterNewDataOfThePlayer) {
    const auto run = open(ann, ben);
    // Two offers can be free of common playlists only if there are enough for both.
    ASSERT_GE(run->user().getGenres().size(), 2 * Genre::MAX_GENRES);
    run->controller().shuffleGenres();
    const auto last = run->controller().getShuffledGenres();
    run->game().homeRefresh->getUserData(HomeRefresh::RETURN);
    run->world.clock.advance(1000);
    run->controller().shuffleGenres();
    // The ids are compared, not the pointers, so the check also holds if the new data has brought
    // new objects for the same playlists.
    for (const auto &playlist : run->controller().getShuffledGenres())
        EXPECT_EQ(std::ranges::find(last, playlist->id, &Genre::id), last.end()) << playlist->name.toStdString();
}

TEST_F(TurnsTest, aPlaylistThatIsAskedForComesFirstAlsoWhenItWasInTheLastOffer) {
    const auto run = open(ann, ben);
    run->controller().shuffleGenres();
    // A copy, because the loop makes new offers while it goes through this one.
    const auto last = run->controller().getShuffledGenres();
    for (const auto &playlist : last) {
        run->controller().shuffleGenres({playlist});
        ASSERT_EQ(run->controller().getShuffledGenres().size(), Genre::MAX_GENRES);
        EXPECT_EQ(run->controller().getShuffledGenres().front(), playlist);
    }
}

TEST_F(TurnsTest, aNewQuizTakesNoAnswersThatOlderVersionsHaveKept) {
    const auto run = open(ann, ben);
    run->playUntil(Screens::Pick);
    // Such a record has an answer and a time, but nothing that ties it to a quiz. It is stored
    // before the quiz is fetched, and the quiz has to begin at its first question all the same.
    run->user().setQuizProgressWith(ben.id, {QJsonObject{{"answerIndex", 1}, {"answerTime", 2000}}});
    run->playUntil(Screens::Question);
    EXPECT_EQ(run->game().quizManager->getCurrentQuestionPosition(), 0);
}

TEST_F(TurnsTest, aResultThatHasNotGotThroughCountsOnceAndGoesBeforeTheNextQuiz) {
    // In the first pass the player taps through the popups, in the second the program is started
    // anew. Both have to lead to the same coins and scores.
    for (const bool shallRestart : {false, true}) {
        SCOPED_TRACE(shallRestart);
        playTurn(ann, ben);
        // Below, the first and the last entry stand for the two quizzes of this pass, so older
        // ones have to go.
        ben.answered.clear();
        auto run = open(ben, ann);
        run->playUntil(Screens::Question); // which books the coins of Ben's last one
        run->world.clock.advance(1000);
        const int coins = run->user().cash(), wins = challenge().wins(ben.id), losses = challenge().wins(ann.id);
        for (int i = 0; i < 3; ++i) // the last one by the home list
            server.next(FINISH, HttpServer::Answer("broken", 500));
        run->playUntil(Screens::Result);
        run->world.clock.advance(1000);
        EXPECT_TRUE(run->screens->popup);
        if (shallRestart) {
            server.next(FINISH, HttpServer::Answer("broken", 500));
            run = nullptr;
            run = open(ben, ann);
        } else {
            run->screens->tapPopup();
            run->world.clock.advance(1000);
            run->screens->tapPopup();
        }
        run->world.clock.advance(1000);
        // These coins are booked on the device alone, as the server has not accepted the result.
        const int earned = run->user().cash() - coins;
        EXPECT_GT(earned, 0);
        const int newWins = run->challenge()->userGlobalScore;
        EXPECT_EQ(newWins + run->challenge()->opponentGlobalScore, wins + losses + 1) << "it counts as played";

        // Both sides start from 100, and the purchase takes 30. The server is left with 70, while
        // the device has to show the coins of the unsent result on top of that.
        server.state.player(ben.id)->cash = 100;
        run->user().setCash(100);
        for (int i = 0; i < 2; ++i)
            server.next(FINISH, HttpServer::Answer("broken", 500));
        EXPECT_TRUE(run->game().shopController->makePowerUpPurchase(
            PowerUp(QJsonObject{{"productId", "popcorn10"}, {"amount", 10}, {"price", 30}})));
        run->world.clock.advance(10'000);
        EXPECT_EQ(run->user().cash(), 70 + earned) << "the server knows only of 70";
        // A failure that no upload has used up would otherwise hit the ones that follow.
        server.forgetNext();

        run->controller().selectGenre({{"opponentId", ann.id}});
        ASSERT_EQ(run->screens->current, Screens::Pick) << "the home list still takes the quiz for finished";
        run->playUntil(Screens::Result);
        run->world.clock.advance(1000);
        // The map is ordered by the time of creation, so the first entry is the kept result and
        // the last one the new quiz. The kept one has to be found in the previous quiz, which
        // shows that it arrived before the new one was made.
        EXPECT_EQ(ben.answered.size(), 2);
        expectAnswers(challenge().previous->second, ben.answered.begin()->second);
        expectAnswers(challenge().quiz.first, ben.answered.rbegin()->second);
        // The server now knows the result as well. What the device had counted in advance must not
        // be added again, neither the win nor the coins.
        EXPECT_EQ(challenge().wins(ben.id), newWins);
        EXPECT_EQ(run->challenge()->userGlobalScore, newWins) << "once";
        EXPECT_EQ(run->user().cash(), 70 + earned);
        run = nullptr;
        playTurn(ann, ben); // who answers, and makes the next one
    }
}

TEST_F(TurnsTest, theCoinsOfThePreviousQuizComeOnceAlsoWhenItsSuccessorIsAskedForAgain) {
    constexpr auto GET = "/game/quiz/get/";
    // In all three cases the server has dealt with the request, but the player does not get the
    // quiz: the reply is late, breaks off or is an error.
    const std::function<HttpServer::Answer(const QJsonObject &)> troubles[]{
        [](const QJsonObject &answer) { return HttpServer::Answer(answer).late(20'000); },
        [](const QJsonObject &answer) { return HttpServer::Answer(answer).cutAt(HttpServer::Answer::FIRST); },
        [](const QJsonObject &) { return HttpServer::Answer("broken", 500); },
    };
    for (const auto &trouble : troubles) {
        // After these two turns ben has completed ann's quiz, and she has yet to get the coins for
        // it.
        playTurn(ann, ben);
        playTurn(ben, ann);
        auto run = open(ann, ben);
        for (int i = 0; i < 2; ++i) // and the repeat that goes out by itself
            server.next(GET, trouble);
        run->controller().selectGenre({{"opponentId", ben.id}});
        run->world.clock.advance(500);
        run = nullptr; // the program ends while the quiz loads
        server.forgetNext();
        run = open(ann, ben);
        // Collects each new value while the quiz is fetched again, looking every 100 milliseconds
        // for five seconds. The first value and one rise are allowed. A third would mean that
        // coins were booked twice or taken back for a while.
        QList<int> coins{run->user().cash()};
        run->controller().selectGenre({{"opponentId", ben.id}});
        for (int i = 0; i < 50; ++i) {
            run->world.clock.advance(100);
            if (run->user().cash() != coins.last())
                coins << run->user().cash();
        }
        EXPECT_LE(coins.size(), 2) << "up, and not back";
        EXPECT_EQ(coins.last(), server.state.player(ann.id)->cash);
    }
}

TEST_F(TurnsTest, theResultForAnInvitedFriendWaitsForTheInvitation) {
    const auto run = open(ann, ben);
    const auto cleo = std::make_shared<Friend>();
    cleo->firstName = "Cleo";
    cleo->lastName = "Day";
    run->controller().selectGenre({{"inviteData", QJsonObject{{"fbName", "Cleo Day"}}}, {"facebook", 1}}, {}, cleo);
    run->playUntil(Screens::Result);
    run->world.clock.advance(1000);
    // The result is held back as long as it is open whom the invitation went to. The completed
    // request brings the id, and the upload then carries it together with the name.
    EXPECT_EQ(server.server.count(FINISH), 0);
    run->controller().fbRequestCompleted("77");
    run->world.clock.advance(1000);
    const auto sent = server.server.last(FINISH).fields["inviteData"];
    EXPECT_TRUE(sent.contains("Cleo Day") && sent.contains("77")) << sent.toStdString();
}

TEST_F(TurnsTest, afterTheirQuizThePlayerGoesOnWithThoseWhoWaitAndThenWithSomebodyNew) {
    Device cleo{server, "cleo@x.org"};
    // Gives ann a second challenge that waits for her, besides the one with ben.
    playTurn(cleo, ann);
    const auto run = open(ann, ben);
    run->playUntil(Screens::Result);
    EXPECT_EQ(run->controller().getPendingChallengeNumber(), 1);
    // As long as a challenge is waiting, this goes on with its opponent. When none is left, as
    // further down, it shows the screen for a new game and uses up one of the chances.
    run->controller().startNewChallengeWithDifferentOpponent();
    EXPECT_EQ(run->screens->current, Screens::Loading);
    run->world.clock.advance(1000);
    ASSERT_TRUE(run->game().quizManager);
    EXPECT_EQ(run->game().quizManager->getOpponentId(), cleo.id);

    run->opponentId = cleo.id;
    // On the way to this screen ann completes the quiz that cleo has made. The result after it
    // belongs to the one that she makes in return.
    run->playUntil(Screens::Pick);
    run->playUntil(Screens::Result);
    const int chances = run->controller().createGameInARow;
    run->controller().startNewChallengeWithDifferentOpponent();
    EXPECT_EQ(run->screens->current, Screens::CreateGame);
    EXPECT_EQ(run->controller().createGameInARow, chances - 1);
}

TEST_F(TurnsTest, aPowerUpThatIsNotThereIsOfferedInTheShop) {
    const auto run = open(ann, ben);
    run->playUntil(Screens::Question);
    run->user().setPowerups(1);
    QuizManager &quiz = *run->game().quizManager;
    quiz.usePowerUp();
    run->world.clock.advance(100);
    EXPECT_EQ(quiz.getPowerUpsCount(), 0);
    EXPECT_EQ(server.server.count("/game/user/powerup/use"), 1);
    EXPECT_FALSE(run->screens->question);
    // Nothing is left for this second use. It has to ask the player and must not send a request,
    // so the count on the server stays at 1.
    quiz.usePowerUp();
    run->world.clock.advance(100);
    EXPECT_TRUE(run->screens->question);
    EXPECT_EQ(server.server.count("/game/user/powerup/use"), 1);
    // The use that failed must not wipe out the mark of the first one, which was for the same
    // question.
    EXPECT_TRUE(quiz.getQuizResult().first().toObject()["usedPowerUp"].toBool());
}

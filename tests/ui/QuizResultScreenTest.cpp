#include "ui/screens/result/QuizResultScreen.h"

#include "clips/GameOutro.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/Friend.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/ClockUIManager.h"
#include "logic/values/PlayerNumbers.h"
#include "platform/input/Keyboard.h"
#include "PlayerOnStage.h"
#include "support/HttpServer.h"
#include "support/unreadableTexts.h"
#include "ui/screens/result/EndingChatBox.h"
#include "ui/screens/result/FacebookNudge.h"
#include "ui/screens/result/QuizOutcome.h"

#include <gtest/gtest.h>
#include <QBuffer>
#include <QKeyEvent>
#include <QPainter>

namespace {

enum class Kind { Previous, Current, Waiting };

struct Result : PlayerOnStage {
    explicit Result(QSize size = {640, 960})
        : PlayerOnStage(size) {
        challenge->opponentId = "42";
        challenge->opponentName = "Maya L.";
        challenge->userWeeklyScore = 2;
        challenge->opponentWeeklyScore = 1;
        challenge->isOpponentOnline = true;
        challenge->chatStatus.emplace(json(R"({"state": "OK"})"));
        hub->session.pvpStatusArray->push_back(challenge);
        CashAmountUIManager::set(1243);
    }

    // The right answers of both are those at these questions; each takes a second.
    std::shared_ptr<QuizManager> quiz(Kind kind, const QList<int> &mine = {0, 1, 2, 4},
                                      const QList<int> &theirs = {0, 2, 3}) {
        const char *const me = "7", *const them = "42";
        const auto answer = [](bool isRight) {
            return QJsonObject{{"answerTime", 1000}, {"answerIndex", int(isRight)}};
        };
        const auto make = [&](const char *creator, const char *state) {
            QJsonArray questions;
            for (int i = 0; i < 5; ++i) {
                const QJsonObject film = films[i];
                QJsonObject question{
                    {"type", "Title"}, {"answerIndex", 1}, {"data", QJsonArray{film, film, film, film}}};
                if (creator == them || kind == Kind::Previous)
                    question["firstUserAnswer"] = answer((creator == me ? mine : theirs).contains(i));
                if (creator == me && kind == Kind::Previous)
                    question["secondUserAnswer"] = answer(theirs.contains(i));
                questions << question;
            }
            return std::make_shared<Quiz>(QJsonObject{{"createdBy", creator},
                                                      {"createdAt", 1700000000},
                                                      {"playlistName", "Rainy Sunday Classics"},
                                                      {"currentState", state},
                                                      {"message", message},
                                                      {"userLevel", 150},
                                                      {"opponentLevel", 60},
                                                      {"questions", questions}},
                                          "7");
        };
        if (kind == Kind::Previous)
            return std::make_shared<QuizManager>(*hub, make(them, "secondPlayerTurn"), challenge,
                                                 make(me, "completed"));
        const auto played = std::make_shared<QuizManager>(
            *hub, kind == Kind::Current ? make(them, "secondPlayerTurn") : make(me, "init"), challenge);
        QJsonArray answers;
        for (int i = 0; i < 5; ++i)
            answers << answer(mine.contains(i));
        user->setQuizProgressWith("42", answers);
        played->resume();
        return played;
    }
    std::shared_ptr<QuizManager> show(Kind kind, const QList<int> &mine = {0, 1, 2, 4},
                                      const QList<int> &theirs = {0, 2, 3}) {
        hub->quizManager = quiz(kind, mine, theirs);
        screens->showResultScreen(hub->quizManager, {}, false, false);
        return hub->quizManager;
    }
    void wait(double seconds) { world.clock.advance(seconds * 1000); }

    const std::shared_ptr<PvPStatus> challenge = std::make_shared<PvPStatus>();
    QString message;
    std::array<QJsonObject, 5> films = [] {
        std::array<QJsonObject, 5> all;
        for (int i = 0; i < 5; ++i)
            all[i] = {{"id", QString::number(i)}, {"title", "Film " + QString::number(i)}};
        return all;
    }();
};

// For pictures that look like the game.
struct Cinema {
    explicit Cinema(Result &result) {
        const struct {
            const char *title, *actor, *director, *color;
        } films[]{{"Last Train to Marrow Bay", "Hester Vane", "Ugo Lamberti", "#C2593A"},
                  {"The Salt Clock", "Idris Okoro", "Pia Nordahl", "#F2A62B"},
                  {"A Comet for Clara", "Lena Bruhn", "Theo Marchetti", "#6B4AA0"},
                  {"The Extraordinarily Long and Winding Road to Eleven Bridges", "Sami Koskela", "", "#2E6F8C"},
                  {"Captain Marzipan", "Rosa Quist", "Bram de Wit", "#D46A8C"}};
        for (int i = 0; i < 5; ++i) {
            const QString path = QString("/%1.jpg").arg(i);
            server.on(path, poster(films[i].color));
            result.films[i] = {{"id", QString::number(i)},
                               {"title", films[i].title},
                               {"actor", films[i].actor},
                               {"director", films[i].director},
                               {"copyright", "© 1987 Marrow Bay Pictures. All rights reserved."},
                               {"picUrl", server.url(path).toString()}};
        }
    }
    static QByteArray poster(QColor color) {
        QImage picture(100, 150, QImage::Format_RGB32);
        QPainter painter(&picture);
        QLinearGradient sky(0, 0, 0, picture.height());
        sky.setColorAt(0, color);
        sky.setColorAt(1, color.darker(300));
        painter.fillRect(picture.rect(), sky);
        painter.setBrush(QColor("#FFE27A"));
        painter.drawEllipse(QPoint(60, 50), 18, 18);
        painter.end();
        QByteArray bytes;
        QBuffer buffer(&bytes);
        picture.save(&buffer, "png");
        return bytes;
    }
    HttpServer server;
};

} // namespace

TEST(QuizResult, canBeRead) {
    const std::pair<const char *, QSize> devices[]{{"en", {640, 960}}, {"de", {640, 1136}}, {"ja", {1536, 2048}}};
    for (const auto &[locale, size] : devices) {
        Result run(size);
        Cinema cinema(run);
        run.message = "Nobody beats me at films with rain in them. Nobody!";
        TranslationManager::importTextForLocale(locale);
        ClockUIManager::instance().initClock(run.world.clock.wallTime() / 1000 + 225'429);
        const auto save = [&run, language = locale](const char *what) {
            run.savePicture(QString("QuizResult-%1-%2").arg(language, what));
            EXPECT_EQ(unreadableTexts(*run.stage.root), "") << language << ' ' << what;
        };

        run.show(Kind::Current);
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

        run.screens->replaceScreen<Elsewhere>();
        run.show(Kind::Previous);
        run.tick();
        save("5-previous");
        run.tap("container.nextButton");
        run.wait(12);
        save("6-message");

        run.screens->replaceScreen<QuizResultScreen>(run.quiz(Kind::Waiting),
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
    const struct {
        Kind kind;
        QList<int> mine, theirs;
        bool isFriend, hasWon;
        int coins;
    } cases[]{
        {Kind::Current, all, some, false, true, 3},   {Kind::Current, some, all, false, false, 1},
        {Kind::Current, all, some, true, true, 6},    {Kind::Current, some, all, true, false, 2},
        {Kind::Current, some, some, false, false, 1}, {Kind::Previous, some, some, false, true, 3},
        {Kind::Previous, some, some, true, true, 6},  {Kind::Previous, none, some, true, false, 2},
        {Kind::Waiting, all, none, false, false, 1},
    };
    for (const auto &[kind, mine, theirs, isFriend, hasWon, coins] : cases) {
        Result run;
        run.challenge->isFbFriend = isFriend;
        const QuizOutcome outcome = QuizOutcome::of(*run.quiz(kind, mine, theirs));
        EXPECT_EQ(outcome.hasWon, hasWon) << int(kind) << mine.size() << theirs.size();
        EXPECT_EQ(outcome.coins, coins) << int(kind) << mine.size() << theirs.size();
    }
}

TEST(QuizResult, coinsAndTheWeekFollowAQuizThatBothHavePlayed) {
    Result run;
    const auto quiz = run.show(Kind::Current);
    run.wait(8);
    EXPECT_EQ(run.said("gameResult.userScore"), QString::number(quiz->getUserScore()));
    EXPECT_EQ(run.said("gameResult.friendsScore"), QString::number(quiz->getOpponentScore()));
    run.tap("chatBox.nextButton");
    EXPECT_EQ(run.said("coinsAmount.textfield"), "1,240");
    run.wait(4);
    EXPECT_EQ(run.said("titleBox.textfield"), "You won!");
    EXPECT_EQ(run.said("coinsAmount.textfield"), "1,243");
    run.wait(3);
    EXPECT_EQ(run.said("opponentCounter.previous.textfield"), "1");
    EXPECT_EQ(run.said("userCounter.next.textfield"), "3");
    EXPECT_EQ(run.challenge->userWeeklyScore, 2) << "the player is still looking at it";
    run.tap(*run.text("Next Turn"));
    EXPECT_EQ(run.challenge->userWeeklyScore, 3);
}

TEST(QuizResult, theWeekCountsAWinOnceWhenTheServerHasCountedItMeanwhile) {
    Result run;
    const auto quiz = run.show(Kind::Current);
    const auto fresh = std::make_shared<PvPStatus>(*run.challenge);
    fresh->quiz = std::make_shared<Quiz>(*quiz->getQuiz());
    fresh->quiz->setCompletedState();
    fresh->userWeeklyScore = 3;
    quiz->setPvpStatus(fresh);
    run.wait(8);
    run.tap("chatBox.nextButton");
    run.wait(7);
    EXPECT_EQ(run.said("userCounter.next.textfield"), "3");
    run.tap(*run.text("Next Turn"));
    EXPECT_EQ(fresh->userWeeklyScore, 3);
}

TEST(QuizResult, aFriendsBonusWaitsToBeClaimed) {
    Result run;
    run.challenge->isFbFriend = true;
    run.show(Kind::Current, {}, {0, 1});
    run.wait(8);
    run.tap("chatBox.nextButton");
    run.wait(20);
    EXPECT_EQ(run.said("coinsExplanation.textfield"), "Coins for this game: 1");
    run.tap(*run.text("Double your coins"));
    run.wait(1);
    EXPECT_EQ(run.said("coinsExplanation.textfield"), "Coins for this game: 2");
    EXPECT_EQ(run.said("titleBox.textfield"), "Coin bonus");
    EXPECT_EQ(run.said("coinsAmount.textfield"), "1,241");
    run.wait(1.2);
    EXPECT_EQ(run.said("coinsAmount.textfield"), "1,243");
    run.tap(*run.text("Skip"));
    run.wait(1);
    EXPECT_EQ(run.said("opponentCounter.next.textfield"), "2");
}

TEST(QuizResult, anAnsweredQuizIsShownOnceItsCoverIsOpened) {
    Result run;
    run.message = "I knew them all, and you know it!";
    run.challenge->userWeeklyScore = run.challenge->opponentWeeklyScore = 0;
    run.show(Kind::Previous, {0}, {1, 2});
    run.wait(10);
    EXPECT_EQ(run.said("previousTextfield"), "Your last game") << "it waits";
    run.tap("container.nextButton");
    run.wait(1);
    EXPECT_THROW(run.text("Film 0"), std::runtime_error) << "there has to be time to read";
    run.wait(10);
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
    Result run;
    const auto quiz = run.show(Kind::Current);
    run.wait(2);
    const int counted = run.said("gameResult.userScore").toInt();
    run.screens->stackScreen<Elsewhere>();
    run.wait(20);
    run.screens->showPreviousScreen();
    EXPECT_EQ(run.said("gameResult.userScore").toInt(), counted);
    run.wait(6);
    EXPECT_EQ(run.said("gameResult.userScore").toInt(), quiz->getUserScore());
    EXPECT_TRUE(run.find("chatBox")->isShown());
}

TEST(QuizResult, aFriendsInvitationIsNotLostWhileAnotherScreenCoversIt) {
    Result run;
    HttpServer server;
    server.onOther([&](const HttpServer::Request &) { return QJsonObject{{"serverUrl", server.url("/").toString()}}; });
    Settings::instance().set("CHECK_VERSION_URL", server.url("/version/").toString());
    const auto results = [&] {
        run.wait(1);
        return server.count("/quiz/finish/");
    };
    for (const bool isInvited : {true, false}) {
        run.show(Kind::Waiting);
        run.hub->quizController->upload.start({}, std::make_shared<Friend>());
        run.screens->stackScreen<Elsewhere>();
        EXPECT_EQ(results(), isInvited ? 0 : 1);
        run.screens->showPreviousScreen();
        if (isInvited)
            run.hub->quizController->fbRequestCompleted("77");
        else
            run.hub->goBackToMenuWithoutRefresh();
        ASSERT_EQ(results(), isInvited ? 1 : 2);
        EXPECT_EQ(server.last("/quiz/finish/").fields["inviteData"].contains("77"), isInvited);
    }
}

TEST(QuizResult, nothingOfItGoesOnOnceItIsLeft) {
    constexpr double STEP = 1.3; // seconds
    for (const Kind kind : {Kind::Previous, Kind::Current, Kind::Waiting})
        for (int steps = 0; steps < 13; ++steps) {
            Result run;
            run.challenge->isFbFriend = steps % 2;
            run.message = "Hello";
            run.show(kind);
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
            run.sounds.names.clear();
            run.wait(70);
            EXPECT_EQ(run.sounds.names, QStringList()) << int(kind) << " after " << steps;
        }
}

TEST(QuizResult, theBoxBelowItTellsWhetherThereIsAChat) {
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
        Result run;
        run.challenge->chatStatus.emplace(json(chat));
        run.show(Kind::Waiting);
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
    Result run;
    run.screens->replaceScreen<QuizResultScreen>(run.quiz(Kind::Waiting),
                                                 std::make_shared<NewHighscore>(NewHighscore{10, 20}));
    run.wait(10);
    EXPECT_EQ(run.said("newScore.textfield"), "20");
    run.tap("facebookBTN");
    run.wait(1);
    EXPECT_TRUE(run.text("Share on Facebook")) << "nobody is signed in there";
    run.tap("content.closeButton");
    run.wait(1);
    EXPECT_TRUE(run.text("New high score!")) << "sharing does not lead on";
    QKeyEvent back(QEvent::KeyPress, Qt::Key_Back, {});
    Keyboard::instance().handle(back);
    run.wait(1);
    EXPECT_THROW(run.text("New high score!"), std::runtime_error);
    EXPECT_TRUE(run.find("chatBox")->isShown());
}

namespace {

// Its dialogs stay open until the test answers them.
struct OpenDialogs final : IFacebook {
    bool isLogIn() const override { return true; }
    Future<QJsonObject> post(const WallPost &post) override { return open("post to " + post.to); }
    Future<QJsonObject> inviteFriends(const QString &, const QStringList &ids, const QJsonObject &) override {
        return open("request to " + ids.join(','));
    }
    Future<QJsonObject> open(const QString &kind) {
        kinds << kind;
        return dialogs.emplace_back();
    }
    QStringList kinds;
    std::vector<TriggerFuture<QJsonObject>> dialogs;
};

struct Nudge : Result {
    Nudge() {
        hub->facebookInterface = facebook;
        challenge->opponentFacebookId = "f42";
        challenge->isOpponentFriendWithUser = true;
        show(Kind::Waiting);
        wait(8);
        events();
        tap("chatBox.nextButton");
    }
    const std::shared_ptr<OpenDialogs> facebook = std::make_shared<OpenDialogs>();
};

} // namespace

TEST(QuizResult, thePlayerComesBackFromPublishingItsPicture) {
    Result run;
    Cinema cinema(run);
    run.hub->facebookInterface = std::make_shared<OpenDialogs>();
    run.show(Kind::Current);
    run.wait(8);
    run.tap("cameraButton");
    run.wait(2);
    run.tap("content.facebookButton");
    run.wait(1);
    run.savePicture("QuizResultPublish");
    EXPECT_TRUE(run.said("imageText").endsWith("Maya L.: 3778"));
    run.tap("backButton");
    run.wait(1);
    EXPECT_TRUE(run.find("cameraButton")->isShown());
    run.tap("chatBox.nextButton");
    run.wait(8);
    EXPECT_TRUE(run.text("Next Turn"));
}

TEST(QuizResult, theOpponentIsToldThroughTheSocialNetwork) {
    Nudge run;
    EXPECT_EQ(run.facebook->kinds, QStringList("post to f42"));
    run.facebook->dialogs[0].fail(LumoSdkErrors::CANCELLED_BY_USER);
    run.wait(1);
    run.tap(*run.text("No")); // not without a message
    run.wait(1);
    ASSERT_EQ(run.facebook->kinds.size(), 2);
    run.wait(60);
    const QStringList events = run.events();
    EXPECT_EQ(events.filter("Facebook Send First").size(), 2) << events.join(", ").toStdString();
    EXPECT_TRUE(events.contains("Create Pvp Display")) << "a dialog without an answer holds nobody up";
    run.facebook->dialogs[1].complete();
    EXPECT_EQ(run.events(), QStringList());
}

TEST(QuizResult, whoDeclinesToTellTheOpponentIsNotAskedAgain) {
    Nudge run;
    run.facebook->dialogs[0].fail(LumoSdkErrors::CANCELLED_BY_USER);
    run.wait(1);
    run.tap(*run.text("Yes"));
    run.wait(1);
    EXPECT_FALSE(run.challenge->nudgeWithFacebook());
    EXPECT_TRUE(run.events().contains("Create Pvp Display"));
}

TEST(QuizResult, whileTheOpponentHasToPlayTheWayLeadsToOtherGames) {
    Result run;
    Cinema cinema(run);
    run.show(Kind::Waiting);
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

TEST(QuizResult, theIdOfARequestIsFound) {
    EXPECT_EQ(FacebookNudge::parseFacebookRequestId("request=12&to%5B0%5D=34"), "12");
    EXPECT_EQ(FacebookNudge::parseFacebookRequestId("to=34"), "");
    EXPECT_EQ(FacebookNudge::parseFacebookRequestId(""), "");
}

/*
 * Plays whole evenings from the sign-up on while the network, the disk, the clock or the phone
 * misbehaves, and checks that the player can still get home and that nothing is lost or doubled.
 * The usual course is to queue a fault for a path or to spoil the files, play a turn, go home and
 * compare the game with the server's record. The tests about requests first collect the paths that
 * the game really asks for and then cross them with the table of faults. The run may be replaced
 * at any time, while the server and the folder stay.
 */
#include "main/Evening.h"
#include "gallery/gameScreens.h"
#include "logic/chat/chatWith.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/PvPStatus.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoMessage.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "platform/device/ApplicationEvents.h"
#include "support/FullDisk.h"

#include <QRegularExpression>
#include <QScopeGuard>

namespace {

using Answer = HttpServer::Answer;

// What can happen to a request.
const std::pair<const char *, std::function<Answer(const QJsonObject &)>> FAULTS[]{
    {"refused",
     [](const QJsonObject &) {
         // The functions are given the answer that the server would have sent. The first four put
         // something else in its place; the others send it, but spoil its way.
         return Answer(QJsonObject{{"error", "Unexpected"}});
     }},
    {"failed", [](const QJsonObject &) { return Answer("", 503); }},
    {"empty", [](const QJsonObject &) { return Answer(""); }},
    {"a hotspot's page", [](const QJsonObject &) { return Answer("<html>Log in first</html>"); }},
    {"lost", [](const QJsonObject &answer) { return Answer(answer).cutAt(Answer::FIRST); }},
    {"cut", [](const QJsonObject &answer) { return Answer(answer).cutAt(9); }},
    {"stalled", [](const QJsonObject &answer) { return Answer(answer).stalledAt(9); }},
    {"late", [](const QJsonObject &answer) { return Answer(answer).late(20'000); }},
    {"without end", [](const QJsonObject &answer) { return Answer(answer).flooding(); }},
    {"without end, and slow", [](const QJsonObject &answer) { return Answer(answer).dripping(); }},
};

// One in so many cases is tried, as all of them take minutes. No factor in common with the number of faults, so that
// each has its turn.
#ifdef NDEBUG
constexpr int SHARE = 1, SHARE_OF_SCREENS = 9;
#else
// There are ten faults. With a share of 7 the cases 7, 14 and 21 fall on "stalled", "a hotspot's
// page" and "refused", and so on through the table. A share of 5 would try "lost" and "without
// end, and slow" again and again and leave out the rest.
constexpr int SHARE = 7, SHARE_OF_SCREENS = 21;
#endif

// In megabytes.
double memoryInUse() {
    QFile status("/proc/self/statm");
    if (!status.open(QIODevice::ReadOnly))
        return 0;
    // The second field is the resident memory in pages, taken as 4096 bytes each: 50,000 pages
    // make 204.8 megabytes. Where the file cannot be opened the result is 0, and a comparison of
    // two such figures says nothing.
    return status.readAll().split(' ').at(1).toDouble() * 4096 / 1e6;
}

int countNodes(const NodePtr &node) {
    int count = 1;
    for (const NodePtr &child : node->children())
        count += countNodes(child);
    return count;
}

} // namespace

TEST_F(Evening, aNewPlayerPlaysAQuizAndComesBack) {
    ASSERT_TRUE(isHome());
    playTurn();
    ann.playUntil(isHome, "homeButton");
    // A new run on the same files. Nobody signs up again, so being at home shows that the account
    // was kept.
    start();
    EXPECT_TRUE(isHome());
    EXPECT_EQ(server.state.player(Game::instance().getUserId())->quizzes, 1);
    EXPECT_EQ(log.lines.filter(QRegularExpression("^\\[(Warn|Error)\\]")).join('\n').toStdString(), "");
}

TEST_F(Evening, theFirstOneEndsWithATalkInAQuickAndInASlowNetwork) {
    for (const quint32 seed : {0, 1, 2, 3, 4}) {
        SCOPED_TRACE(seed);
        // The run is closed before its files go, as it could write to them while it ends. The
        // server keeps its players, which is why each round needs another address.
        run.reset();
        replaceFiles({});
        server.state.devices.clear();
        ann.email = QString("ann%1@x.org").arg(seed); // somebody new
        // Seed 0 plays with the plain network; from 1 on each round puts a new one in place of the
        // last.
        if (seed > 0)
            server.network.emplace(seed);
        start();
        signUp();
        playTurn();
        ann.playUntil(isHome, "homeButton");
        openChat();
        const QString text = "Who has the popcorn, " + QString::number(seed) + '?';
        say(text);
        ann.waitUntil([&] { return heard(text) > 0; });
        // It is not enough that there is a message: the latest must come from the opponent, or
        // Ann's own would count. Before anything is loaded there may be no chat or no message in
        // it.
        const auto hasAnswered = [](const auto &game) {
            const LumoChat *const chat = chatWith(game->opponentId);
            const LumoMessage *const latest = chat ? chat->latestMessage() : nullptr;
            return latest && latest->sender()->id() == game->opponentId;
        };
        ann.waitUntil([&] { return std::ranges::any_of(*Game::instance().session.pvpStatusArray, hasAnswered); });
        EXPECT_EQ(heard(text), 1);
        start();
        goHome();
        EXPECT_EQ(known().quizzes, 1);
    }
}

TEST_F(Evening, aLongEveningFillsNeitherTheScreenNorTheMemory) {
#ifdef NDEBUG
    constexpr int TURNS = 200;
#else
    constexpr int TURNS = 30; // the checkers take their time
#endif
    // The division drops the rest: 200 turns are played as three parts of 66, and 30 as three of
    // 10.
    constexpr int PART = TURNS / 3;
    std::map<int, double> memory;
    std::map<int, int> nodes;
    for (int part = 1; part <= 3; ++part) {
        for (int i = 0; i < PART; ++i) {
            ann.rightAnswers = i % 6;
            playTurn();
        }
        ann.playUntil(isHome, "homeButton");
        run->wait(5000);
        nodes[part] = countNodes(run->stage.root);
        memory[part] = memoryInUse();
        // Cleared after each measurement, so that each figure contains the requests and log lines
        // of one part and the three can be compared.
        server.server.requests.clear(); // they are not the game's, like the lines of the log
        LogLines::lines.clear();
    }
    // The third part is held against the second, as the first still includes what is built up
    // once. 1000 nodes may become 1299, but not 1300.
    EXPECT_LT(nodes[3], nodes[2] * 1.3); // a row for each new rival
#ifdef NDEBUG
    EXPECT_LT(memory[3] - memory[2], 10);
#endif
}

TEST_F(Evening, whateverGoesWrongThePlayerCanGoOnAndNothingIsLost) {
    for (int i = 0; i < 3; ++i)
        playTurn();
    ann.playUntil(isHome, "homeButton");
    const auto paths = asked();
    // With hardly any paths the loops below would pass without having tried much.
    ASSERT_GT(paths.size(), 10);

    int number = 0;
    for (const auto &[path, times] : paths)
        for (const auto &[kind, fault] : FAULTS) {
            if (++number % SHARE != 0)
                continue;
            SCOPED_TRACE(path.toStdString() + " is " + kind);
            server.next(path, fault);
            playTurn();
            // The game also goes to the background and comes back between two turns, so that what
            // it does on these occasions meets the fault's consequences.
            ApplicationEvents::instance().deactivated.dispatch();
            run->wait(2000);
            ApplicationEvents::instance().activated.dispatch();
            playTurn();
            if (number % 3 == 0)
                start();
            goHome();
        }
}

TEST_F(Evening, aSignUpMakesOneAccountWhateverComesOfTheVersionCheck) {
    for (const auto &[kind, fault] : FAULTS) {
        SCOPED_TRACE(kind);
        forgetEverything();
        server.forgetNext();
        for (int attempt = 0; attempt < 2; ++attempt)
            server.next("/version/", fault);
        start();
        signUp();
        goHome();
        EXPECT_EQ(accounts(), 1);
    }
}

TEST_F(Evening, theBackKeyLeadsHomeFromEachScreenWhateverTheServersDo) {
    std::vector<GameScreen> screens;
    const auto startAgain = [&] {
        start();
        goHome();
        // Fetched anew for each run, so that no entry from a run that has ended is shown in the
        // next.
        screens = gameScreens();
    };
    const auto goBack = [&] {
        for (int presses = 0; presses < 10 && !isHome(); ++presses) {
            run->pressKey(Qt::Key_Back);
            run->wait(2000);
        }
        EXPECT_TRUE(isHome()) << GameStage::textsIn(run->stage.root).join(" | ").toStdString();
        // After a failure a fresh run takes over, so that one screen without a way back does not
        // spoil the cases that follow.
        isHome() ? goHome() : startAgain();
    };
    playTurn();
    startAgain();
    int number = 0;
    // Goes by index, since goBack() may replace the whole list while the loop is on its way.
    for (size_t i = 0; screens[i].name != "welcome"; ++i) { // from there on nothing leads home
        SCOPED_TRACE(screens[i].name.toStdString());
        server.server.requests.clear();
        screens[i].show();
        run->wait(3000);
        // Taken before the way back, which makes requests of its own.
        const auto paths = asked();
        goBack();
        for (const auto &[path, times] : paths)
            for (const auto &[kind, fault] : FAULTS) {
                if (++number % SHARE_OF_SCREENS != 0)
                    continue;
                SCOPED_TRACE(path.toStdString() + " is " + kind);
                server.forgetNext();
                for (int attempt = 0; attempt < 2; ++attempt)
                    server.next(path, fault);
                screens[i].show();
                // Five minutes, far beyond the 20 seconds of a late answer, so that the game has
                // time to give up or try again.
                run->wait(300'000);
                goBack();
            }
    }
}

TEST_F(Evening, aDamagedFileTakesNothingFromThePlayer) {
    constexpr int HIT = 99;
    const std::pair<const char *, std::function<QByteArray(const QByteArray &)>> damages[]{
        {"empty", [](const QByteArray &) { return QByteArray(); }},
        {"cut", [](const QByteArray &whole) { return whole.left(whole.size() / 2); }},
        {"overwritten", [](QByteArray whole) { return whole.replace(whole.size() / 3, HIT, QByteArray(HIT, 'x')); }},
        {"unreadable", {}},
    };
    playTurn();
    goHome();
    run->wait(60'000); // in which she opens the mail that verifies her address
    const QString player = known().id;
    run.reset();
    const auto whole = files();
    ASSERT_GT(whole.size(), 3);
    for (const auto &[name, bytes] : whole)
        for (const auto &[kind, damage] : damages) {
            SCOPED_TRACE(name.toStdString() + " is " + kind);
            auto damaged = whole;
            if (damage)
                damaged[name] = damage(bytes);
            else
                damaged.erase(name);
            replaceFiles(damaged);
            // A folder takes the file's name, so that it can be neither read nor written as a
            // file. It has to come after replaceFiles(), which removes everything in the folder.
            if (!damage)
                QDir(folder.path()).mkdir(name);
            start();
            goHome();
            EXPECT_EQ(known().id, player);
            run.reset();
        }
}

TEST_F(Evening, aFullDiskStopsNobody) {
    {
        const FullDisk full;
        playTurn();
        goHome();
        start();
        goHome();
        playTurn();
    }
    start();
    goHome();
    playTurn();
}

TEST_F(Evening, aDeviceMayGoByAnotherTimeThanItsServers) {
    constexpr double DAY = 86400;
    // The difference is shared by the whole process and would otherwise reach the tests that
    // follow, even when this one is left early.
    const auto setRight = qScopeGuard([] { backend::deviceAhead = 0; });
    for (const double difference : {-DAY, 365 * DAY, 0.}) {
        SCOPED_TRACE(difference);
        Clock &clock = run->world.clock;
        // The running clock is moved by the change alone: first by -86,400 seconds, then by
        // 31,622,400, as it has to make up the day as well, and at last by -31,536,000 back to the
        // server's time.
        const double change = difference - std::exchange(backend::deviceAhead, difference);
        clock.setWallTime(clock.wallTime() + qint64(change * 1000));
        for (int turn = 0; turn < 2; ++turn) {
            playTurn();
            goHome();
        }
        start();
        goHome();
    }
}

TEST_F(Evening, aNightAsleepInTheMiddleOfAQuizLosesNothing) {
    constexpr double NIGHT = 8 * 3600'000;
    // Falls asleep at the first, third and fifth question, with the question open.
    for (int question = 0; question < 5; question += 2) {
        ann.playUntil([&] {
            return AutoPlayer::isQuestionOpen() &&
                   Game::instance().quizManager->getCurrentQuestionPosition() == question;
        });
        ApplicationEvents::instance().deactivated.dispatch();
        run->wait(NIGHT);
        ApplicationEvents::instance().activated.dispatch();
    }
    playTurn();
    goHome();
    EXPECT_EQ(known().quizzes, 1);
    // Five taps for five questions: no answer had to be given twice after a night.
    EXPECT_EQ(run->answers, 5);
}

TEST_F(Evening, secretsStayWhereTheyBelong) {
    run->wait(60'000); // in which she opens the mail that verifies her address
    LoginService::instance().logInWithEmail(EMAIL, "Rosebud");
    playTurn();
    openChat();
    say("Good night!");
    QStringList secrets = known().tokens;
    secrets << known().passwordHash << "Rosebud";
    // Each secret must be there and have at least 7 characters, as "Rosebud" has. A missing or
    // very short one would make the searches below meaningless.
    ASSERT_EQ(secrets.filter(QRegularExpression("^.{7,}$")).size(), known().tokens.size() + 2);
    run.reset();
    auto left = files();
    EXPECT_FALSE(left["data.db"].contains("Rosebud"));
    for (const char *const signedIn : {"data.db", "lumoMyUserData.amf"}) // by whose tokens she stays so
        left.erase(signedIn);
    for (const QString &secret : secrets) {
        EXPECT_EQ(log.lines.filter(secret).join('\n').toStdString(), "");
        for (const auto &[name, bytes] : left)
            EXPECT_FALSE(bytes.contains(secret.toUtf8())) << qPrintable(name);
    }
}

TEST_F(Evening, aMessageIsSaidOnceWhateverHappensToItsAnswers) {
    playTurn();
    const QString chat = "/platform/api/contact/id/" + server.state.contacts.begin()->first + "/message/send";
    for (const QString &path : {QString("/game/chat/"), chat})
        for (const auto &[kind, fault] : FAULTS) {
            SCOPED_TRACE(path.toStdString() + " is " + kind);
            known().powerups = 100; // each message costs one
            server.forgetNext();
            start();
            openChat();
            // The number makes the text differ from those of the cases before, so that heard()
            // counts this message alone.
            const QString text = "Popcorn " + QString::number(texts);
            for (int attempt = 0; attempt < 2; ++attempt)
                server.next(path, fault);
            say(text);
            const auto isGivenBack = [&] {
                run->wait(300'000);
                return run->says(text);
            };
            // Each try first waits five minutes, then looks whether the text is in the field
            // again. Sending it from there with an empty text does not count as a new message.
            // After five tries it must have got through.
            for (int tries = 0; tries < 5 && isGivenBack(); ++tries)
                say({});
            // Also after "lost" and "cut", where the sender learns nothing of a message that may
            // have arrived.
            EXPECT_EQ(heard(text), 1);
        }
}

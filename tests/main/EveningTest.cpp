#include "logic/Game.h"
#include "logic/GameUser.h"
#include "logic/IScreenManager.h"
#include "main/AutoPlayer.h"
#include "main/Play.h"
#include "platform/device/ApplicationEvents.h"
#include "support/LogLines.h"

#include <ctime>
#include <gtest/gtest.h>
#include <QFile>
#include <QRegularExpression>
#include <QTemporaryDir>

namespace {

using Answer = HttpServer::Answer;

// What can happen to a request.
const std::pair<const char *, std::function<Answer(const QJsonObject &)>> FAULTS[]{
    {"refused",
     [](const QJsonObject &) {
         return Answer(QJsonObject{{"error", "Unexpected"}});
     }},
    {"failed", [](const QJsonObject &) { return Answer("", 503); }},
    {"cut", [](const QJsonObject &answer) { return Answer(answer).cutAt(9); }},
    {"stalled", [](const QJsonObject &answer) { return Answer(answer).stalledAt(9); }},
    {"late", [](const QJsonObject &answer) { return Answer(answer).late(20'000); }},
};

// The whole game as a player finds it, from the first start on.
struct Evening : testing::Test {
    Evening() {
        server.rivalsPlayAtOnce();
        run->choose("emailButton");
        run->type("emailTextfield", "ann@x.org");
        run->choose("goButton");
        run->chooseText("Yes");
    }
    static bool isHome() { return Game::instance().screenManager->isPlayScreen(); }
    int results() const { return server.server.count("/game/quiz/finish/"); }
    // Whether the player sees at home what the server knows.
    bool agrees() {
        const auto &user = Game::instance().getUser();
        const backend::Player *const known = user ? server.state.player(user->id) : nullptr;
        return isHome() && known && user->cash() == known->cash && user->powerups() == known->powerups;
    }
    static double processorTime() { return double(std::clock()) / CLOCKS_PER_SEC; }
    // In megabytes.
    static double memoryInUse() {
        QFile status("/proc/self/statm");
        if (!status.open(QIODevice::ReadOnly))
            return 0;
        return status.readAll().split(' ').at(1).toDouble() * 4096 / 1e6;
    }
    static int countNodes(const NodePtr &node) {
        int count = 1;
        for (const NodePtr &child : node->children())
            count += countNodes(child);
        return count;
    }

    const LogLines log;
    QTemporaryDir folder;
    backend::Backend server;
    std::optional<Play> run{std::in_place, server, folder.path()};
    AutoPlayer ann{*run};
};

} // namespace

TEST_F(Evening, aNewPlayerPlaysAQuizAndComesBack) {
    ASSERT_TRUE(isHome());
    ann.playUntil([&] { return results() == 1; });
    ann.playUntil(isHome, "homeButton");
    run.emplace(server, folder.path());
    EXPECT_TRUE(isHome());
    EXPECT_EQ(server.state.player(Game::instance().getUserId())->quizzes, 1);
    EXPECT_EQ(log.lines.filter(QRegularExpression("^\\[(Warn|Error)\\]")).join('\n').toStdString(), "");
}

TEST_F(Evening, theLastTurnOfALongEveningCostsWhatTheFirstDid) {
#ifdef NDEBUG
    constexpr int TURNS = 200;
#else
    constexpr int TURNS = 30; // the checkers take their time
#endif
    constexpr int PART = TURNS / 3;
    std::map<int, double> times, memory;
    std::map<int, int> nodes;
    for (int part = 1; part <= 3; ++part) {
        const double start = processorTime();
        for (int i = 0; i < PART; ++i) {
            ann.rightAnswers = i % 6;
            ann.playUntil([&, turns = results()] { return results() > turns; });
        }
        times[part] = processorTime() - start;
        ann.playUntil(isHome, "homeButton");
        run->wait(5000);
        nodes[part] = countNodes(run->stage.root);
        memory[part] = memoryInUse();
        server.server.requests.clear(); // they are not the game's, like the lines of the log
        LogLines::lines.clear();
    }
    EXPECT_LT(times[3], times[2] * 1.5);
    EXPECT_LT(nodes[3], nodes[2] * 1.3); // a row for each new rival
#ifdef NDEBUG
    EXPECT_LT(memory[3] - memory[2], 10);
#endif
}

TEST_F(Evening, whateverGoesWrongThePlayerCanGoOnAndNothingIsLost) {
#ifdef NDEBUG
    constexpr int SHARE = 1;
#else
    constexpr int SHARE = 4;  // of the faults, as the checkers take their time
#endif
    const auto playTurn = [this] { ann.playUntil([this, turns = results()] { return results() > turns; }); };
    for (int i = 0; i < 3; ++i)
        playTurn();
    ann.playUntil(isHome, "homeButton");
    std::set<QString> paths;
    for (const auto &request : server.server.requests)
        if (request.path.startsWith("/game/") || request.path.startsWith("/platform/"))
            paths.insert(request.path);
    ASSERT_GT(paths.size(), 10);

    int number = 0;
    for (const QString &path : paths)
        for (const auto &[kind, fault] : FAULTS) {
            if (++number % SHARE != 0)
                continue;
            SCOPED_TRACE(path.toStdString() + " is " + kind);
            server.next(path, fault);
            playTurn();
            ApplicationEvents::instance().deactivated.dispatch();
            run->wait(2000);
            ApplicationEvents::instance().activated.dispatch();
            playTurn();
            if (number % 3 == 0)
                run.emplace(server, folder.path());
            ann.playUntil([this] { return agrees(); }, "homeButton");
        }
}

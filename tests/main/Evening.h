#pragma once
#include "clips/AnswerButton.h"
#include "logic/Game.h"
#include "logic/GameUser.h"
#include "logic/IScreenManager.h"
#include "main/AutoPlayer.h"
#include "main/Onlooker.h"
#include "main/Play.h"
#include "PlayedRealtime.h"
#include "state/Time.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QDir>

// A run of the game that can end in the middle of what the player does.
class MortalGame final : public Play {
public:
    struct Ended {};

    using Play::Play;
    void tap(const Node &node) override {
        answers += AutoPlayer::isQuestionOpen() && dynamic_cast<const AnswerButton *>(&node);
        Play::tap(node);
        if (--tapsLeft == 0)
            throw Ended();
    }
    using Play::tap;
    void wait(double milliseconds) override {
        Play::wait(milliseconds);
        if (shouldEnd && shouldEnd())
            throw Ended();
    }

    int tapsLeft = 0;
    std::function<bool()> shouldEnd;
    int answers = 0; // that were tapped
};

// The whole game as a player finds it, from the first start on.
struct Evening : testing::Test {
    static constexpr auto EMAIL = "ann@x.org";

    Evening() {
        server.rivalsPlayAtOnce();
        signUp();
    }

    // Nobody has heard of the player yet.
    void forgetEverything() {
        run.reset();
        server.state.players.clear();
        server.state.devices.clear();
        replaceFiles({});
    }
    int accounts() const {
        return int(std::ranges::count_if(server.state.players, [](const auto &entry) {
            return entry.second.emails.contains(EMAIL) || entry.second.waitingEmail == EMAIL;
        }));
    }
    MortalGame &start() {
        const qint64 last = run ? qint64(backend::now()) * 1000 : 0; // time goes on from there
        run.emplace(server, folder.path(), QSize(640, 960), [this, last](World &world) {
            const qint64 now = last > 0 ? last : world.clock.wallTime();
            world.clock.setWallTime(now + qint64(backend::deviceAhead * 1000));
            equip(world);
        });
        run->world.add<Onlooker>([](const QString &fault) { ADD_FAILURE() << fault.toStdString(); });
        return *run;
    }
    // The services of the phone.
    virtual void equip(World &world) {
        world.add<RealtimeBridge, PlayedRealtime>(); // so that a rival's answer comes while the chat is open
    }
    // What the game has left on the device.
    std::map<QString, QByteArray> files() const {
        std::map<QString, QByteArray> files;
        for (const QString &name : data().entryList(QDir::Files | QDir::Hidden)) {
            QFile file(data().filePath(name));
            EXPECT_TRUE(file.open(QIODevice::ReadOnly));
            files[name] = file.readAll();
        }
        return files;
    }
    void replaceFiles(const std::map<QString, QByteArray> &files) const {
        data().removeRecursively();
        QDir().mkpath(folder.path());
        for (const auto &[name, bytes] : files) {
            QFile file(data().filePath(name));
            EXPECT_TRUE(file.open(QIODevice::WriteOnly));
            file.write(bytes);
        }
    }

    // Again and again, until it has worked.
    void signUp() {
        const auto isAsked = [this] { return ann.reach("emailTextfield") || ann.reach("YES_BTN"); };
        for (int steps = 0; steps < 20; ++steps) {
            ann.playUntil([&] { return isHome() || isAsked(); }, "emailButton");
            run->wait(1000); // until the page stands still
            if (isHome())
                return;
            if (ann.reach("YES_BTN")) {
                ann.choose("YES_BTN");
            } else if (const Node *const field = ann.reach("emailTextfield")) {
                if (!run->says(ann.email))
                    run->type(*field, ann.email);
                ann.choose("goButton");
            }
            run->wait(run->says("Loading…") ? 300'000 : 10'000); // or until the mail is there that verifies her address
        }
        FAIL() << "There is no way in";
    }
    static bool isHome() { return Game::instance().screenManager->isPlayScreen(); }
    int results() const { return server.server.count("/game/quiz/finish/"); }
    void playTurn() {
        ann.playUntil([this, turns = results()] { return results() > turns; });
    }
    // As the server knows Ann.
    backend::Player &known() {
        const auto &user = Game::instance().getUser();
        backend::Player *const player = user ? server.state.player(user->id) : nullptr;
        return player ? *player : _nobody;
    }
    // Until she sees there what the server knows.
    void goHome() {
        while (!isHome() && ann.reach("backButton")) {
            ann.choose("backButton");
            run->wait(1000);
        }
        ann.playUntil(
            [this] {
                const auto &user = Game::instance().getUser();
                return isHome() && !known().id.isEmpty() && user->cash() == known().cash &&
                       user->powerups() == known().powerups;
            },
            "homeButton");
    }

    void openChat() {
        goHome();
        ann.playUntil([this] { return ann.reach("ChatTextInput") != nullptr; }, "friendsPicture");
        run->wait(2000);
    }
    void say(const QString &text) {
        run->type(ann.await("ChatTextInput"), text);
        texts += !text.isEmpty(); // or it is one that was given back
        run->pressKey(Qt::Key_Return);
        run->wait(1000);
        if (ann.reach("YES_BTN")) // it costs a power-up
            ann.choose("YES_BTN");
        run->wait(1000);
    }
    // How often each path of the two servers was asked for.
    std::map<QString, int> asked() const {
        std::map<QString, int> paths;
        for (const auto &request : server.server.requests)
            if (request.path.startsWith("/game/") || request.path.startsWith("/platform/"))
                ++paths[request.path];
        return paths;
    }
    // How often somebody has got this text.
    int heard(const QString &text) const {
        int count = 0;
        for (const auto &[id, contact] : server.state.contacts)
            count += int(std::ranges::count(contact.messages, text, &backend::Message::text));
        return count;
    }

    int texts = 0; // that she has sent

    const LogLines log;
    QTemporaryDir folder;
    backend::Backend server;
    std::optional<MortalGame> run;
    AutoPlayer ann{start()};

private:
    QDir data() const { return folder.path(); }
    backend::Player _nobody;
};

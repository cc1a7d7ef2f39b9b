#pragma once
#include "Backend.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "lumosdk/services/login/LoginService.h"
#include "main/Main.h"
#include "platform/text/Text.h"
#include "support/GameStage.h"

// The next request on the path takes effect, and nobody hears of it: neither is the repeat answered that goes out by
// itself.
inline void loseAnswers(backend::Backend &server, const QString &path) {
    for (int i = 0; i < 2; ++i)
        server.next(path,
                    [](const QJsonObject &made) { return HttpServer::Answer(made).cutAt(HttpServer::Answer::FIRST); });
}

// One run of the whole game, played by taps and keys. The next run finds what it has left in the folder.
class Play : public GameStage {
public:
    // The device may get its services and settings before the game starts.
    Play(const backend::Backend &server, const QString &folder, QSize size = {640, 960},
         const std::function<void(World &)> &equip = {})
        : GameStage(size, folder) {
        constexpr qint64 MONDAY = 1'750'032'000'000; // so no week ends during a test, whenever it runs
        static const qint64 later = world.clock.wallTime() - MONDAY;
        world.clock.setWallTime(world.clock.wallTime() - later);
        server.introduce();
        if (equip)
            equip(world);
        main.emplace(stage);
        wait(1000);
    }

    void signUp(const QString &email) {
        LoginService::instance().createUserWithEmail(email).onSuccess(
            [] { Game::instance().sessionController->getLumoUserAndUserData(); });
        wait(1000);
    }
    // A tap whose effects have come to rest.
    void choose(const QByteArray &path) {
        tap(path);
        wait(1000);
    }
    void chooseText(const QString &words) {
        tap(*text(words));
        wait(1000);
    }
    using Hands::type;
    void type(const QByteArray &path, const QString &words) { type(*find(path), words); }
    void empty(const QByteArray &path) {
        const auto &field = dynamic_cast<const Text &>(*find(path + ".text"));
        type(path, {});
        while (!field.text().isEmpty())
            press(Qt::Key_Backspace);
    }

    std::optional<Main> main;
};

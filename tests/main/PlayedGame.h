#pragma once
#include "Backend.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "lumosdk/services/login/LoginService.h"
#include "main/Main.h"
#include "platform/clips/Clip.h"
#include "platform/text/Text.h"
#include "support/GameStage.h"

#include <QTemporaryDir>

// The whole program on a stage that tests tap, against the stand-in of both back ends. Ann has just signed up.
struct PlayedGame : private QTemporaryDir, GameStage {
    explicit PlayedGame(const backend::Backend &server, QSize size = {640, 960})
        : GameStage(size, path()) {
        server.introduce();
        main.emplace(stage);
        wait();
        LoginService::instance().createUserWithEmail("ann@x.org").onSuccess([] {
            Game::instance().sessionController->getLumoUserAndUserData();
        });
        wait();
    }

    // Time for answers, and for what slides in.
    void wait(int milliseconds = 1000) { tick(milliseconds * Frames::USUAL_RATE / 1000); }
    void press(const QByteArray &path) {
        tap(path);
        wait();
    }
    void pressText(const QString &words) {
        tap(*text(words));
        wait();
    }
    bool says(const QString &words) const { return textsIn(stage.root).contains(words); }

    std::optional<Main> main;
};

#pragma once
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "lumosdk/services/login/LoginService.h"
#include "main/Play.h"

#include <QTemporaryDir>

// The game of Ann, who has just signed up.
struct PlayedGame : private QTemporaryDir, Play {
    explicit PlayedGame(const backend::Backend &server, QSize size = {640, 960},
                        const std::function<void(World &)> &equip = {})
        : Play(server, path(), size, equip) {
        LoginService::instance().createUserWithEmail("ann@x.org").onSuccess([] {
            Game::instance().sessionController->getLumoUserAndUserData();
        });
        wait(1000);
    }

    bool says(const QString &words) const { return textsIn(stage.root).contains(words); }
};

#pragma once
#include "main/Play.h"

#include <QTemporaryDir>

// The game of Ann, who has just signed up.
struct PlayedGame : private QTemporaryDir, Play {
    explicit PlayedGame(const backend::Backend &server, QSize size = {640, 960},
                        const std::function<void(World &)> &equip = {})
        : Play(server, path(), size, equip) {
        signUp("ann@x.org");
    }
};

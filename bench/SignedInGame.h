#pragma once
#include "Backend.h"
#include "frames.h"
#include "logic/Game.h"
#include "main/Main.h"
#include "processorTime.h"

#include <optional>
#include <QTemporaryDir>

// The whole game with a player, on a stage of its own.
struct SignedInGame {
    explicit SignedInGame(QSize size)
        : stage(size) {
        server.introduce();
        main.emplace(stage);
        world.frames.setRate(Frames::USUAL_RATE);
        world.clock.advance(1000);
        Game::instance().session.user = std::make_shared<GameUser>();
        stage.draw();
    }

    // The milliseconds of the processor until this shows.
    double timeToShow(const std::function<void()> &open) {
        const double start = processorTime();
        open();
        world.clock.advance(1000 / Frames::USUAL_RATE);
        stage.draw();
        return processorTime() - start;
    }

    const QTemporaryDir folder;
    const backend::Backend server;
    World world{Clock::Mode::ByHand, folder.path()};
    Stage stage;
    std::optional<Main> main;
};

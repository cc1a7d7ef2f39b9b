/*
 * Builds a whole game together with the server it talks to, signs up a player and opens the screen
 * with the given name. The game's clock is advanced by hand: in fixed steps while things are set
 * up, then by the real time gone by if there is a window. With a file to write, the stage is drawn
 * once and saved instead.
 */
#include "gallery/showScreen.h"

#include "Backend.h"
#include "gallery/gameScreens.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/services/login/LoginService.h"
#include "main/Main.h"
#include "platform/display/StageWidget.h"

#include <cstdio>
#include <QApplication>
#include <QLoggingCategory>
#include <QTemporaryDir>

namespace {

// The game of somebody who has just signed up.
struct NewGame {
    explicit NewGame(QSize size)
        : stage(size) {
        server.introduce();
        server.rivalsPlayAtOnce();
        // Optional so that it can start here, after the server has been set up; a plain member
        // would be made before this body runs.
        main.emplace(stage);
        world.frames.setRate(Frames::USUAL_RATE);
        world.clock.advance(1000);
        LoginService::instance().createUserWithEmail("ann@example.org").onSuccess([] {
            Game::instance().sessionController->getLumoUserAndUserData();
        });
        // Gives the sign-up time to be answered: the next line dereferences the player, who must
        // exist by then.
        world.clock.advance(1000);
        backend::Player &ann = *server.state.player(Game::instance().getUserId());
        ann.username = "ann_at_nine";
        ann.location = "Goldwater, US";
        ann.description = "I never miss a film with a train in it.";
        for (size_t i = 0; i < 6; ++i)
            ann.likes << server.catalogue.films()[i].id;
    }

    // The order of the members matters: the world takes the path of this folder, and as members go
    // in reverse, the folder is removed after everything that may use it.
    const QTemporaryDir folder;
    backend::Backend server;
    World world{Clock::Mode::ByHand, folder.path()};
    Stage stage;
    std::optional<Main> main;
};

// The clock follows the real one from now on.
void run(NewGame &game) {
    StageWidget window(game.stage);
    window.show();
    QElapsedTimer sinceLast;
    sinceLast.start();
    bool isBusy = false; // waiting for an answer, it lets the window's events in
    QTimer frames;
    QObject::connect(&frames, &QTimer::timeout, &frames, [&] {
        // A timeout that arrives during advance() finds the flag set and leaves. It does not
        // restart the stopwatch, so no time is lost to the next advance.
        if (std::exchange(isBusy, true))
            return;
        game.world.clock.advance(double(sinceLast.restart()));
        isBusy = false;
    });
    frames.start(int(1000 / 60));
    QApplication::exec();
}

} // namespace

bool showScreen(const QString &name, QSize size, const QString &language, const QString &out) {
    QLoggingCategory::setFilterRules("default.debug=false\ndefault.info=false");
    NewGame game(size);
    TranslationManager::importTextForLocale(language);
    const auto screens = gameScreens();
    const auto screen = std::ranges::find(screens, name, &GameScreen::name);
    if (screen == screens.end()) {
        std::fputs("The screens are:", stderr);
        for (const GameScreen &each : screens)
            std::fprintf(stderr, " %s", qPrintable(each.name));
        std::fputs("\n", stderr);
        return false;
    }
    screen->show();
    // A second and a half of game time for the screen to build up, before the window opens or the
    // picture is taken.
    game.world.clock.advance(1500);
    if (out.isEmpty()) {
        run(game);
        return true;
    }
    game.stage.draw();
    return game.stage.frame().save(out);
}

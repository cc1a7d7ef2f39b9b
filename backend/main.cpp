/*
 * Reads the command line, then either makes a single film and exits, or starts the backend and
 * stays in Qt's event loop. On the second path the options shape the backend first, then its
 * settings and the addresses of its pages go to standard output as NAME=value lines, and the films
 * are prepared last before the loop begins. Both paths take the data folder from the same world
 * object.
 */
#include "Backend.h"
#include "films/printFilm.h"
#include "platform/World.h"

#include <iostream>
#include <QApplication>
#include <QCommandLineParser>
#include <unistd.h>

// Runs until the program ends that has started it. Prints the settings by which a game finds it.
int main(int count, char **arguments) {
    // Has to come before the QApplication, which picks its platform plugin while it is
    // constructed; set later, this would have no effect.
    qputenv("QT_QPA_PLATFORM", "offscreen"); // it draws films, but shows none
    QApplication application(count, arguments);
    QCommandLineParser options;
    options.setApplicationDescription("Stands in for the game server and the cross-app platform.");
    options.addHelpOption();
    options.addOptions({{"port", "Listen there, instead of on any free port.", "number", "0"},
                        {"data", "Keep the state of the game and its films in this folder.", "folder", "."},
                        {"page", "Show the page with this id after each quiz, such as \"vip\".", "id"},
                        {"slow-network", "Bring answers late, and lose some, as a phone's network does."},
                        {"film", "Only make the film with this id.", "id"}});
    // Ends the program here on --help or an unknown option.
    options.process(application);

    World world(Clock::Mode::Real, options.value("data"));
    // The exit code is 1 for an unknown id or when printFilm() returns false. No backend starts on
    // this path.
    if (options.isSet("film")) {
        const backend::Catalogue catalogue;
        const backend::Film *const film = catalogue.film(options.value("film"));
        return film && backend::printFilm(*film, world.dataFolder + "/films") ? 0 : 1;
    }
    // Text that is no number, or one above 65535, becomes 0 here, the same as the default.
    backend::Backend backend(world.dataFolder, options.value("port").toUShort());
    backend.onlyPage = options.value("page");
    if (options.isSet("slow-network"))
        backend.network.emplace();
    // std::endl flushes, so a program reading through a pipe gets each line at once.
    const auto print = [](const QString &name, const QString &value) {
        std::cout << qPrintable(name) << '=' << qPrintable(value) << std::endl;
    };
    for (const auto &[name, value] : backend.settings())
        print(name, value);
    constexpr auto PREMIUM = "/store/Trivella%20Plus";
    // The first entry spells out std::pair because the type of the whole list is deduced from it;
    // the bare braces after it could not give one.
    for (const auto &[name, page] : {std::pair("HELP_URL", "/help"),
                                     {"PRIVACY_POLICY_URL", "/privacy-policy"},
                                     {"TOS_URL", "/terms-of-use"},
                                     {"DEFAULT_APP_URL", "/play"},
                                     {"SHARE_TO_RIGHT_STORE", "/play"},
                                     {"FREE_ITUNES_APP_URL", "/play"},
                                     {"FREE_GOOGLE_PLAY_APP_URL", "/play"},
                                     {"FREE_AMAZON_APP_URL", "/play"},
                                     {"PREMIUM_ITUNES_APP_URL", PREMIUM},
                                     {"PREMIUM_GOOGLE_PLAY_APP_URL", PREMIUM},
                                     {"PREMIUM_AMAZON_APP_URL", PREMIUM},
                                     {"AMAZON_SEARCH_URL", "/store/films"},
                                     {"GOOGLE_PLAY_SEARCH_URL", "/store/films"}})
        print(name, backend.server.url(page).toString(QUrl::FullyEncoded));
    backend.prepareFilms();

    // When the parent ends, the system gives this process another one, so a changed id means that
    // the starter is gone.
    const auto starter = getppid();
    const SlotPtr watch = world.clock.every(1000, [&] {
        if (getppid() != starter)
            application.quit();
    });
    return application.exec();
}

/*
 * Turns the command line into a running game. The options give a data folder for the world and a
 * size for the stage, on which the window and Main are then built. Main keeps a reference to the
 * stage, so the order of the locals matters: they end in reverse once the event loop returns, the
 * world last.
 */
#include "main/Main.h"
#include "logic/Settings.h"
#include "platform/device/Application.h"
#include "platform/display/StageWidget.h"

#include <cstdio>
#include <QCommandLineParser>
#include <QRegularExpression>
#include <QStandardPaths>

namespace {

// "640x960"; nothing for another form, or for a stage that no screen is made for.
std::optional<QSize> sizeFrom(const QString &text) {
    // At most four digits a side, so toInt cannot overflow. "64x960" has too few and gives
    // nothing.
    static const QRegularExpression form("^(\\d{3,4})x(\\d{3,4})$");
    const auto match = form.match(text);
    return match.hasMatch() ? std::optional(QSize(match.captured(1).toInt(), match.captured(2).toInt())) : std::nullopt;
}

} // namespace

int main(int count, char **arguments) {
    // Set before the options, because the default data folder is derived from this name.
    Application::setApplicationName("Trivella");
    Application application(count, arguments);
    QCommandLineParser options;
    options.setApplicationDescription("The movie quiz.");
    options.addHelpOption();
    options.addPositionalArgument("link", "A link that leads into the game", "[LINK]");
    options.addOptions({{"settings", "Values that replace those of assets/settings.conf", "FILE"},
                        {"data", "Where the game keeps what it knows", "FOLDER",
                         QStandardPaths::writableLocation(QStandardPaths::AppDataLocation)},
                        {"size", "The stage in pixels", "WxH", "640x960"}});
    // Ends the program by itself on --help or an unknown option, before a world exists.
    options.process(application);
    const auto size = sizeFrom(options.value("size"));
    if (!size) {
        std::fputs("--size wants something like 640x960.\n", stderr);
        return 1;
    }

    World world(Clock::Mode::Real, options.value("data"));
    if (options.isSet("settings"))
        Settings::instance().load(options.value("settings"));
    Main::applyDeviceSettings();
    Stage stage(*size);
    StageWidget window(stage);
    Main main(stage);
    window.show();
    world.frames.setRate(Frames::USUAL_RATE);
    return Application::exec();
}

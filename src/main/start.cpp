#include "main/start.h"

#include "clips/Clips.h"
#include "logic/Settings.h"
#include "main/Main.h"
#include "platform/device/Application.h"
#include "platform/device/DeviceFacts.h"
#include "platform/display/StageWidget.h"
#include "platform/files/StorageManager.h"

#include <cstdio>
#include <QCommandLineParser>
#include <QLoggingCategory>
#include <QRegularExpression>
#include <QScreen>
#include <QStandardPaths>
#ifdef Q_OS_ANDROID
#include <QJniObject>
#endif

namespace {

#ifdef Q_OS_IOS
constexpr auto DATA = QStandardPaths::CacheLocation; // the others go into the player's backups
#else
constexpr auto DATA = QStandardPaths::AppDataLocation;
#endif

#if defined(Q_OS_ANDROID) || defined(Q_OS_IOS)
constexpr bool IS_PHONE = true;
#else
constexpr bool IS_PHONE = false;
#endif

// Qt tells of a turn only once it has happened, so the system has to know beforehand which ones `Main` would refuse. An
// iPhone reads it in the list of the package.
void lockOrientation() {
#ifdef Q_OS_ANDROID
    constexpr jint UPRIGHT = 1;
    const QJniObject activity = QNativeInterface::QAndroidApplication::context();
    activity.callMethod<void>("setRequestedOrientation", "(I)V", UPRIGHT);
#endif
}

// "640x960"; nothing for another form.
std::optional<QSize> sizeFrom(const QString &text) {
    static const QRegularExpression form("^(\\d{3,4})x(\\d{3,4})$");
    const auto match = form.match(text);
    return match.hasMatch() ? std::optional(QSize(match.captured(1).toInt(), match.captured(2).toInt())) : std::nullopt;
}

// The window's size: as wanted, or a smaller one on a small screen.
QSize fitted(QSize wanted) {
    constexpr QSize FRAME(0, 40); // around the window, with its title
    const QSize space = QGuiApplication::primaryScreen()->availableSize() - FRAME;
    return wanted.boundedTo(space) == wanted ? wanted : wanted.scaled(space, Qt::KeepAspectRatio);
}

QIcon icon() {
    constexpr int ENLARGED = 4;
    return QPixmap::fromImage(
        Clips::make("Popcorn")->picture(QTransform::fromScale(ENLARGED, ENLARGED), QSize(64, 64) * ENLARGED));
}

bool hasDisplay() {
#if defined(Q_OS_LINUX) && !defined(Q_OS_ANDROID)
    const auto isSet = [](const char *variable) { return !qEnvironmentVariableIsEmpty(variable); };
    return isSet("DISPLAY") || isSet("WAYLAND_DISPLAY") || isSet("QT_QPA_PLATFORM");
#else
    return true;
#endif
}

} // namespace

int start(int count, char **arguments, const std::function<void(World &)> &addServices) {
    const bool canShow = hasDisplay();
    if (!canShow)
        qputenv("QT_QPA_PLATFORM", "offscreen"); // enough for --help
    Application::setApplicationName("Trivella");
    Application application(count, arguments);
    lockOrientation();
    // Players want to read what goes wrong. QT_LOGGING_RULES="default=true" shows the rest, such as each request.
    QLoggingCategory::setFilterRules("default.debug=false\ndefault.info=false");
    QCommandLineParser options;
    options.setApplicationDescription("The movie quiz.");
    options.addHelpOption();
    options.addPositionalArgument("link", "A link that leads into the game", "[LINK]");
    options.addOptions(
        {{"settings", "Values that replace those of assets/settings.conf", "FILE"},
         {"data", "Where the game keeps what it knows", "FOLDER", QStandardPaths::writableLocation(DATA)},
         {"device", "Plays by the rules of another device", "SYSTEM"},
         {"size", "The screen in pixels", "WxH", "640x960"}});
    options.process(application);
    const auto size = sizeFrom(options.value("size"));
    if (!size) {
        std::fputs("--size wants something like 640x960.\n", stderr);
        return 1;
    }
    if (!canShow) {
        std::fputs("There is no display to open the game on.\n", stderr);
        return 1;
    }

    World world(Clock::Mode::Real, options.value("data"));
    constexpr int UNTIL_WRITTEN = 3000; // by one that was just closed
    if (!IS_PHONE && !StorageManager::instance().claimFolder(UNTIL_WRITTEN)) {
        std::fputs("The game is open already. With --data FOLDER it opens for somebody else.\n", stderr);
        return 1;
    }
    if (options.isSet("settings"))
        Settings::instance().load(options.value("settings"));
    if (const QString device = options.value("device"); !device.isEmpty())
        DeviceFacts::instance().manufacturer = DeviceFacts::instance().operatingSystem = device;
    if (addServices)
        addServices(world);
    Main::applyDeviceSettings();
    const QSize screen = IS_PHONE && !options.isSet("size") ? Main::fullScreen() : *size;
    Stage stage(Main::uprightStage(screen));
    StageWidget window(stage);
    window.setWindowTitle(Application::applicationName());
    window.setWindowIcon(icon());
    window.resize(fitted(screen));
    Main main(stage);
    IS_PHONE ? window.showFullScreen() : window.show();
    world.frames.setRate(Frames::USUAL_RATE);
    return Application::exec();
}

/*
 * Brings the game up from a bare stage and follows it through changes of focus. The constructor
 * shows a logo and leaves the rest to the next frame, where initGame() creates the Game with its
 * services, connects them, configures the platform and lets verifyUser() choose how the session
 * begins. The later steps go through _game, so this order has to stay. Afterwards onFocusOut() and
 * onFocusIn() work as a pair through _wasLeft and _handOver.
 */
#include "main/Main.h"

#include "clips/Clips.h"
#include "logic/controller/SessionController.h"
#include "logic/crashReport.h"
#include "logic/Game.h"
#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/FacebookMobile.h"
#include "logic/managers/FlurryTracker.h"
#include "logic/managers/GameCenterManager.h"
#include "logic/managers/MobileAdManager.h"
#include "logic/managers/MobileVideoManager.h"
#include "logic/managers/platformBridges.h"
#include "logic/managers/PushNotificationManager.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/sounds/SoundManager.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/login/LoginService.h"
#include "lumosdk/services/realtime/RealTimeService.h"
#include "lumosdk/services/tracking/TrackingService.h"
#include "platform/bridges/BackgroundMusicBridge.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/bridges/OfferWallBridge.h"
#include "platform/bridges/PinterestBridge.h"
#include "platform/device/AddressGate.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/device/DeviceFacts.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/screenManager/ScreenManager.h"
#include "util/UIUtils.h"

namespace {

// The platform has a back end of its own for each kind of game server.
QString environment() {
    // The mark decides first: an address without it means the test environment even if it contains
    // "stage". An empty mark has to be caught apart, since contains() finds an empty string in any
    // text and would let every address pass.
    const QString gameServer = GameConfig::CHECK_VERSION_URL, production = GameConfig::PRODUCTION_MARK;
    if (production.isEmpty() || !gameServer.contains(production))
        return LumoSdkConfig::ENVIRONMENT_TEST;
    return gameServer.contains("stage") ? LumoSdkConfig::ENVIRONMENT_STAGE : LumoSdkConfig::ENVIRONMENT_PROD;
}

} // namespace

Main::Main(Stage &stage)
    : _stage(stage) {
    UIUtils::setStage(stage.root, stage.size());
    const auto ground = stage.root->addNew<Shape>();
    ground->draw(rectangle({QPointF(), stage.size()}), QColor("#333333"));
    const auto logo = Clips::make("Logo");
    logo->scaleX = logo->scaleY = UIUtils::widthRatio();
    logo->x = (stage.size().width() - logo->width()) / 2;
    logo->y = (stage.size().height() - logo->height()) / 2;
    ground->add(logo);
    _background = ground;

    ApplicationEvents &events = ApplicationEvents::instance();
    // May be heard before initGame() has run, so it must not touch _game. A null error is logged
    // but sends no crash report.
    _life.add(events.uncaughtError, [](const std::exception *error) {
        const QString what = error ? QString::fromUtf8(error->what()) : "Unknown error";
        Logger::error("Uncaught error", what);
        if (error)
            sendCrashReport(*error);
    });
    // A refusal that is already set stays. Beyond that, Android refuses every turn, other devices
    // only those to the left or right.
    _life.add(events.turning, [](ApplicationEvents::Turn &turn) {
        const bool isSideways = turn.to == turn.RotatedLeft || turn.to == turn.RotatedRight;
        turn.refused = turn.refused || isSideways || DeviceFacts::instance().isAndroid();
    });
    // initGame() ends by taking the background away in verifyUser(), so running it at once would
    // leave no frame for the logo.
    _life.nextFrame([this] { initGame(); });
}

// Lays the settings over the device's facts after these are read, so a setting that isn't empty
// wins and an empty one changes nothing.
void Main::applyDeviceSettings() {
    NativeCapabilities::instance().readDevice();
    DeviceFacts &device = DeviceFacts::instance();
    const std::pair<const Setting &, QString &> facts[]{
        {GameConfig::DEVICE_MANUFACTURER, device.manufacturer},
        {GameConfig::DEVICE_OPERATING_SYSTEM, device.operatingSystem},
        {GameConfig::DEVICE_OS_VERSION, device.osVersion},
        {GameConfig::DEVICE_MODEL, device.model},
    };
    for (const auto &[setting, fact] : facts)
        if (const QString value = setting.value(); !value.isEmpty())
            fact = value;
    if (const QString locale = GameConfig::DEVICE_LOCALE; !locale.isEmpty())
        device.locale = QLocale(locale);
}

// The shorter side becomes the width however the screen is reported: 1024 by 600 gives 600 by
// 1024, or 600 by 1004 on the model with the bar.
QSize Main::fullScreen() {
    constexpr int BAR = 20; // lies over the game on this one
    const DeviceFacts &device = DeviceFacts::instance();
    const auto [width, height] = std::minmax({device.screenSize.width(), device.screenSize.height()});
    return {width, height - (device.model == "Amazon Kindle Fire" ? BAR : 0)};
}

// Keeps the height and limits only the width: 900 by 1000 becomes 800 by 1000, while 600 by 1000
// stays as it is.
QSize Main::uprightStage(QSize screen) {
    constexpr double WIDEST = 0.8; // of the height
    return {std::min(screen.width(), int(screen.height() * WIDEST)), screen.height()};
}

// Has to run before connectServices() and configurePlatform(), which read these flags. Away from
// iOS, isDev and isInHouse are false whatever the settings say.
void Main::readDescriptor() const {
    const bool isiOS = DeviceFacts::instance().isiOS();
    GameConstants &constants = GameConstants::instance();
    constants.isPremium = !GameConfig::APP_DESCRIPTOR.value().contains("Free");
    constants.isDev = isiOS && GameConfig::APP_ENTITLEMENTS.value().contains("development");
    constants.isInHouse = isiOS && GameConfig::APP_ID.value().contains("inhouse");
}

void Main::initGame() {
    readDescriptor();
    auto screens = ScreenManager::create(*_stage.root);
    VideoBridge::instance().setStage(*_stage.root);
    MoPubBridge::instance().setStage(_stage);
    Services services;
    services.trackerManager = std::make_shared<FlurryTracker>();
    services.facebookInterface = std::make_shared<FacebookMobile>();
    services.pushNotificationManager = std::make_shared<PushNotificationManager>();
    services.videoManager = std::make_shared<MobileVideoManager>();
    services.adManager = std::make_shared<MobileAdManager>();
    services.refererManager = _refererManager;
    _game = &World::current().add<Game>(std::move(screens), std::move(services), GameConfig::APP_VERSION);
    connectServices();
    // Registered only now, as both handlers use _game and its services without a check.
    ApplicationEvents &events = ApplicationEvents::instance();
    _life.add(events.deactivated, [this] { onFocusOut(); });
    _life.add(events.activated, [this] { onFocusIn(); });
    _life.add(AddressGate::instance().notOpened, [this] {
        _game->currentScreen.showOneButtonPopup({.title = TranslationManager::getText("NOTHING_OPENS_POPUP_TITLE"),
                                                 .text = TranslationManager::getText("NOTHING_OPENS_POPUP_BODY")});
    });
    configurePlatform();
    verifyUser();
}

void Main::connectServices() {
    // Stands ahead of the init calls below, so an error logged by one of them is passed to the
    // tracker as well.
    _life.add(Logger::errorLogged(),
              [this](const QString &title, const QString &detail) { _game->trackerManager->logError(title, detail); });
    _game->trackerManager->init();
    _game->adManager->init();
    _game->facebookInterface->initFacebook(GameConfig::FB_APP_ID,
                                           GameConstants::instance().isPremium ? "premium" : QString());
    _game->facebookInterface->activateApp();
    _game->pushNotificationManager->askForPushNotificationToken();
    _game->pushNotificationManager->setIsAppInForeground(true);
    GameCenterManager::instance();
    BackgroundMusicBridge::instance().init();
    const DeviceFacts &device = DeviceFacts::instance();
    const QString offers = device.isiOS() ? GameConfig::OFFERWALL_IOS_APP_ID : GameConfig::OFFERWALL_ANDROID_APP_ID;
    if (!offers.isEmpty())
        OfferWallBridge::instance().connect(offers, device.isiOS() ? GameConfig::OFFERWALL_IOS_APP_SECRET_KEY
                                                                   : GameConfig::OFFERWALL_ANDROID_APP_SECRET_KEY);
    PinterestBridge::instance().init(GameConfig::PINTEREST_CLIENT_ID);
    if (!device.isiOS8())
        SoundManager::playBackgroundSilent();
}

void Main::configurePlatform() {
    const GameConstants &constants = GameConstants::instance();
    // isDev outranks isInHouse. A build with "Free" in its descriptor and neither flag gets the
    // client type "free_prod".
    const QString build = constants.isDev ? "dev" : constants.isInHouse ? "inhouse" : "prod";
    Lumo::config({.appId = Game::VASTORA_APP_ID,
                  .clientType = (constants.isPremium ? "premium_" : "free_") + build,
                  .clientVersion = _game->appVersion,
                  .serverUrl = GameConfig::PLATFORM_URL,
                  .passwordSuffix = GameConfig::PASSWORD_SUFFIX,
                  .graphApiUrl = GameConfig::GRAPH_API_URL,
                  .environment = environment(),
                  .stagingUrl = GameConfig::PLATFORM_STAGING_URL},
                 platformBridges(*_game));
    _life.add(LoginService::instance().replaced, [this] { _game->onReplaced(); });
    TrackingService::instance().start();
    RealTimeService::instance().setEnabled(false); // until a chat is open
}

// With a platform user and a stored one, the player is welcomed back; with only a platform user,
// signing up goes on. With only a stored one, or when the welcome throws, the user is logged out
// and the start continues as a new install, as it does with neither.
void Main::verifyUser() {
    _background->removeFromParent();
    const auto stored = GameUser::getStoredUser();
    if (Lumo::me() && !stored)
        return _game->sessionController->goOnSigningUp();
    if (stored) {
        try {
            if (Lumo::me())
                return _game->sessionController->onReturningUser(stored);
        } catch (const std::exception &error) {
            Logger::error("The player could not be welcomed back", error.what());
        }
        stored->keepChoices();
        _game->logout(); // without a session with the platform, nothing can be played
    }
    _game->sessionController->onNewInstall();
}

void Main::onFocusOut() {
    _wasLeft = true;
    _game->toggleCurrentSong(true);
    // Calls off a Game::onFocusIn() that still waits for its frame, so leaving again at once does
    // not let it run in the background.
    if (_handOver)
        _handOver->remove();
    _game->homeNews.hold();
    _game->pushNotificationManager->setIsAppInForeground(false);
    // On a desktop the game goes on behind another window, but no question may begin there.
    if (DeviceFacts::instance().isAndroid() || _game->currentScreen.isQuizScreen())
        World::current().frames.setRate(0);
    _game->trackerManager->stopSession();
    _game->localDiscoveryManager->stopAssistant();
}

void Main::onFocusIn() {
    constexpr double AT_ONCE = 400;
    // Stands before the early returns, so each activation undoes the rate of 0 that onFocusOut()
    // may have set.
    World::current().frames.setRate(Frames::USUAL_RATE);
    _game->toggleCurrentSong(false);
    _game->pushNotificationManager->setIsAppInForeground(true);
    const double now = World::current().clock.now();
    const auto last = std::exchange(_lastFocusIn, now);
    // An activation that follows no deactivation ends here. Clearing the flag makes each leaving
    // count once.
    if (!std::exchange(_wasLeft, false))
        return;
    // Measured from one activation to the next, not by the time away: after one at 10000, a return
    // at 10300 only lets the home news go on, while one at 10400 takes the full path.
    if (last && now - *last < AT_ONCE)
        return _game->homeNews.goOn(); // no pop-up is taken away
    BackgroundMusicBridge::instance().init();
    // Kept so that onFocusOut() can still remove it.
    _handOver = _life.nextFrame([this] { _game->onFocusIn(); });
    _game->trackerManager->startSession();
}

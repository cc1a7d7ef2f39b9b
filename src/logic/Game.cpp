/*
 * Ties the game together: it builds the controllers around itself, holds the session of the
 * player, and leads between the welcome screens, the menu and the quiz. Leaving a player runs
 * through `endPlayer`, which empties what belongs to them before the sign-up appears. Late answers
 * are kept in check by two contexts, `ofPlayer` and `ofScreen`, renewed when the player or the
 * screen changes. Messages for one screen go through `tell`, which can hand them to `homeNews` to
 * be shown later.
 */
#include "logic/Game.h"

#include "logic/controller/AccountController.h"
#include "logic/controller/AchievementController.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/FacebookController.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/InterstitialController.h"
#include "logic/controller/LocalRetentionController.h"
#include "logic/controller/MobileAuthController.h"
#include "logic/controller/MultiBarController.h"
#include "logic/controller/ProfileController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ScreenshotController.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/ShopController.h"
#include "logic/controller/SignInController.h"
#include "logic/controller/TutorialController.h"
#include "logic/controller/UserDataController.h"
#include "logic/controller/UserFlagsController.h"
#include "logic/controller/VastoraController.h"
#include "logic/controller/WeeklyTournamentController.h"
#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/IScreenManager.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/ofStore.h"
#include "logic/quiz/QuizManager.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IHomeScreens.h"
#include "logic/screens/IQuizScreens.h"
#include "logic/screens/IWelcomeScreens.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/BestMatchesClockUIManager.h"
#include "logic/values/ClockUIManager.h"
#include "logic/values/PlayerNumbers.h"
#include "logic/values/VipTimeUIManager.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/login/LoginService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/LumoVip.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"

// `ScreenAreas` is a base and so is built from `*screens` before the pointer moves into
// `screenManager`. The controllers get a game that is still being built, so their constructors
// can't count on the controllers that come after them.
Game::Game(std::shared_ptr<IScreenManager> screens, Services services, QString version)
    : Services(std::move(services))
    , ScreenAreas(*screens)
    , screenManager(std::move(screens))
    , appVersion(std::move(version))
    , achievementController(std::make_unique<AchievementController>(*this))
    , chatController(std::make_unique<ChatController>(*this))
    , interstitialController(std::make_unique<InterstitialController>(*this))
    , pvpController(std::make_unique<PvPController>(*this))
    , quizController(std::make_unique<QuizController>(*this))
    , screenshotController(std::make_unique<ScreenshotController>(*this))
    , sessionController(std::make_unique<SessionController>(*this))
    , userDataController(std::make_unique<UserDataController>(*this))
    , homeRefresh(std::make_unique<HomeRefresh>(*this))
    , settingsController(std::make_unique<SettingsController>(*this))
    , shopController(std::make_unique<ShopController>(*this))
    , weeklyTournamentController(std::make_unique<WeeklyTournamentController>(*this))
    , profileController(std::make_unique<ProfileController>(*this))
    , shareController(std::make_unique<ShareController>(*this))
    , userFlagsController(std::make_unique<UserFlagsController>(*this))
    , multiBarController(std::make_unique<MultiBarController>(*this))
    , vastoraController(std::make_unique<VastoraController>(*this))
    , localRetentionController(std::make_unique<LocalRetentionController>(*this))
    , tutorialController(std::make_unique<TutorialController>(*this))
    , signInController(std::make_unique<SignInController>(*this))
    , accountController(std::make_unique<AccountController>(*this))
    , facebookController(std::make_unique<FacebookController>(*this))
    , friendsController(std::make_unique<FriendsController>(*this))
    , mobileAuthController(std::make_unique<MobileAuthController>(*this)) {}

// Defined here, where the types of the controllers are complete, as deleting them needs that.
Game::~Game() = default;

// Needs a Game in the current world, as the pointer found is not tested.
Game &Game::instance() {
    return *World::current().find<Game>();
}

QString Game::getServerToken() const {
    return Lumo::authToken();
}

QString Game::getUserPictureUrl() const {
    const LumoMe *me = Lumo::me();
    const QString own = me && me->profile() ? me->profile()->pictureURL() : QString();
    // Also the way out when nobody is signed in or there is no profile: the picture then comes
    // from the Facebook id.
    return own.isEmpty() ? getProfilePictureUrlFromFacebookId(getUserFacebookId()) : own;
}

QString Game::getProfilePictureUrlFromFacebookId(const QString &facebookId) {
    return Lumo::settings().facebookPicture(facebookId);
}

bool Game::isNewPlayer() const {
    // Without a user or a time of creation, the player counts as new.
    if (!session.user || session.user->creationTimestamp <= 0)
        return true;
    // The clock gives milliseconds and the account seconds: a clock at 1,000,600,000 and an
    // account from 1,000,000 make an age of 600 seconds.
    const double age = double(World::current().clock.wallTime()) / 1000 - session.user->creationTimestamp;
    return age < GameConstants::instance().newUserTimeFrame;
}

bool Game::isBeginnerPlayer() const {
    // The limit itself still counts: with a maximum of 3, a player with 3 active games is a
    // beginner.
    return pvpController->getActivePvpNumber() <= GameConstants::instance().maxPvpAsBeginner;
}

bool Game::isCurrentUserVip() const {
    const LumoMe *me = Lumo::me();
    return me && me->vip() && me->vip()->isActive();
}

void Game::logout() {
    // Logged first, while the session still has its player.
    trackerManager->logEvent(AnalyticsConstants::LOG_OUT_EVENT);
    endPlayer();
    LoginService::instance().logOut().onSuccess([this](const QString &former) {
        // An empty answer means that there was no former account to ask about, so no request is
        // made.
        if (!former.isEmpty())
            sessionController->getPreviousPotentialAccounts();
    });
    facebookInterface->logout();
    welcomeScreens.showSignupScreen();
}

void Game::onReplaced() {
    // Must be read before `endPlayer`, which empties the session.
    const bool hadPlayer = getUser() != nullptr;
    endPlayer();
    if (!hadPlayer)
        return; // the welcome screen is there already, with what was typed
    welcomeScreens.showSignupScreen();
    currentScreen.showLoadingScreen();
}

// Takes the game back to a state without a player; `logout` and `onReplaced` both go through here
// before they show the sign-up. The order matters: what is to be kept is saved first, then the
// session is emptied, and only then are others told.
void Game::endPlayer() {
    GameConstants::instance().isTrial = GameConstants::instance().vipShopOnly = false;
    // Has to come before the session is emptied below, which lets go of the user.
    if (session.user)
        session.user->keepChoices();
    serverCallManager.forgetPlayer();
    // Ends the callbacks guarded for the former player, such as the answer about Facebook
    // permissions, so that they don't act on the next one.
    ofPlayer.renew();
    homeNews.forget();
    session = {};
    offers = {};
    matchProxy = {};
    profileProxy = {};
    quizManager = nullptr;
    // Runs on the session just emptied, so the choices of the former player no longer count.
    sessionController->applyChoices();
    CashAmountUIManager::set(0);
    PowerUpUIManager::set(0);
    GenreCountUIManager::set(0);
    BestWeeklyScoreUIManager::set(0);
    // Comes after the resets, so that listeners find no trace of the player in the session or the
    // counters.
    loggedOut.dispatch();
    GameUser::removeLocally();
    pushNotificationManager->setBadgeNumberValue(0);
    localDiscoveryManager->stopAssistant();
}

void Game::onScreenChanged() {
    // Gives each showing of a screen its own number, even when the same kind of screen comes back;
    // `tell` compares it.
    ++_screenNumber;
    ofScreen.renew();
}

// Shows something only for the screen with this number. If that is the current one and the news
// isn't held, it happens at once; otherwise `homeNews` gets it together with the test.
void Game::tell(int screen, Callback show) {
    // Copies the number asked for but reads `_screenNumber` at each call: news for screen 7 fails
    // the test once the game is at 8.
    const auto isAwaited = [=, this] { return screen == _screenNumber; };
    if (isAwaited() && !homeNews.isHeld())
        return show();
    if (isAwaited())
        currentScreen.removeLoadingScreen(); // or the news would wait for it, and it for the news
    homeNews.tell(std::move(show), isAwaited);
}

void Game::goToAppStore() const {
    // Serves both editions when the game comes from none of the three stores.
    const QString elsewhere = GameConfig::DEFAULT_APP_URL;
    const PerStore premium{.apple = GameConstants::PREMIUM_ITUNES_APP_URL,
                           .google = GameConstants::PREMIUM_GOOGLE_PLAY_APP_URL,
                           .amazon = GameConstants::PREMIUM_AMAZON_APP_URL,
                           .none = elsewhere};
    const PerStore free{.apple = GameConstants::FREE_ITUNES_APP_URL,
                        .google = GameConstants::FREE_GOOGLE_PLAY_APP_URL,
                        .amazon = GameConstants::FREE_AMAZON_APP_URL,
                        .none = elsewhere};
    AddressGate::instance().open(ofStore(GameConstants::instance().isPremium ? premium : free));
}

void Game::sendUnblockRequest() const {
    AddressGate::instance().open(Setting("HELP_URL"));
}

QString Game::getDeviceType() {
    const DeviceFacts &device = DeviceFacts::instance();
    return device.manufacturer + ' ' + device.model;
}

void Game::sendMobileVersionEmail(const QString &email, ServerCallManager::Done done) {
    serverCallManager.sendMobileVersionEmail(getUserId(), email, std::move(done));
}

void Game::sendMobileVersionText(const QString &phoneNumber, ServerCallManager::Done done) {
    serverCallManager.sendMobileVersionText(getUserId(), phoneNumber, std::move(done));
}

void Game::trackCampaignClick(int clicks, const QString &campaignId) {
    serverCallManager.trackCampaignClick(clicks, campaignId);
}

void Game::goBackToMenu() {
    // Done before the test for a user, so that discovery ends on the way to the sign-up, too.
    pvpController->disableDiscovery();
    pvpController->isCreateGameWithBestMatch = false;
    if (!session.user)
        return logout();
    trackerManager->logEvent(AnalyticsConstants::MAIN_SCREEN_EVENT);
    // Sorted in place before the next call hands this same array to the play screen.
    PvPStatus::sortOnPriority(*session.pvpStatusArray);
    goBackToMenuWithoutRefresh();
    // Follows the showing of the menu, which thus appears with the known games first.
    homeRefresh->showRefresh(HomeRefresh::RETURN);
}

// Closes what is left of a quiz and shows the menu with the games as they are known now.
void Game::goBackToMenuWithoutRefresh() {
    quizController->fbRequestCompleted(); // the server still waits for the result if a friend was to be invited
    quizController->dataOpponent = {};
    if (quizManager && quizManager->hasReachedEndQuiz())
        quizManager->updateState(true); // the list may come without new data
    // Only after the update above, which needs the manager. From here on `getCurrentPvPStatus`
    // gives null and `toggleCurrentSong` does nothing.
    quizManager = nullptr;
    homeScreens.showPlayScreen(session.pvpStatusArray);
}

void Game::goBackToMenuWithRefreshIfNeeded() {
    homeRefresh->shouldRefreshData() ? goBackToMenu() : goBackToMenuWithoutRefresh();
}

void Game::refreshPlayScreen() {
    homeScreens.refreshPlayScreen(session.pvpStatusArray);
}

// An empty title or text is replaced by a general one, so callers can pass `{}` for either.
void Game::showErrorPopup(const QString &title, const QString &text, Callback onButton) {
    currentScreen.showOneButtonPopup(
        {.title = title.isEmpty() ? TranslationManager::getText("SERVER_ERROR_POPUP_TITLE") : title,
         .text = text.isEmpty() ? TranslationManager::getText("AUTHENTICATION_ERROR_POPUP_BODY") : text,
         .onButton = std::move(onButton),
         .isError = true});
}

void Game::showServerErrorPopup() {
    showErrorPopup({}, TranslationManager::getText("SERVER_ERROR_POPUP_BODY"), [this] {
        if (!session.user && Lumo::me()) // a sign-up waits for the server, and goes on with this
            return serverCallManager.checkVersion([](const ServerCallManager::Version &) {});
        // The session never got its data, so there is no menu to return to and the start is
        // repeated.
        if (session.user && !homeRefresh->hasData())
            return sessionController->start();
        // Before `goBackToMenu`, which starts the refresh that this retry is about.
        homeRefresh->beginRetry();
        goBackToMenu();
    });
}

void Game::showNoInternetConnectionPopup() {
    askForConnection([this] {
        // A user without data needs the whole start; otherwise a check of the version is enough to
        // reach the server again.
        if (session.user && !homeRefresh->hasData())
            sessionController->start();
        else
            serverCallManager.checkVersion([](const ServerCallManager::Version &) {});
    });
}

// Each tap on the button tests the connection: without one the same popup comes back, with one
// `onConnected` is called. The player can't get past it offline by this button.
void Game::askForConnection(Callback onConnected) {
    showErrorPopup(TranslationManager::getText("NO_NETWORK_POPUP_TITLE"),
                   TranslationManager::getText("NO_NETWORK_POPUP_DESCRIPTION"), [=, this] {
                       serverCallManager.hasInternetConnection() ? onConnected() : askForConnection(onConnected);
                   });
}

// A right version brings new interstitials and constants with its answer. With a wrong one nothing
// of the answer is taken over, and the button of the popup leads to the store.
void Game::onCheckVersion(const ServerCallManager::Version &version) {
    if (version.isRight) {
        if (version.answer.flag("interstitials")) // else the former ones stay
            interstitialController->schedule(version.answer.objects("interstitials"));
        return GameConstants::instance().update(version.answer);
    }
    currentScreen.showOneButtonPopup({.title = TranslationManager::getText("UNSUPPORTED_VERSION_POPUP_TITLE"),
                                      .text = TranslationManager::getText("UNSUPPORTED_VERSION_POPUP_DESCRIPTION"),
                                      .onButton = [this] { goToAppStore(); },
                                      .buttonText = TranslationManager::getText("UPDATE_BTN")});
}

// Brings the game up to date after it was in the background. The first steps run each time; the
// rest is left out shortly after a nudge on Android, and the last part needs a player.
void Game::onFocusIn() {
    constexpr double AFTER_NUDGE = 30'000;
    facebookInterface->activateApp();
    if (session.user) // else it leads into the game
        currentScreen.removeOpenPopup();
    // Comes before the early returns, so that held news isn't kept back by them.
    homeNews.goOn();
    const auto lastNudge = chatController->lastNudgeTimestamp;
    // A nudge at 100,000 and a return at 120,000 are 20,000 apart, less than 30,000, so the
    // refreshes are skipped. Without any nudge the test fails and all goes on.
    if (DeviceFacts::instance().isAndroid() && lastNudge && World::current().clock.now() - *lastNudge < AFTER_NUDGE)
        return; // only the network's app was in front for a moment
    if (currentScreen.isPlayScreen())
        homeRefresh->onActivation();
    if (currentScreen.isChatScreen())
        chatController->refreshMessagesForCurrentOpponent();
    // The clock of the device may have been set meanwhile.
    BestMatchesClockUIManager::instance().countdown().sync();
    ClockUIManager::instance().sync();
    VipTimeUIManager::instance().sync();
    // What follows deals with friends and players nearby, which mean nothing without a user.
    if (!session.user)
        return;
    friendsController->fetchDisplayedFriends(true);
    if (facebookInterface->isLogIn()) {
        facebookInterface->deleteInvites();
        friendsController->fetchCadenzoFriends();
    }
    sessionController->advertiseNearby();
}

std::shared_ptr<PvPStatus> Game::getCurrentPvPStatus() const {
    // Null outside a quiz, so callers have to test it.
    return quizManager ? quizManager->getPvpStatus() : nullptr;
}

void Game::toggleCurrentSong(bool stop) {
    // Acts only while a question waits for its answer; before the start, after the answer or on
    // another screen there is no song to stop or resume.
    if (!quizManager || !currentScreen.isQuizScreen() || !quizManager->getHasQuizStarted() ||
        quizManager->getHasAnsweredCurrentQuestion())
        return;
    quizManager->toggleCurrentSong(stop);
    quizScreens.toggleCurrentSongUI(stop);
}

bool Game::hasFacebookPublishPermissions() const {
    return facebookInterface->hasPermissions(GameConstants::facebookPublishPermissions);
}

// Asks for the right to publish if that is needed and timely, and calls one of the two callbacks.
// The answer may come much later, so the work on the screen and the work for the player are
// guarded separately.
void Game::askFacebookPublishPermissionsIfNecessary(const QString &trackingRef, Callback onGranted, Callback onRefused,
                                                    bool force, WhileAsking meanwhile) {
    const auto run = [](const Callback &callback) {
        if (callback)
            callback();
    };
    // Being signed out of Facebook or having played too little also leads to `onGranted`, so that
    // the caller can go on. It is no proof that the permission is there, which
    // `hasFacebookPublishPermissions` tells.
    if (!facebookInterface->isLogIn() || hasFacebookPublishPermissions() ||
        !shareController->getHasPlayedEnoughTurnToAskForFbSharePermission(force))
        return run(onGranted);
    // Holds its own copy of the reference, as it is called again with the answer, when the
    // argument may be gone. An empty one is logged as "unknown".
    const auto log = [this, ref = trackingRef.isEmpty() ? "unknown" : trackingRef](const char *event) {
        trackerManager->logEvent(event, {{"ref", ref}});
    };
    if (meanwhile == WhileAsking::ShowLoading)
        currentScreen.showLoadingScreen();
    log(AnalyticsConstants::FACEBOOK_PUBLISH_PERMISSIONS_REQUESTED_EVENT);
    // Bound to the screen that asked: if the player has moved on, neither the loading screen nor
    // the popup of the new screen is touched.
    auto show = ofScreen.guard([this](bool hasFailed) {
        currentScreen.removeLoadingScreen();
        if (hasFailed)
            tell(_screenNumber, [this] {
                showErrorPopup(TranslationManager::getText("FB_ERROR_POPUP_TITLE"),
                               TranslationManager::getText("FB_ERROR_POPUP_BODY"));
            });
    });
    facebookInterface->askPublishPermissions(GameConstants::facebookPublishPermissions)
        .onResult(ofPlayer.guard([=](const Either<Nothing> &outcome) mutable {
            const bool isRefused = outcome.getLeft().type() == LumoSdkErrors::CANCELLED_BY_USER;
            log(outcome.isRight() ? AnalyticsConstants::FACEBOOK_PUBLISH_PERMISSIONS_ACCEPTED_EVENT
                : isRefused       ? AnalyticsConstants::FACEBOOK_PUBLISH_PERMISSIONS_REFUSED_EVENT
                                  : AnalyticsConstants::FACEBOOK_PUBLISH_PERMISSIONS_ERROR_EVENT);
            // A refusal was the player's own choice and gets no popup, only the end of the loading
            // screen.
            show(outcome.isLeft() && !isRefused);
            // `onRefused` follows an error as well as a refusal.
            run(outcome.isRight() ? onGranted : onRefused);
        }));
}

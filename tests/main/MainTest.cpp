/*
 * Starts the whole game against a test backend and checks which screen, account, numbers and
 * requests follow from restarts, log-outs, failed answers and the passing of time. Two runs on the
 * same folder act as one device that is restarted, while the backend keeps its accounts between
 * them. The earlier run is over before the later one begins, as both are reached through
 * Game::instance(). A test spoils a single answer with next or a path for good with on, and then
 * counts the requests by path.
 */
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/SignInController.h"
#include "logic/Settings.h"
#include "logic/sounds/SoundManager.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/PlayerNumbers.h"
#include "logic/values/VipTimeUIManager.h"
#include "lumosdk/core/Lumo.h"
#include "main/Play.h"
#include "platform/bridges/DeviceIdBridge.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/device/DeviceFacts.h"
#include "platform/files/StorageManager.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/welcome/WelcomeScreen.h"

#include <gtest/gtest.h>
#include <QJsonArray>
#include <QTemporaryDir>

namespace {

// The home list is asked for first, and what is neither of the two known screens becomes
// "another", so a failed check names the screen in words.
std::string shownScreen() {
    const auto screens = std::static_pointer_cast<ScreenManager>(Game::instance().screenManager);
    return screens->isPlayScreen() ? "home list" : screens->current<WelcomeScreen>() ? "welcome" : "another";
}

// GoogleTest builds a new fixture for each test, so no folder or account passes from one test to
// the next. The fixture also outlives the locals of the test, so folder and server are still there
// when a Play ends.
struct MainTest : testing::Test {
    QTemporaryDir folder;
    backend::Backend server;
};

} // namespace

TEST_F(MainTest, aNewPlayerIsAskedToSignUpAndFindsTheHomeListFromThenOn) {
    {
        Play first(server, folder.path());
        EXPECT_EQ(shownScreen(), "welcome");
        first.signUp("ann@x.org");
        EXPECT_EQ(shownScreen(), "home list");
        EXPECT_GT(CashAmountUIManager::get(), 0);
    }
    // Nobody signs up here: the player has to come from what the first run left in the folder and
    // at the server.
    Play second(server, folder.path());
    EXPECT_EQ(shownScreen(), "home list");
    EXPECT_FALSE(Game::instance().getUserId().isEmpty());
    EXPECT_GT(CashAmountUIManager::get(), 0);
}

TEST_F(MainTest, aPlayerWhoseFileIsGoneComesBackWithTheAccount) {
    // One round with an unreadable file and one with none. Each has its own folder and its own
    // address, because the server is shared and already knows ann in the second round.
    for (const bool isDamaged : {true, false}) {
        const QTemporaryDir device;
        QString id;
        {
            Play run(server, device.path());
            run.signUp(isDamaged ? "ann@x.org" : "bob@x.org");
            id = Game::instance().getUserId();
        }
        QFile file(device.filePath(GameUser::FILE_URI));
        // WriteOnly empties the file before the word is written, so nothing of the old content is
        // left to read. The ASSERT ends the test if the file could not be spoiled, since the
        // checks below would then prove nothing.
        ASSERT_TRUE(isDamaged ? file.open(QIODevice::WriteOnly) && file.write("damaged") > 0 : file.remove());
        file.close();
        // Each of these spoils one answer, and each "OK" below answers the notice that follows.
        // The game has to try again both times before it can reach the home list.
        server.next("/version/", HttpServer::Answer("down", 503));
        server.next("/platform/api/client/init", HttpServer::Answer("down", 503));
        Play run(server, device.path());
        run.chooseText("OK");
        run.chooseText("OK");
        EXPECT_EQ(shownScreen(), "home list");
        // The same id shows that the account brought the old player back and that no new one was
        // created.
        EXPECT_EQ(Game::instance().getUserId(), id);
        EXPECT_FALSE(run.says("Loading…"));
    }
}

TEST_F(MainTest, onAPhoneTheStageIsTheScreen) {
    GameStage device({600, 1004});
    DeviceFacts &facts = DeviceFacts::instance();
    // The screen is 20 higher than the stage of 1004. The full screen has to follow the screen,
    // except on the model set further down, where those 20 stay with the bar.
    facts.screenSize = {600, 1024};
    EXPECT_EQ(Main::fullScreen(), QSize(600, 1024));
    facts.screenSize = {1024, 600};
    EXPECT_EQ(Main::fullScreen(), QSize(600, 1024)) << "also when it is held sideways";
    facts.model = "Amazon Kindle Fire";
    EXPECT_EQ(Main::fullScreen(), QSize(600, 1004)) << "its bar stays";
    EXPECT_EQ(Main::uprightStage({1536, 2048}), QSize(1536, 2048));
    // What is higher than wide keeps its size, like 1536 x 2048 above. Here 2048 is wider than the
    // height of 1000, so the width becomes four fifths of the height: 800.
    EXPECT_EQ(Main::uprightStage({2048, 1000}), QSize(800, 1000)) << "the game is never wider than high";
    const Main main(device.stage);
    device.savePicture("Start");
}

TEST_F(MainTest, theGameStaysUprightHoweverTheDeviceIsHeld) {
    using Turn = ApplicationEvents::Turn;
    GameStage device;
    const Main main(device.stage);
    // Offers the four directions one by one and collects those that no listener has refused. The
    // event goes out by reference, which is how the refusal comes back. One Main serves both
    // calls, so the manufacturer has to be read when the event arrives and not when Main is built.
    const auto turns = [](const char *system) {
        DeviceFacts::instance().manufacturer = system;
        std::vector<Turn::To> allowed;
        for (const auto to : {Turn::Upright, Turn::RotatedLeft, Turn::RotatedRight, Turn::UpsideDown}) {
            Turn turn{to};
            ApplicationEvents::instance().turning.dispatch(turn);
            if (!turn.refused)
                allowed.push_back(to);
        }
        return allowed;
    };
    EXPECT_EQ(turns("iOS"), std::vector({Turn::Upright, Turn::UpsideDown}));
    // Even Upright is refused here, so the list is empty.
    EXPECT_EQ(turns("Android"), std::vector<Turn::To>()) << "the system keeps it as it began";
}

TEST_F(MainTest, afterALogOutNothingOfThePlayerComesBack) {
    Play run(server, folder.path());
    run.signUp("ann@x.org");
    Game &game = Game::instance();
    ASSERT_TRUE(game.getUser());
    game.homeRefresh->getUserData(HomeRefresh::RETURN); // its answer is under way
    // The log-out comes before the answer to the request above. When that answer arrives during
    // the wait, it must not bring the player back, neither on the display nor in memory, in the
    // stored file or in the coins.
    game.logout();
    run.wait(10'000);
    EXPECT_EQ(shownScreen(), "welcome");
    EXPECT_FALSE(game.getUser());
    EXPECT_FALSE(Lumo::me());
    EXPECT_FALSE(GameUser::getStoredUser());
    EXPECT_EQ(CashAmountUIManager::get(), 0);
}

TEST_F(MainTest, withoutAServerTheGameLivesOnAndFindsItLater) {
    // Nothing is expected to listen on port 1, so the version check fails. The setting is made
    // while the world is being set up, before the game asks for the first time.
    Play run(server, folder.path(), {640, 960},
             [](World &) { Settings::instance().set("CHECK_VERSION_URL", "http://127.0.0.1:1/version/"); });
    EXPECT_EQ(shownScreen(), "welcome");
    const auto popups = run.stage.root->children().end()[-2]; // only notifications lie above
    EXPECT_EQ(popups->children().size(), 1) << "the player is told";
    // From here on the check reaches the backend, and the game that is already running has to
    // manage without a restart.
    server.introduce();
    // Empty until the callback has run, so the comparison with true fails for a missing answer as
    // well as for a wrong version. The callback holds a reference, so this has to live through the
    // wait.
    std::optional<bool> isRight;
    Game::instance().serverCallManager.checkVersion(
        [&](const ServerCallManager::Version &version) { isRight = version.isRight; });
    run.wait(1000);
    EXPECT_EQ(isRight, true);
}

TEST_F(MainTest, eachKindOfGameServerHasItsPlatform) {
    // The second host also contains the mark "game.localhost", so finding the mark somewhere in
    // the address is not enough to call a server production. It gets the staging address as it is
    // set, while the first and the third fill {environment} with "prod" and "test".
    const std::pair<const char *, const char *> platforms[]{
        {"http://game.localhost:1/version/", "http://prod.localhost:1"},
        {"http://stage-game.localhost:1/version/", "http://staging.localhost:1"},
        {"http://mine.localhost:1/version/", "http://test.localhost:1"}};
    for (const auto &[gameServer, platform] : platforms) {
        const Play run(server, {}, {640, 960}, [&](World &) {
            for (const auto &[name, value] : {std::pair("CHECK_VERSION_URL", gameServer),
                                              {"PRODUCTION_MARK", "game.localhost"},
                                              {"PLATFORM_URL", "http://{environment}.localhost:1"},
                                              {"PLATFORM_STAGING_URL", "http://staging.localhost:1"}})
                Settings::instance().set(name, value);
        });
        EXPECT_EQ(Lumo::settings().serverUrl, platform);
    }
}

TEST_F(MainTest, aClockThatHasStoppedGoesOnOnceTheDeviceTellsTheRightTime) {
    Play run(server, folder.path());
    run.signUp("ann@x.org");
    Game::instance().screenManager->showSelectLocaleScreen(); // nothing refreshes there
    const qint64 now = run.world.clock.wallTime();
    VipTimeUIManager &vip = VipTimeUIManager::instance();
    // initClock takes seconds while the wall clock counts milliseconds, hence the division. The
    // VIP time ends an hour from now. With the clock set two hours ahead it has been over for an
    // hour, and after the clock is set back almost the whole hour remains.
    vip.initClock(now / 1000 + 3600);
    run.world.clock.setWallTime(now + 7200'000);
    run.wait(2000);
    EXPECT_FALSE(vip.isVip());
    ApplicationEvents::instance().deactivated.dispatch();
    run.world.clock.setWallTime(now);
    run.wait(2000);
    // Coming to the front is what makes the game look at the time again, so the clock has to be
    // right before this event.
    ApplicationEvents::instance().activated.dispatch();
    run.wait(100);
    EXPECT_TRUE(vip.isVip());
}

TEST_F(MainTest, theGameRefreshesWhenThePlayerComesBack) {
    Play run(server, folder.path());
    run.signUp("ann@x.org");
    ApplicationEvents &events = ApplicationEvents::instance();
    // Counts only what this one return to the front causes, whatever was requested before.
    const auto refreshes = [&] {
        const int before = server.server.count("/game/user/data/");
        events.activated.dispatch();
        run.wait(100);
        return server.server.count("/game/user/data/") - before;
    };
    // Long enough that a recent refresh cannot be the reason for the 0 below. What is missing is
    // the deactivation: the same event after the same wait leads to one request once the game has
    // been in the background.
    run.wait(10'000);
    EXPECT_EQ(refreshes(), 0) << "the player has not been away";
    events.deactivated.dispatch();
    run.wait(10'000);
    EXPECT_EQ(refreshes(), 1);
}

TEST_F(MainTest, onlyTheGameServerCanDisownAPlayer) {
    // The first two are no answers of the game server, so the player stays. The last two are
    // well-formed but lack either the challenges or the player, and each of these is enough to
    // sign the player out.
    const std::tuple<const char *, HttpServer::Answer, const char *> answers[]{
        {"a hotspot", "<html>Please log in</html>", "home list"},
        {"an error of a proxy", HttpServer::Answer("down", 502), "home list"},
        {"no challenges", QJsonObject{{"user", QJsonObject{{"id", "1001"}}}}, "welcome"},
        {"no player", QJsonObject{{"user", QJsonValue()}, {"pvp", QJsonArray()}}, "welcome"},
    };
    Play run(server, folder.path());
    for (const auto &[name, answer, shown] : answers) {
        // Needed in the first round and again in the fourth, after the third answer has led to the
        // welcome screen.
        if (!Game::instance().getUser())
            run.signUp("bob@x.org");
        // A second pull soon after a refresh sends nothing, and the queued answer would then wait
        // for some later request.
        run.wait(10'000);
        server.next("/game/user/data/", answer);
        Game::instance().homeRefresh->getUserData(HomeRefresh::PULL);
        run.wait(1000);
        EXPECT_EQ(shownScreen(), shown) << name;
    }
}

TEST_F(MainTest, whileRefreshesFailTheListCanStillBeUsed) {
    Play run(server, folder.path());
    run.signUp("ann@x.org");
    // With on the failure lasts, unlike with next, so the new try after the "OK" fails too.
    server.server.on("/game/user/data/", HttpServer::Answer("down", 503));
    Game::instance().goBackToMenu();
    run.wait(1000);
    const int asked = server.server.count("/game/user/data/");
    // The "OK" closes the notice and asks the server again. This second failure has to stay
    // silent, otherwise one notice would follow the other and the list could never be touched.
    run.chooseText("OK");
    EXPECT_GT(server.server.count("/game/user/data/"), asked) << "perhaps it goes now";
    // text throws when nothing on the display has these words, so the exception is the proof that
    // no notice is open.
    EXPECT_THROW(run.text("OK"), std::runtime_error) << "the player has read it";
    run.wait(10'000);
    Game::instance().homeRefresh->getUserData(HomeRefresh::PULL);
    run.wait(1000);
    EXPECT_TRUE(run.text("OK")) << "who asks gets an answer";
}

TEST_F(MainTest, whoIsKnownPlaysWithoutThePlatform) {
    // A temporary: this run is over at the end of the statement and leaves behind what it stored
    // in the folder and at the server.
    Play(server, folder.path()).signUp("ann@x.org");
    Play run(server, folder.path(), {640, 960},
             [](World &) { Settings::instance().set("PLATFORM_URL", "http://127.0.0.1:1"); });
    run.chooseText("OK");
    EXPECT_FALSE(run.says("OK")) << "the player has read it";
    EXPECT_EQ(shownScreen(), "home list");
}

TEST_F(MainTest, untilThePlayersDataHaveComeEachLookAtTheListAsksForThem) {
    Play(server, folder.path()).signUp("ann@x.org");
    for (const char *const path : {"/version/", "/game/user/data/"}) {
        const HttpServer::Answer down("down", 503);
        // Three looks at the data in each round: the first fails at the start and the second on
        // the return to the front, so the coins stay at 0. Closing the language screen shows the
        // list again and asks a third time, now with a real answer, and the coins rise above 0.
        server.next(path, down);
        Play run(server, folder.path());
        ApplicationEvents::instance().deactivated.dispatch();
        run.wait(10'000);
        server.next(path, down); // the network needs a moment
        ApplicationEvents::instance().activated.dispatch();
        run.wait(1000);
        EXPECT_EQ(CashAmountUIManager::get(), 0) << path;
        Game::instance().screenManager->showSelectLocaleScreen();
        run.choose("backButton");
        EXPECT_GT(CashAmountUIManager::get(), 0) << path;
    }
}

TEST_F(MainTest, withoutTheAccountThePlayerSignsInAnew) {
    for (const bool isDamaged : {true, false}) {
        const QTemporaryDir device;
        const QString name = isDamaged ? "ann" : "bob";
        Play(server, device.path()).signUp(name + "@x.org");
        // The reverse of a lost player file: here the account is spoiled and the player's own file
        // is left alone. It is of no use without the account, so the stored player has to be gone
        // as well.
        QFile file(device.filePath("lumoMyUserData.amf"));
        ASSERT_TRUE(isDamaged ? file.open(QIODevice::WriteOnly) && file.write("damaged") > 0 : file.remove());
        file.close();
        Play next(server, device.path());
        EXPECT_EQ(shownScreen(), "welcome");
        EXPECT_FALSE(Lumo::me());
        EXPECT_FALSE(GameUser::getStoredUser());
        next.signUp("next." + name + "@x.org");
        EXPECT_EQ(shownScreen(), "home list");
        // The request has to be that of a new account. A token left over from the old one would
        // tie the new address to it, so the field must be absent and not merely empty.
        const auto account = server.server.last("/platform/api/user/account/create").fields;
        EXPECT_EQ(account["email"], "next." + name + "@x.org");
        EXPECT_FALSE(account.contains("authToken"));
    }
}

TEST_F(MainTest, aDeviceThatIsSlowToTellItsIdsGetsNone) {
    // Tells the id two seconds after it was asked. getID has returned by then, so the callback is
    // copied into the timer.
    struct SlowDevice final : DeviceIdBridge {
        void getID(const QString &, Answer answer) override {
            World::current().clock.after(2000, [answer] { answer("own"); });
        }
    };
    const auto equip = [](World &world) { world.add<DeviceIdBridge, SlowDevice>(); };
    {
        Play run(server, folder.path(), {640, 960}, equip);
        run.wait(2000);
        run.signUp("ann@x.org");
    }
    // Taken between the two runs: only if the count grows does the last request below belong to
    // the second one.
    const int asked = server.server.count("/platform/api/client/init");
    Play run(server, folder.path(), {640, 960}, equip);
    run.wait(2000);
    EXPECT_GT(server.server.count("/platform/api/client/init"), asked);
    EXPECT_EQ(server.server.last("/platform/api/client/init").fields["deviceIds"], R"({"ID":"own"})");
    // The game must not make up an id of its own and keep it while the device is still silent.
    EXPECT_FALSE(StorageManager::instance().exists("lumoDeviceId.txt"));
}

TEST_F(MainTest, eachPlayerOfADeviceHasTheirOwnChoices) {
    const auto start = [&](std::optional<Play> &run) {
        run.reset();
        run.emplace(server, folder.path());
    };
    std::optional<Play> run;
    start(run);
    run->signUp("ann@x.org");
    SettingsController &settings = *Game::instance().settingsController;
    settings.saveSoundsFX(false);
    settings.setShouldShowOpponentAnswer(false);
    // saveLanguage takes no argument and stores the language in use, so the texts have to be
    // switched first.
    TranslationManager::importTextForLocale("de");
    settings.saveLanguage();
    Game::instance().logout();
    run->wait(70'000); // the mail has been read
    EXPECT_EQ(TranslationManager::getCurrentLocale(), "en");

    run->signUp("bob@x.org");
    // The sounds, the opponent's answers and the language are back at their defaults, although ann
    // changed them on this very device.
    EXPECT_TRUE(SoundManager::instance().getSoundsFX());
    EXPECT_TRUE(Game::instance().getUser()->opponentAnswerShown);
    EXPECT_EQ(TranslationManager::getCurrentLocale(), "en");
    Game::instance().logout();
    run->wait(1000);

    Game::instance().signInController->logInWithEmail("ann@x.org", "secret");
    run->wait(1000);
    // The first round looks at the game right after the log-in and ends with a restart, so the
    // second sees what was kept. Bob's defaults lay in between, so ann's choices have to come back
    // with her account.
    for (const char *const when : {"at once", "after a restart"}) {
        EXPECT_EQ(shownScreen(), "home list") << when;
        EXPECT_FALSE(SoundManager::instance().getSoundsFX()) << when;
        EXPECT_FALSE(Game::instance().getUser()->opponentAnswerShown) << when;
        EXPECT_EQ(TranslationManager::getCurrentLocale(), "de") << when;
        start(run);
    }
}

TEST_F(MainTest, refreshesComeInTheirTime) {
    Play run(server, folder.path());
    run.signUp("ann@x.org");
    Game &game = Game::instance();
    // Counts the requests from the cause to the end of the wait. The waits add up, so each line
    // below begins where the one before it ended, and changing one wait moves those that follow.
    const auto refreshes = [&](const Callback &cause, double later) {
        const int before = server.server.count("/game/user/data/");
        cause();
        run.wait(later);
        return server.server.count("/game/user/data/") - before;
    };
    const auto goHome = [&] { game.goBackToMenu(); };
    const auto pull = [&] { game.homeRefresh->getUserData(HomeRefresh::PULL); };
    const auto closeAScreen = [&] {
        game.screenManager->showSelectLocaleScreen();
        game.screenManager->showPreviousScreen();
    };
    // In seconds from here: going home at 0 refreshes. A pull at 10 does too, one at 13 is too
    // soon after it, and one at 16 is late enough. Going home at 17 refreshes although only a
    // second has passed.
    EXPECT_EQ(refreshes(goHome, 10'000), 1) << "also in the first seconds";
    EXPECT_EQ(refreshes(pull, 3000), 1);
    EXPECT_EQ(refreshes(pull, 3000), 0);
    EXPECT_EQ(refreshes(pull, 1000), 1);
    EXPECT_EQ(refreshes(goHome, 50'000), 1) << "always";
    // The last refresh was at 17. A screen closed at 67 finds it 50 seconds old and one closed at
    // 87 finds it 70 seconds old, so only the second asks. The direct calls at 137 and 157 repeat
    // this with the refresh of 87.
    EXPECT_EQ(refreshes(closeAScreen, 20'000), 0);
    EXPECT_EQ(refreshes(closeAScreen, 50'000), 1) << "it is a minute old";
    EXPECT_EQ(refreshes([&] { game.homeRefresh->refreshGetUserDataIfNeeded(); }, 20'000), 0);
    EXPECT_EQ(refreshes([&] { game.homeRefresh->refreshGetUserDataIfNeeded(); }, 1000), 1);
}

TEST_F(MainTest, theServerHearsOfAnErrorThatNobodyHasCaught) {
    Play run(server, folder.path());
    // The message carries a token on purpose: the start of the text has to reach the log of the
    // server, the value of the token must not.
    const std::runtime_error error("out of popcorn, authToken=secret");
    ApplicationEvents::instance().uncaughtError.dispatch(&error);
    run.world.clock.settle();
    ASSERT_EQ(server.server.count("/logs/aserror/"), 1);
    const auto report = server.server.last("/logs/aserror/").fields;
    EXPECT_TRUE(report["errorMessage"].startsWith("out of popcorn"));
    EXPECT_FALSE(report["errorMessage"].contains("secret"));
    EXPECT_EQ(report["appVersion"], "1.0.0");
    EXPECT_EQ(report["lumoConfigured"], "Success");
    EXPECT_EQ(report["deviceId"], "simulator");
    EXPECT_FALSE(report.contains("userId")) << "nobody is signed in";
}

TEST_F(MainTest, oneLinkLeadsAwayFromTheHomeList) {
    Play run(server, folder.path());
    run.signUp("ann@x.org");
    // Given a function, next passes the regular answer through it, so only these two fields differ
    // from what the server would send. Both links are offered at once, and one of them has to win.
    server.next("/game/user/data/", [](QJsonObject answer) {
        answer["showVip"] = answer["showPlaylistShop"] = true;
        return answer;
    });
    Game::instance().goBackToMenu();
    run.wait(1000);
    EXPECT_EQ(server.server.count("/game/user/playlist/get"), 1);
    EXPECT_NO_THROW(run.text(TranslationManager::getText("MASTERY_TITLE"))) << "the playlists, not the tab of the VIPs";
}

TEST_F(MainTest, theServerHearsOfTheLinkThatLedIntoTheGame) {
    Play run(server, folder.path());
    // The link comes before there is a player, so the game has to keep it until the account is
    // created. Only the value of target_url is sent on, without the address around it.
    ApplicationEvents::instance().invoked.dispatch("trivella://open?target_url=https://a.org/ann");
    run.signUp("ann@x.org");
    EXPECT_EQ(server.server.last("/game/user/get-create-vasto/").fields["fromLink"], "https://a.org/ann");
}

TEST_F(MainTest, aClipLiesAboveTheScreenAndBeneathPopUps) {
    Play run(server, folder.path());
    server.server.on("/film", "film");
    // The clip is found by its place, so a changed number of layers ends the test here. Index 1
    // lies right above the screen at 0 and beneath the layers from 2 to 5.
    ASSERT_EQ(run.stage.root->children().size(), 6);
    const NodePtr view = run.stage.root->children().at(1);
    IVideoManager &videos = *Game::instance().videoManager;
    // Set before the buffering starts, so that a clip that loads quickly is not missed.
    videos.onVideoLoaded([&] { videos.playVideo(0); });
    videos.bufferVideos({server.server.url("/film").toString()});
    videos.showPlayer();
    run.wait(1000);
    EXPECT_TRUE(view->isShown());
    // The frame reaches from 20, 20 to 616, 467 on the root. The clip may not stick out of it, and
    // the check of the height keeps it from being tiny inside.
    EXPECT_TRUE(QRectF(20, 20, 596, 447).contains(view->bounds(run.stage.root.get())));
    EXPECT_GT(view->bounds(run.stage.root.get()).height(), 300);
    videos.hidePlayer();
    EXPECT_FALSE(view->isShown());
}

/*
 * Plays the offer wall, the game service, advertisements, shared pages and notifications with
 * simulated services instead of real ones. Their dialogs are held as sheets, which a test answers
 * with a choice, a cancellation or a failure before it looks at the game and the server. The last
 * test needs no game and drives the notifications with a clock of its own.
 */
#include "logic/controller/QuizController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShopController.h"
#include "logic/interstitials/Interstitial.h"
#include "logic/IScreenManager.h"
#include "main/AutoPlayer.h"
#include "main/HeldSheets.h"
#include "main/PlayedGame.h"
#include "platform/net/HttpTransport.h"
#include "PlayedAds.h"
#include "PlayedCapabilities.h"
#include "PlayedGooglePlayGames.h"
#include "PlayedNotifications.h"
#include "PlayedOfferWall.h"

// Services of other companies, played as in `./play`.

namespace {

struct PhoneServices : testing::Test {
    // The coins that the game shows and those that the server counts.
    int coins() {
        // Each call also checks that the game and the server agree, so a test that reads the coins
        // before and after notices if only one side has changed.
        const GameUser &user = *Game::instance().getUser();
        EXPECT_EQ(user.cash(), server.state.player(user.id)->cash);
        return user.cash();
    }
    QString asked() const { return sheets->asked.empty() ? QString() : sheets->asked.front().sheet.text; }

    backend::Backend server;
    // Has to be declared before the game, whose set-up fills it in. Further down, its initializer
    // would run afterwards and put the null pointer back.
    HeldSheets *sheets = nullptr;
    PlayedGame game{server, {640, 960}, [this](World &world) {
                        sheets = &HeldSheets::of(world);
                        world.add<OfferWallBridge, PlayedOfferWall>();
                        world.add<GooglePlayGamesBridge, PlayedGooglePlayGames>();
                        world.add<MoPubBridge, PlayedAds>();
                        world.add<NativeCapabilities, PlayedCapabilities>();
                    }};
};

} // namespace

TEST_F(PhoneServices, anAdvertisementOnTheOfferWallEarnsCoins) {
    const int before = coins();
    Game::instance().shopController->showCashListScreen();
    game.wait(1000);
    // Opens the wall and returns its choices. The sheet stays open until the test chooses, cancels
    // or lets it fail, so each call has to be followed by one of these.
    const auto open = [this] {
        game.chooseText("Free coins");
        return sheets->asked.front().sheet.choices;
    };
    // The first choice is an advertisement, which opens a second sheet with a picture. Only "Take
    // 5 coins" on that one pays.
    sheets->choose(open().front());
    EXPECT_FALSE(sheets->asked.front().sheet.pictureUrl.isEmpty());
    sheets->choose("Take 5 coins");
    game.wait(1000);
    EXPECT_EQ(coins(), before + 5);
    EXPECT_TRUE(game.says(QString::number(before + 5))) << "at once, in the shop";

    // Left at the wall, failed at the wall and left during the advertisement: none of the three
    // may pay or leave a sheet open.
    open();
    sheets->cancel();
    open();
    sheets->fail();
    sheets->choose(open().front());
    game.wait(1000);
    sheets->cancel(); // in the middle of it
    game.wait(1000);
    EXPECT_EQ(coins(), before + 5);
    EXPECT_TRUE(sheets->asked.empty());

    sheets->choose(open().front());
    // Only the report of the coins fails, and only once. "Try again" has to send the same 5 again,
    // which makes 10 with those from the start of the test.
    server.next("/adverts", HttpServer::Answer("", 503));
    sheets->choose("Take 5 coins");
    game.wait(1000);
    EXPECT_EQ(asked(), "Your 5 coins did not get through.");
    sheets->choose("Try again");
    game.wait(1000);
    EXPECT_EQ(coins(), before + 10);

    server.next("/adverts", HttpServer::Answer("", 503)); // those for the next time
    // This opening still shows offers, since the failure hits those fetched for the next one. The
    // second opening therefore has no choices, only the text.
    open();
    sheets->cancel();
    EXPECT_EQ(open(), QStringList());
    EXPECT_EQ(asked(), "There are no offers now.");
}

TEST_F(PhoneServices, onlyTheOfferWallItselfGivesCoins) {
    const int before = coins();
    const QString player = Game::instance().getUserId();
    // A wrong token and none at all: both are refused with 403 and leave the coins as they were.
    for (const QJsonObject &fields :
         {QJsonObject{{"userId", player}, {"advert", server.catalogue.films().front().id}, {"token", "guessed"}},
          QJsonObject{{"userId", player}, {"advert", server.catalogue.films().front().id}}}) {
        int status = 0;
        HttpTransport::instance().send(
            {.method = HttpRequest::Post, .url = server.server.url("/adverts"), .fields = fields},
            [&](const HttpAnswer &answer) { status = answer.status; });
        game.wait(1000);
        EXPECT_EQ(status, 403);
    }
    EXPECT_EQ(server.state.player(player)->cash, before);

    // The server pays once for each viewing. "first" comes twice and counts once, "second" is new,
    // so three requests give 5 + 5 = 10 coins and not 15.
    for (const char *viewing : {"first", "first", "second"}) { // the answer to one was lost
        const QJsonObject fields{{"userId", player},
                                 {"advert", server.catalogue.films().front().id},
                                 {"token", server.settings()["OFFERWALL_IOS_APP_SECRET_KEY"]},
                                 {"viewing", viewing}};
        HttpTransport::instance().send(
            {.method = HttpRequest::Post, .url = server.server.url("/adverts"), .fields = fields},
            [](const HttpAnswer &) {});
        game.wait(1000);
    }
    EXPECT_EQ(server.state.player(player)->cash, before + 10);
}

TEST_F(PhoneServices, theGameServiceShowsWhatWasReported) {
    Game::instance().settingsController->showSettingsScreen();
    game.wait(1000);
    game.chooseText("Linked Accounts");
    // Pointers to the two ways to refuse. The sign-in button has to be there again after each of
    // them, or the next choose would find nothing.
    for (const auto refuse : {&HeldSheets::cancel, &HeldSheets::fail}) {
        game.choose("signInButton");
        (sheets->*refuse)();
        game.wait(1000);
    }
    // Reached at the server before the player signs in to the service, so the sign-in itself has
    // to lead to the report.
    server.state.player(Game::instance().getUserId())->achievements << "duel1";
    game.choose("signInButton");
    sheets->choose("Continue as Popcorn Fan");
    game.wait(1000);
    EXPECT_TRUE(game.says("Popcorn Fan"));
    game.choose("achievements");
    EXPECT_TRUE(asked().contains("duel1: 100 %")) << qPrintable(asked());
    sheets->choose("Close");
    game.choose("signOutButton");
    EXPECT_TRUE(game.find("signInButton"));
}

TEST_F(PhoneServices, advertisementsShowPostersOfTheFilms) {
    game.wait(2000);
    game.savePicture("AdsAtHome");
    EXPECT_TRUE(game.says("In cinemas now"));
    Game::instance().shopController->showShopScreen();
    game.wait(1000);
    EXPECT_FALSE(game.says("In cinemas now")) << "only at home";
}

TEST_F(PhoneServices, anAdvertisementBetweenTwoQuizzesLeadsHome) {
    server.onlyPage = "ad";
    // The game has already asked once at its start. Asking again brings it the choice of page made
    // above.
    Game::instance().serverCallManager.checkVersion(
        [](const ServerCallManager::Version &version) { Game::instance().onCheckVersion(version); });
    game.wait(500);
    server.rivalsPlayAtOnce();
    AutoPlayer ann(game);
    // Asks for the button that closes the advertisement, so it is true only when a player could
    // reach that button.
    const auto isAdOpen = [&] { return ann.reach("closeAdvert") != nullptr; };
    ann.playUntil(isAdOpen, "homeButton");
    game.savePicture("AdAfterAQuiz");
    game.choose("closeAdvert");
    EXPECT_TRUE(Game::instance().screenManager->isPlayScreen());

    ann.playUntil(isAdOpen, "homeButton");
    // The first advertisement was closed with its button, this one goes with the Back key after
    // six seconds. Both ways have to end at the home list.
    game.wait(6000);
    Play::press(Qt::Key_Back);
    game.wait(1000);
    EXPECT_FALSE(isAdOpen());
    EXPECT_TRUE(Game::instance().screenManager->isPlayScreen());
}

TEST_F(PhoneServices, aPageWaitsUntilTheGameIsInFrontAgain) {
    Game &hub = Game::instance();
    const std::pair<const char *, const char *> pages[]{{"twitter", "followButton"}, {"likeus", "likeUsButton"}};
    for (const auto &[page, button] : pages) {
        SCOPED_TRACE(page);
        hub.interstitialScreens.showInterstitial({.id = page});
        game.wait(1000);
        game.choose(button);
        // The sheet is still open, as if another app lay in front. Ten seconds alone must not
        // close the page, while the end of the sheet does so within one.
        game.wait(10'000);
        EXPECT_FALSE(hub.screenManager->isPlayScreen());
        sheets->cancel();
        game.wait(1000);
        EXPECT_TRUE(hub.screenManager->isPlayScreen());
    }
}

TEST(Notifications, ofThePhoneShowWhileThePlayerIsAway) {
    World world(Clock::Mode::ByHand, {});
    world.frames.setRate(0); // two weeks of them would take their time
    PlayedNotifications phone;
    QStringList shown;
    phone.show = [&](const QString &, const QString &text) { shown << text; };
    // Notifications are set for a time in whole seconds, while the clock counts milliseconds.
    const auto in = [&](int seconds) { return world.clock.wallTime() / 1000 + seconds; };
    using Recurrence = PushNotification::Recurrence;
    phone.setIsAppInForeground(false);
    phone.sendLocalNotification("weekly", in(100), "Trivella", Recurrence::Week, 0);
    phone.sendLocalNotification("cancelled", in(100), "Trivella", Recurrence::None, 1000);
    phone.sendLocalNotification("replaced", in(100), "Trivella", Recurrence::None, 1001);
    // Has the same id as "replaced" and so takes its place, whereas "weekly" keeps its own id 0.
    phone.sendLocalNotification("once", in(200), "Trivella", Recurrence::None, 1001);
    phone.cancelLocalNotification(1000);
    constexpr double WEEK = 7 * 86'400'000.;
    // A week has 604,800 seconds, so this goes to 605,100. "weekly" is due at 100 and again at
    // 604,900, with "once" at 200 between them.
    world.clock.advance(WEEK + 300'000);
    EXPECT_EQ(shown.join(' '), "weekly once weekly");
    phone.setIsAppInForeground(true);
    // Ends at 1,209,900 seconds, past the third "weekly" at 1,209,700. It is due but must not show
    // while the game is in front.
    world.clock.advance(WEEK);
    EXPECT_EQ(shown.size(), 3) << "the player looks at the game";
}

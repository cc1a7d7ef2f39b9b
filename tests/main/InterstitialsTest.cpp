/*
 * Checks which page follows a quiz, that closing it leads home, and that inviting enough friends
 * earns a free playlist exactly once. The test server picks the page through its schedule, or a
 * test opens the invitation page directly and feeds it invitations. Reaching a goal makes the game
 * send a claim, whose answer the tests refuse, replace or cut off. They then compare the server's
 * own player with what the game believes, since the two differ whenever a grant was made but its
 * answer was lost.
 */
#include "logic/controller/QuizController.h"
#include "logic/controller/ShopController.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/interstitials/InvitedFriends.h"
#include "logic/records/Friend.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IInterstitialScreens.h"
#include "logic/screens/IPeopleScreens.h"
#include "main/AutoPlayer.h"
#include "main/PlayedGame.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/files/StorageManager.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/interstitials/InviteFriendsForPerkInterstitial.h"
#include "ui/screens/interstitials/PlaylistInterstitialScreen.h"
#include "ui/screens/shop/ShopScreen.h"

#include <gtest/gtest.h>

// The pages between two quizzes, as the stand-in's schedule brings them.

namespace {

struct Interstitials : testing::Test {
    bool isHome() const { return hub.screenManager->isPlayScreen(); }
    // The new page counts only once the game has heard of it, so the version check is repeated by
    // hand and its result passed on as usual.
    void schedule(const QString &page) {
        server.onlyPage = page;
        hub.serverCallManager.checkVersion(
            [this](const ServerCallManager::Version &version) { hub.onCheckVersion(version); });
        game.wait(500);
    }

    // As the list of friends does, which covers the page.
    void invite(const QStringList &names) {
        FacebookInvitation invitation;
        // Each friend gets a fresh number from the running count, so "Jim" given twice makes two
        // invitations under one name.
        for (const QString &name : names) {
            invitation.friends->push_back(std::make_shared<Friend>());
            invitation.friends->back()->firstName = name;
            invitation.friends->back()->lastName = "Lind";
            invitation.to << QString::number(++invited);
        }
        // Fetched before the list of friends opens, since that list then becomes the current
        // screen. The invitation page must be showing when this is called.
        const auto page = screens.current<InviteFriendsForPerkInterstitial>();
        hub.peopleScreens.showInviteFacebookFriendsListScreenWithCallback({}, {});
        page->onInvited(invitation);
        hub.currentScreen.showPreviousScreen();
        game.wait(1000);
    }
    // The server handles the claim and makes its answer, which is then cut off on the way: the
    // playlist is granted, but the game does not hear of it. Unused losses stay queued for later
    // claims.
    void loseClaims(int count) {
        for (int i = 0; i < count; ++i)
            server.next("/game/user/playlist/allow", [](const QJsonObject &answer) {
                return HttpServer::Answer(answer).cutAt(HttpServer::Answer::FIRST);
            });
    }
    void showInvitationPage() {
        hub.interstitialScreens.showInterstitial({.id = "freePl"});
        game.wait(1000);
    }

    backend::Backend server;
    PlayedGame game{server};
    // Must stay below the game, and screens below hub: members are initialised in the order they
    // are declared, and each of these needs the one before.
    Game &hub = Game::instance();
    ScreenManager &screens = dynamic_cast<ScreenManager &>(*hub.screenManager);
    int invited = 0;
};

} // namespace

TEST_F(Interstitials, areRareAndTeachNothingTwice) {
    constexpr int QUIZZES = 50;
    QStringList pages;
    for (int i = 0; i < QUIZZES; ++i) {
        const auto page = InterstitialManager::instance().getInterstitialToDisplay();
        pages << (page ? page->id : QString());
    }
    // Joined, the empty entries leave bare commas: nothing after the first two quizzes, a tip
    // after the third, nothing after the fourth.
    EXPECT_EQ(pages.first(4).join(','), ",,tipShuffle,") << "a newcomer plays first";
    EXPECT_EQ(pages[5], "tipRemoveTwo");
    // At most 50 / 3 = 16 of the 50 quizzes may bring a page, tips included.
    EXPECT_LE(pages.size() - pages.count(QString()), QUIZZES / 3);
    const QStringList tips = pages.filter("tip");
    EXPECT_EQ(tips.size(), 6);
    // The set drops repeats, so six tips that stay six were all different.
    EXPECT_EQ(QSet<QString>(tips.begin(), tips.end()).size(), 6);
}

TEST_F(Interstitials, comeAfterAQuizAndLeadHome) {
    schedule("vip");
    server.rivalsPlayAtOnce();
    AutoPlayer ann(game);
    ann.playUntil([&] { return game.says("Become a VIP"); }, "homeButton");
    // A single finished quiz was enough to bring the page.
    EXPECT_EQ(server.server.count("/game/quiz/finish/"), 1);
    game.choose("closeButton");
    EXPECT_TRUE(isHome());

    schedule(Interstitial::SPONSOR);
    ann.playUntil([&] { return screens.current<PlaylistInterstitialScreen>() != nullptr; }, "homeButton");
    game.savePicture("Interstitial-playlist");
    game.choose("closeButton");
    EXPECT_TRUE(isHome());
}

TEST_F(Interstitials, payForInvitationsWithAPlaylist) {
    showInvitationPage();
    // Three invitations are too few, and the two that follow make five. The stored names below
    // hold Jim Lind only once.
    invite({"Maya", "Jim", "Jim"});
    EXPECT_TRUE(game.says("Invite friends")) << "some are still missing";
    invite({"Ruth", "Oskar"});
    game.savePicture("Interstitial-reached");
    EXPECT_EQ(hub.getUser()->numberOfFreePlaylistsAvailable, 1);
    EXPECT_EQ(StorageManager::instance().loadObject("InviteFriendsForPerkInterstitial.previouslyInvited").toString(),
              "Maya Lind,Jim Lind,Ruth Lind,Oskar Lind");
    game.chooseText("Choose your playlist");
    EXPECT_TRUE(screens.current<ShopScreen>());

    hub.goBackToMenu();
    game.wait(1000);
    showInvitationPage();
    EXPECT_TRUE(game.says("Invite 10 friends"));
}

TEST_F(Interstitials, payForInvitationsAlsoAfterAFailure) {
    const char *const claim = "/game/user/playlist/allow";
    const HttpServer::Answer down("down", 503);
    const backend::Player &ann = *server.state.player(hub.getUserId());
    // A fixed answer takes the place of the server's own work, so nothing is granted and
    // ann.freePlaylists stays 0.
    server.next(claim, down);
    showInvitationPage();
    invite({"Maya", "Jim", "Eva", "Ruth", "Oskar"});
    EXPECT_TRUE(game.says("Something went wrong"));
    game.savePicture("Interstitial-notReached");
    EXPECT_EQ(ann.freePlaylists, 0);
    game.chooseText("OK");
    EXPECT_TRUE(isHome());
    // Opening the page again repeats the claim without a new invitation, as the friends invited
    // before still count.
    showInvitationPage();
    EXPECT_EQ(ann.freePlaylists, 1);
    EXPECT_EQ(hub.getUser()->numberOfFreePlaylistsAvailable, 1);
    EXPECT_TRUE(game.says("Choose your playlist"));

    hub.goBackToMenu();
    game.wait(1000);
    // Given as a function, the answer is replaced only after the server has handled the claim: the
    // game sees the same 503, but the playlist is granted.
    server.next(claim, [&](const QJsonObject &) { return down; }); // after it took effect
    showInvitationPage();
    invite({"A", "B", "C", "D", "E", "F", "G", "H", "I", "J"});
    game.chooseText("OK");
    showInvitationPage();
    // Two in all, one for each goal: the claim that seemed to fail is not paid a second time.
    EXPECT_EQ(ann.freePlaylists, 2);
    EXPECT_TRUE(game.says("Invite 25 friends")) << "and nothing is asked twice";
}

TEST_F(Interstitials, askForAPlaylistAgainAsTheyDidFirst) {
    loseClaims(2);
    showInvitationPage();
    invite({"Maya", "Jim", "Eva", "Ruth", "Oskar"});
    EXPECT_EQ(server.state.player(hub.getUserId())->freePlaylists, 1);
    showInvitationPage(); // before the data tell that this goal is reached
    EXPECT_TRUE(game.says("Choose your playlist"));
    EXPECT_EQ(hub.getUser()->numberOfFreePlaylistsAvailable, 1);
    // Still one on the server, although its first answer was lost and the page has been opened
    // again.
    EXPECT_EQ(server.state.player(hub.getUserId())->freePlaylists, 1);
}

// Those that make sense on a desktop.
TEST_F(Interstitials, canBeCalledForOneByOne) {
    backend::Player &ann = *server.state.player(hub.getUserId());
    // Changed on the server's player only, so the game goes back to the menu below to fetch the
    // new values.
    ann.powerups = 0;
    ann.cash = 1000;
    hub.goBackToMenu();
    game.wait(1000);
    for (const char *page : {"tipShuffle", "buyPlaylist", "buyNewPlaylist", "buyPowerUp", "premium", "vip", "followus",
                             "likeus", "connectFacebook", "inviteFriends", "facebookFriends2xCoins", "parlezoAd"}) {
        SCOPED_TRACE(page);
        schedule(page);
        // Brings the scheduled page without playing a quiz. Each round has to end at home, where
        // the next one starts.
        hub.quizController->showInterstitialAndGoBackToMenu();
        game.wait(5000);
        EXPECT_FALSE(isHome());
        game.choose("closeButton");
        EXPECT_TRUE(isHome());
    }
}

TEST_F(Interstitials, claimAgainWithOneMoreFriend) {
    loseClaims(3);
    showInvitationPage();
    invite({"Maya", "Jim", "Eva", "Ruth", "Oskar"});
    game.wait(10'000);
    ApplicationEvents::instance().deactivated.dispatch();
    game.wait(1000);
    ApplicationEvents::instance().activated.dispatch(); // which takes the notice away
    game.wait(1000);
    // A sixth friend sets off a new claim, after the earlier ones have used up the three lost
    // answers.
    invite({"Nora"});
    EXPECT_TRUE(game.says("Choose your playlist"));
}

TEST_F(Interstitials, leaveAGrantedPlaylistAndItsFriendsKnownWhenNoAnswerCame) {
    // Opened once before the grant, so that the check at the end shows the shop does not cling to
    // what it knew then.
    hub.shopController->showGenreList();
    game.wait(1000);
    loseClaims(3);
    showInvitationPage();
    invite({"Maya", "Jim", "Eva", "Ruth", "Oskar"});
    game.wait(10'000);
    hub.goBackToMenu();
    game.wait(1000);
    // The five friends are still known when counting towards the goal of 10, though no claim was
    // ever answered.
    EXPECT_EQ(InvitedFriends(hub, 10).names().size(), 5);
    hub.shopController->showGenreList();
    game.wait(1000);
    EXPECT_TRUE(hub.shopController->purchases.isNextPlaylistFree());
}

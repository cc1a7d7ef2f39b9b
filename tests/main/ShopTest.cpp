/*
 * Buys packs of popcorn and playlists in the shop of a running game while answers come late, get
 * lost or are refused. An order shows as pending until its answer arrives, and counts against the
 * coins and free playlists that are left. Lost answers make the game repeat an order, which the
 * server must charge once. Whatever happened on the way, the user in the game and the player's
 * record at the server have to agree in the end. Further tests look at loading, sorting and paging
 * playlists, and at the choice of region.
 */
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShopController.h"
#include "logic/IScreenManager.h"
#include "logic/records/PvPStatus.h"
#include "logic/records/Quiz.h"
#include "main/PlayedGame.h"
#include "support/HeardSounds.h"
#include "support/json.h"

#include <gtest/gtest.h>

namespace {

struct ShopTest : testing::Test {
    static constexpr auto BUY_POWER_UPS = "/game/user/powerup/add", BUY_PLAYLIST = "/game/user/playlist/add",
                          LIST = "/game/user/playlist/get", USE_POWER_UP = "/game/user/powerup/use",
                          PAGE = "/game/user/playlist/movie-details";

    backend::Backend server;
    // Has to stand before the game, whose construction fills it in. Declared later, it would be
    // set back to null after that, and sounds would refer to nothing.
    HeardSounds *heard = nullptr;
    PlayedGame game{server, {640, 960}, [this](World &world) { heard = &HeardSounds::of(world); }};
    HeardSounds &sounds = *heard;
    ShopController &shop = *Game::instance().shopController;

    ShopTest() {
        // Enough for two packs at 30. It is set on both sides, as the game and the server would
        // otherwise disagree from the start.
        constexpr int PURSE = 60;
        known().cash = PURSE;
        user().setCash(PURSE);
    }
    static GameUser &user() { return *Game::instance().getUser(); }
    // The server's own record: writing to it changes what the server believes and leaves the game
    // unaware.
    backend::Player &known() { return *server.state.player(user().id); }
    void expectToAgreeWithServer() {
        EXPECT_EQ(user().cash(), known().cash);
        // Playlists are compared by number only, coins and popcorn by amount.
        EXPECT_EQ(user().powerups(), known().powerups);
        EXPECT_EQ(user().getGenres().size(), size_t(known().playlists.size()));
    }
    void openPlaylist(const QString &name) {
        shop.showGenreList();
        game.wait(1000);
        game.chooseText(name);
    }
    // Of what has reached the server.
    void loseAnswers(const char *path, int count) {
        // Queues one entry for each request to be hit, repeats included. The function is handed
        // the answer the server has already worked out, so the purchase counts there while the
        // game doesn't hear of it.
        for (int i = 0; i < count; ++i)
            server.next(path, [](const QJsonObject &answer) {
                return HttpServer::Answer(answer).cutAt(HttpServer::Answer::FIRST);
            });
    }
    void answerLate(const char *path, double milliseconds) {
        // Only the answer is held back. The server has dealt with the request by then, so its
        // record runs ahead of the game's.
        server.next(path, [=](const QJsonObject &answer) { return HttpServer::Answer(answer).late(milliseconds); });
    }
    int requests(const char *path) const { return server.server.count(path); }
};

} // namespace

TEST_F(ShopTest, eachTapOnAPackBuysOne) {
    shop.showShopScreen();
    game.wait(1000);
    const int coins = user().cash(), powerUps = user().powerups();
    const Node &pack = *game.text("30"); // coins, for ten
    // Forgets the sounds of opening the shop, so that only those of the purchases are compared.
    sounds.names.clear();
    game.tap(pack);
    // The second tap comes before the first answer and must count as an order of its own, not as a
    // repeat.
    game.tap(pack);
    game.wait(1000);
    EXPECT_EQ(user().cash(), coins - 60);
    EXPECT_EQ(user().powerups(), powerUps + 20);
    expectToAgreeWithServer();
    // Empties the list while reading it, ready for the sound of the third tap.
    EXPECT_EQ(std::exchange(sounds.names, {}), QStringList({"purchase", "purchase"}));
    // The coins are gone, 60 less twice 30. The tap sounds like an ordinary button and sends
    // nothing, so the requests stay at 2.
    game.tap(pack);
    game.wait(1000);
    EXPECT_EQ(sounds.names, QStringList("buttonClick"));
    EXPECT_TRUE(game.says("Not enough coins"));
    EXPECT_EQ(requests(BUY_POWER_UPS), 2);
    game.choose("yesButton");
    EXPECT_TRUE(game.says("Free coins")) << "the tab of the coins";
}

TEST_F(ShopTest, aLateAnswerHidesNoLaterPurchase) {
    shop.showShopScreen();
    game.wait(1000);
    // Only the first of the two orders is held up.
    answerLate(BUY_POWER_UPS, 3000);
    const Node &pack = *game.text("30");
    for (int taps = 0; taps < 2; ++taps)
        game.tap(pack);
    // Two packs of ten without an answer add up to +20.
    EXPECT_TRUE(game.says("+20")) << "both are on their way";
    game.savePicture("PopcornOnItsWay");
    // The coins in the game haven't changed yet, but the two orders on their way already claim 60,
    // which leaves nothing for a third.
    game.tap(pack);
    game.wait(5000);
    EXPECT_TRUE(game.says("Not enough coins")) << "for the third";
    EXPECT_EQ(requests(BUY_POWER_UPS), 2);
    expectToAgreeWithServer();
}

TEST_F(ShopTest, aRegionThatIsAskedForWaitsForItsTab) {
    shop.showCashListScreen();
    game.wait(1000);
    Game::instance().shopScreens.showGenreListAtLocale({"fr-FR"});
    game.wait(1000);
    // The wish for a region is only noted while the tab of the coins shows. The list is loaded
    // once the player turns to the playlists.
    EXPECT_EQ(requests(LIST), 0);
    game.choose("playlistButton");
    QStringList regions;
    for (const auto &request : server.server.requests)
        if (request.path == LIST)
            regions << request.fields["locale"];
    EXPECT_EQ(regions.join(' '), "fr-FR en-US") << "and the player's own, as always";
}

TEST_F(ShopTest, aPurchaseThatTheServerRefusesBringsTheRightBalance) {
    shop.showShopScreen();
    game.wait(1000);
    // Only the server knows of this, so the game still believes in 60 coins and sends the order.
    // The refusal must then bring it down to 7.
    known().cash = 7; // spent on another device
    game.chooseText("30");
    EXPECT_TRUE(game.says("Nothing bought"));
    expectToAgreeWithServer();
}

TEST_F(ShopTest, eachOfTwoPacksIsBoughtOnceWhenNoAnswerGetsThrough) {
    shop.showShopScreen();
    game.wait(1000);
    loseAnswers(BUY_POWER_UPS, 2); // also of the repeat that goes out at once
    const int powerUps = user().powerups();
    const Node &pack = *game.text("30");
    game.tap(pack);
    game.wait(2000);
    // The order has arrived twice, the first time and as a repeat, yet 30 of 60 coins are left:
    // the server knows it for the same one.
    EXPECT_EQ(known().cash, 30) << "it has reached the server";
    EXPECT_TRUE(game.says("+10"));
    // Bought while the first is still unanswered. Both are pending now and have to be settled one
    // by one.
    game.tap(pack);
    EXPECT_TRUE(game.says("+20"));
    game.wait(10'000);
    EXPECT_FALSE(game.says("+20"));
    EXPECT_EQ(user().powerups(), powerUps + 20);
    // Twice 30 and no more, although more requests than packs have reached the server.
    EXPECT_EQ(known().cash, 0);
    expectToAgreeWithServer();
}

TEST_F(ShopTest, withoutAConnectionAnOrderWaitsForTheNextRefresh) {
    shop.showShopScreen();
    game.wait(1000);
    const int powerUps = user().powerups();
    // One lost answer more than in the test before. Now the game stops repeating, tells the player
    // and keeps the order for later.
    loseAnswers(BUY_POWER_UPS, 3);
    game.tap(*game.text("30"));
    game.wait(60'000);
    EXPECT_TRUE(game.says("Your order stays. It goes out again by itself, and you pay only once."));
    game.savePicture("OrderStays");
    game.choose("button");
    EXPECT_TRUE(game.says("+10"));
    EXPECT_EQ(user().powerups(), powerUps);
    answerLate(BUY_POWER_UPS, 3000);
    // Fetching the player's data sends the waiting order out again. Its answer takes 3000 ms, and
    // the look after 2000 ms falls in between.
    Game::instance().homeRefresh->getUserData(HomeRefresh::RETURN);
    game.wait(2000); // in which the data could have come
    EXPECT_TRUE(game.says("+10"));
    EXPECT_EQ(user().powerups(), powerUps) << "the order and what it brings don't show together";
    // The server has already charged this pack and holds 30. If the game took over that balance
    // and still counted the open order, 0 would be left and another pack refused.
    EXPECT_TRUE(shop.purchases.canPay(30));
    game.wait(10'000);
    EXPECT_FALSE(game.says("+10"));
    EXPECT_EQ(user().powerups(), powerUps + 10);
    EXPECT_EQ(known().cash, 30);
    expectToAgreeWithServer();
}

TEST_F(ShopTest, aPlaylistBoughtAfterAPackWhoseAnswerIsLateLeavesTheRightBalance) {
    // Enough for a pack at 30 and a playlist after it. With both paid, fewer than 70 must be left.
    known().cash = 100;
    user().setCash(100);
    shop.showShopScreen();
    game.wait(1000);
    server.next(BUY_POWER_UPS, [](const QJsonObject &answer) { return HttpServer::Answer(answer).late(12'000); });
    game.tap(*game.text("30"));
    openPlaylist("Quiet, Please");
    game.choose("purchaseButton");
    game.choose("yesButton");
    // The playlist has been agreed to but isn't owned yet, since the pack's answer is still 12
    // seconds away.
    EXPECT_FALSE(user().isOwningGenreId("19"));
    game.wait(15'000);
    EXPECT_TRUE(user().isOwningGenreId("19"));
    EXPECT_LT(known().cash, 70);
    expectToAgreeWithServer();
}

TEST_F(ShopTest, aFreePlaylistIsNotPromisedTwice) {
    known().freePlaylists = 1;
    openPlaylist("Quiet, Please");
    // Hits the order and its first repeat, so the order is still open when the list shows again.
    loseAnswers(BUY_PLAYLIST, 2);
    game.choose("purchaseButton");
    game.tap("yesButton");
    game.wait(1000);
    game.choose("backButton");
    // The one free playlist is spoken for by the open order. Offered again, it would be promised
    // to two.
    EXPECT_FALSE(game.says("Free"));
    game.wait(10'000);
    EXPECT_TRUE(user().isOwningGenreId("19"));
    // Settled with the free one: the 60 coins are untouched.
    EXPECT_EQ(known().cash, 60);
    expectToAgreeWithServer();
}

TEST_F(ShopTest, theListOffersASecondFreePlaylistOnceTheFirstHasCome) {
    known().freePlaylists = 2;
    openPlaylist("Quiet, Please");
    answerLate(BUY_PLAYLIST, 5000);
    game.choose("purchaseButton");
    game.choose("yesButton");
    game.choose("backButton");
    // The list is already on the screen when the answer comes, and has to offer the second free
    // playlist without being opened again.
    game.wait(6000);
    EXPECT_TRUE(user().isOwningGenreId("19"));
    EXPECT_TRUE(game.text("On the Road")->parent()->child("priceButton")->child("freeText")->isShown());
}

TEST_F(ShopTest, aListThatIsOlderThanAnOrderBringsNoFreePlaylistBack) {
    known().freePlaylists = 1;
    answerLate(LIST, 500);
    shop.showGenreList();
    // Worked out before the order and delivered after it, so this answer still tells of a free
    // playlist that has been used by then.
    answerLate(LIST, 8000);
    openPlaylist("Quiet, Please");
    game.wait(1000);
    game.choose("purchaseButton");
    game.choose("yesButton");
    EXPECT_TRUE(user().isOwningGenreId("19"));
    game.wait(10'000);
    // The older list must not undo what the order has settled.
    EXPECT_FALSE(shop.purchases.isNextPlaylistFree());
}

TEST_F(ShopTest, aPlaylistIsBoughtAfterAQuestionAndShownAsOwned) {
    openPlaylist("Quiet, Please");
    game.savePicture("PlaylistInfoScreen");
    game.choose("purchaseButton");
    // "No" ends the question without an order, and so does the Back key below.
    game.choose("noButton");
    game.choose("purchaseButton");
    // Back closes the question alone. If it also left the page, the purchase button would be gone.
    Play::press(Qt::Key_Back);
    game.wait(1000);
    EXPECT_FALSE(game.says("Buy this playlist?"));
    EXPECT_TRUE(game.find("purchaseButton")->isShown()) << "the page stays";
    EXPECT_EQ(requests(BUY_PLAYLIST), 0);
    game.choose("purchaseButton");
    game.choose("yesButton");
    EXPECT_EQ(requests(BUY_PLAYLIST), 1);
    EXPECT_FALSE(game.find("purchaseButton")->isShown());
    EXPECT_TRUE(user().isOwningGenreId("19"));
    expectToAgreeWithServer();
    game.choose("backButton");
    EXPECT_FALSE(game.text("Quiet, Please")->parent()->child("priceButton")->isShown());
}

TEST_F(ShopTest, aPageSaysSoWhenItsPlaylistHasComeWhileAnotherShowed) {
    openPlaylist("Quiet, Please");
    answerLate(BUY_PLAYLIST, 3000);
    game.choose("purchaseButton");
    game.choose("yesButton");
    // Covers the page while its order is under way, so the page isn't showing at the moment the
    // answer comes.
    shop.showCashListScreen();
    game.wait(5000);
    ASSERT_TRUE(user().isOwningGenreId("19"));
    game.choose("backButton");
    // On coming back, the page has to catch up and show the playlist as owned.
    EXPECT_FALSE(game.find("purchaseButton")->isShown());
    EXPECT_TRUE(game.find("owned")->isShown());
}

TEST_F(ShopTest, aNewPlaylistCanBePlayedAtOnceWithWhoeverWaitsForOne) {
    Game &hub = Game::instance();
    // Somebody whose last quiz is completed, so a new one can be started. The quiz controller is
    // told below that this opponent has been picked.
    const auto challenge = std::make_shared<PvPStatus>();
    challenge->opponentId = "9";
    challenge->quiz = std::make_shared<Quiz>(json(R"({"currentState": "completed"})"), user().id);
    hub.session.pvpStatusArray->push_back(challenge);
    hub.quizController->dataOpponent = {{"opponentId", "9"}};
    openPlaylist("Quiet, Please");
    game.choose("purchaseButton");
    game.choose("yesButton");
    EXPECT_TRUE(game.says("It's yours!"));
    // The same name as the button that confirmed the purchase, but in another window: this one
    // starts the quiz with the new playlist.
    game.choose("yesButton");
    const auto request = server.server.last("/game/quiz/get/").fields;
    EXPECT_EQ(request["opponentId"], "9");
    EXPECT_EQ(request["playlistId"], "19");
}

TEST_F(ShopTest, aQuestionThatLeavesUnansweredBlocksNoPurchase) {
    openPlaylist("Quiet, Please");
    game.choose("purchaseButton");
    // Takes the question away without a yes or a no. If the shop kept waiting for one, the second
    // tap on purchase would do nothing.
    Game::instance().screenManager->removePopup();
    game.choose("purchaseButton");
    game.choose("yesButton");
    EXPECT_TRUE(user().isOwningGenreId("19"));
}

TEST_F(ShopTest, aFreePlaylistCostsNothing) {
    known().freePlaylists = 1;
    // No coins on either side, so the purchase can go through only if the price isn't looked at.
    known().cash = 0;
    user().setCash(0);
    openPlaylist("On the Road");
    EXPECT_TRUE(game.says("Free"));
    game.choose("purchaseButton");
    game.choose("yesButton");
    EXPECT_TRUE(user().isOwningGenreId("20"));
    EXPECT_EQ(user().numberOfFreePlaylistsAvailable, 0);
    expectToAgreeWithServer();
}

TEST_F(ShopTest, playlistsAreAskedForAgainAfterAQuarterOfAnHour) {
    const auto open = [this](double wait) {
        // Moves the time on before the list is opened, and the wait after it adds another second.
        game.world.clock.advance(wait);
        shop.showGenreList();
        game.wait(1000);
        return requests(LIST);
    };
    EXPECT_EQ(open(0), 1);
    EXPECT_EQ(open(600'000), 1);
    // The openings come at 0, about 601 and about 902 seconds after the first request. A list is
    // used for 900, so only the last one asks again.
    EXPECT_EQ(open(300'000), 2);
}

TEST_F(ShopTest, newPlaylistsStandOnTopAndTheOthersByName) {
    const auto playlist = [](const char *name, int createdAt) {
        return QJsonObject{{"playlistId", name}, {"playlistName", name}, {"createAt", createdAt}};
    };
    // Sent in mixed order. The two with a creation time come first, 9 before 5, and those with 0
    // follow by name.
    server.next(LIST, QJsonObject{{"playlistList", QJsonArray{playlist("b", 0), playlist("five", 5), playlist("A", 0),
                                                              playlist("nine", 9)}}});
    shop.showGenreList();
    game.wait(1000);
    QStringList names;
    // Goes through the texts in the order they have on the stage and keeps those four names.
    for (const QString &text : game.textsIn(game.stage.root))
        if (QStringList{"b", "five", "A", "nine"}.contains(text))
            names << text;
    EXPECT_EQ(names, QStringList({"nine", "five", "A", "b"}));
}

TEST_F(ShopTest, ofTwoPagesThePlayerSeesTheOneAskedForLast) {
    openPlaylist("Quiet, Please");
    const auto answer = [](const char *title) {
        return HttpServer::Answer(QJsonObject{{"movies", QJsonArray{QJsonObject{{"id", title}, {"title", title}}}}});
    };
    // The answer for the second page is still out when the third page is asked for and comes at
    // once. Arriving late, it must not replace what the player sees.
    server.next(PAGE, answer("Second").late(2000));
    game.choose("rightArrow");
    server.next(PAGE, answer("Third"));
    game.choose("rightArrow");
    game.wait(8000);
    EXPECT_TRUE(game.says("Third"));
    EXPECT_FALSE(game.says("Second"));
}

TEST_F(ShopTest, quickTapsLeaveNoPageWithoutFilms) {
    constexpr int TAPS = 9;
    openPlaylist("Quiet, Please");
    for (const QByteArray arrow : {"rightArrow", "leftArrow"}) {
        // More taps than there are pages, and no pause between them. The arrow has to stop at the
        // end, and the page reached must have its films.
        for (int taps = 0; taps < TAPS; ++taps)
            game.tap(arrow);
        game.wait(8000);
        EXPECT_TRUE(game.find("song0")->visible);
        EXPECT_FALSE(game.find(arrow)->takesTouches) << "the end";
    }
    // Pages count from 0. After nine taps back, the last request is for the first page.
    EXPECT_EQ(server.server.last(PAGE).fields["page"], "0");
}

TEST_F(ShopTest, withoutAnOfferWallItsButtonSaysSo) {
    shop.showCashListScreen();
    game.wait(1000);
    game.chooseText("Free coins");
    EXPECT_TRUE(game.says("No free coins yet"));
}

TEST_F(ShopTest, playlistsOfAnotherRegionComeAsThePlayerLeavesTheChoice) {
    shop.showGenreList();
    game.wait(1000);
    Game::instance().settingsController->showSelectPlaylistRegionScreen();
    game.wait(1000);
    game.chooseText("France");
    // Still the request from opening the list: picking a region alone loads nothing, leaving the
    // choice does.
    EXPECT_EQ(requests(LIST), 1);
    game.choose("backButton");
    EXPECT_EQ(server.server.last(LIST).fields["locale"], "fr-FR");
}

TEST_F(ShopTest, theShopOpensAtTheRegionThatSuitsThePlayer) {
    struct Case {
        QStringList offered;
        const char *asked, *selected;
    };
    // The player's own region, against which the offered ones are weighed in the first two cases.
    shop.setSelectedRegion("en-GB");
    // A special list for the player's region goes before the others, though the plain region stays
    // selected. If that region isn't offered, the offered one is taken and selected. With nothing
    // offered, the selection of the case before remains, so the order of the cases matters.
    for (const auto &[offered, asked, selected] :
         {Case{{"fr-FR", "special-en-GB"}, "special-en-GB", "en-GB"}, Case{{"fr-FR", "en-GB"}, "en-GB", "en-GB"},
          Case{{"fr-FR"}, "fr-FR", "fr-FR"}, Case{{}, "fr-FR", "fr-FR"}}) {
        // Wishes left from the case before would mix with those of this one.
        Game::instance().offers.requestedGenreLocales.clear();
        shop.openAtLocale(offered);
        game.wait(1000);
        EXPECT_EQ(server.server.last(LIST).fields["locale"], asked);
        EXPECT_EQ(shop.getSelectedRegion(), selected);
    }
}

// Another change crosses the first order.
TEST_F(ShopTest, theSecondOfTwoFreePlaylistsIsFreeToo) {
    known().freePlaylists = 2;
    shop.showGenreList();
    game.wait(1000);
    // Holds back the answer about a used power-up for 15 seconds, so both orders are given while
    // it is out.
    answerLate(USE_POWER_UP, 15'000);
    Game::instance().serverCallManager.usePowerUp(user().id);
    for (const char *name : {"Quiet, Please", "On the Road"}) {
        game.chooseText(name);
        game.choose("purchaseButton");
        game.choose("yesButton");
        game.choose("backButton");
    }
    game.wait(30'000);
    // Both free ones are used up, so neither order was charged in coins by mistake.
    EXPECT_EQ(known().freePlaylists, 0);
    expectToAgreeWithServer();
}

TEST_F(ShopTest, anOrderGoesOutAlthoughTheDataAfterTheLastOneAreMissing) {
    shop.showShopScreen();
    game.wait(1000);
    answerLate(USE_POWER_UP, 3000);
    Game::instance().serverCallManager.usePowerUp(user().id);
    // The fetch of the player's data fails once. The second order must not wait forever for data
    // that didn't come.
    server.next("/game/user/data/", HttpServer::Answer("down", 503));
    for (int taps = 0; taps < 2; ++taps)
        game.tap(*game.text("30"));
    game.wait(60'000);
    EXPECT_EQ(requests(BUY_POWER_UPS), 2);
}

TEST_F(ShopTest, theNextOrderTakesOneAlongThatHasHadNoAnswer) {
    shop.showShopScreen();
    game.wait(1000);
    // Enough lost answers for the game to give up for now and keep the order, as the message
    // closed with "OK" tells.
    loseAnswers(BUY_POWER_UPS, 3);
    game.tap(*game.text("30"));
    game.wait(10'000);
    game.chooseText("OK");
    game.tap(*game.text("30"));
    game.wait(10'000);
    // Both packs are paid, 60 less twice 30, though only the second was tapped after the message:
    // the kept order went along with it.
    EXPECT_EQ(user().cash(), 0);
    expectToAgreeWithServer();
}

TEST_F(ShopTest, popcornThatComesLaterShowsWhereverThePlayerIsByThen) {
    QuizController &quiz = *Game::instance().quizController;
    quiz.selectGenre({{"random", 1}});
    game.wait(1000);
    game.choose("awesomeBTN");
    game.wait(1000);
    // Set on the user directly and without a request, so the number on the screen has to follow
    // the user by itself.
    user().setPowerups(37);
    EXPECT_TRUE(game.says("37"));
    quiz.startNewQuiz(user().getGenres().front()->id);
    game.wait(20'000);
    // The player is in the quiz by now. Another screen has to show the change as well as the one
    // before did.
    user().setPowerups(38);
    EXPECT_TRUE(game.says("38"));
}

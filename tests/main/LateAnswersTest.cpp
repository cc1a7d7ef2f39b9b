/*
 * Lets the backend answer late, with an error or not at all while the player does something else,
 * and checks what the game then says and keeps. A test queues an answer for a path with
 * server.next, starts the request through a controller, lets game time pass and looks at the
 * popups and the user's values. The waits carry the meaning: a short one before the player acts
 * leaves the answer outstanding, a long one afterwards lets it arrive. The fixture compares two
 * sides, the user in the game and the record on the server.
 */
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShopController.h"
#include "logic/GameConstants.h"
#include "logic/GameUser.h"
#include "logic/IScreenManager.h"
#include "logic/proxy/MatchProxy.h"
#include "logic/proxy/SessionProxy.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "main/PlayedGame.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/input/Keyboard.h"

#include <gtest/gtest.h>

namespace {

constexpr auto REFRESH = "/game/user/data/";

// Besides wrapping an answer, the function itself can be handed to server.next, which then delays
// the backend's own answer.
HttpServer::Answer late(const QJsonObject &answer) {
    return HttpServer::Answer(answer).late(5000);
}

struct LateAnswersTest : testing::Test {
    backend::Backend server;
    // The game is built on the server, and the two references below are taken once it runs, so the
    // order of these members has to stay.
    PlayedGame run{server};
    Game &game = Game::instance();
    GameUser &user = *game.getUser();

    // The server's record of the player. A change to it reaches user through an answer of the
    // server, which is why tests refresh after setting it.
    backend::Player &known() { return *server.state.player(user.id); }
    // Something is under way while the player goes on.
    void refreshLate(const std::function<void(QJsonObject &)> &change = [](QJsonObject &) {}) {
        // The first wait lets earlier requests finish, so that the queued answer meets this
        // refresh. On return 500 of the 5000 have passed, and the caller has about 4500 left in
        // which to act before the answer comes.
        run.wait(10'000);
        // The backend has worked out its answer before change alters it, so it shows the state at
        // the time of the request and not at the time of arrival. The lambda holds a copy of
        // change, as a reference could outlive its object if the server ran it later.
        server.next(REFRESH, [change](QJsonObject answer) {
            change(answer);
            return late(answer);
        });
        game.homeRefresh->getUserData(HomeRefresh::PULL);
        run.wait(500);
    }
};

} // namespace

TEST_F(LateAnswersTest, aFailureIsToldOnlyWhereSomebodyWaitsForTheAnswer) {
    const HttpServer::Answer down = HttpServer::Answer("down", 503).late(5000);
    const std::pair<const char *, Callback> requests[]{
        {REFRESH, [&] { game.homeRefresh->getUserData(HomeRefresh::RETURN); }},
        {"/game/best-matches/details/", [&] { game.pvpController->showNewChallengeScreen("101"); }},
        {"/game/user/powerup/get", [&] { game.shopController->showShopScreen(); }},
    };
    // Tries each request twice, once with the player leaving while it is under way and once with
    // the player staying.
    for (const bool shallLeave : {true, false})
        for (const auto &[path, ask] : requests) {
            // Each combination begins at home with nothing outstanding, so that a popup can be put
            // down to the request made here.
            game.goBackToMenu();
            run.wait(10'000);
            for (int i = 0; i < 2; ++i) // and the repeat that goes out by itself
                server.next(path, down);
            ask();
            run.wait(500);
            if (shallLeave)
                game.settingsController->showSettingsScreen();
            // The first failure comes after 5000 and that of the repeat about 5000 later, so both
            // are over by the end of this wait.
            run.wait(20'000);
            EXPECT_EQ(run.says("OK"), !shallLeave) << path;
            if (!shallLeave)
                run.chooseText("OK");
            // Drops an answer that was not fetched, or it would hit the next combination.
            server.forgetNext();
        }
}

TEST_F(LateAnswersTest, afterAFailureOnlyTheNextRefreshFailsInSilence) {
    // Two failures of 2000 each, for the request and its repeat, fit well into the waits of 10'000
    // that follow.
    const auto down = [&](const char *path) {
        for (int i = 0; i < 2; ++i)
            server.next(path, HttpServer::Answer("down", 503).late(2000));
    };
    const auto askForPowerUps = [&] {
        down("/game/user/powerup/get");
        game.shopController->showShopScreen();
        run.wait(10'000);
        EXPECT_TRUE(run.says("OK"));
    };
    run.wait(10'000);
    askForPowerUps();
    // Has to be queued before OK is pressed, because the way home starts the refresh that is to
    // fail.
    down(REFRESH);
    run.chooseText("OK"); // which leads home
    game.settingsController->showSettingsScreen();
    run.wait(10'000);
    EXPECT_FALSE(run.says("OK"));
    askForPowerUps();
    down(REFRESH);
    run.chooseText("OK");
    run.wait(10'000);
    EXPECT_FALSE(run.says("OK")) << "the player has just read it";
    // The silence covered the refresh alone: a new request by the player that fails is told again.
    askForPowerUps();
}

TEST_F(LateAnswersTest, whatComesWhileAnotherAppIsInFrontIsToldOnTheReturn) {
    ApplicationEvents &events = ApplicationEvents::instance();
    const QString refused = TranslationManager::getText("PURCHASE_ERROR_POPUP_TITLE"),
                  present = TranslationManager::getText("BONUS_POPUP_TITLE");
    // The server gets more cash than the game knows of, and the refresh brings it over, so that
    // the player can pay the 30 below.
    known().cash = user.cash() + 100;
    game.homeRefresh->getUserData(HomeRefresh::RETURN);
    run.wait(1000);
    for (const int away : {5000, 200}) { // from a stay so short, the return refreshes nothing
        game.shopController->showShopScreen();
        run.wait(1000);
        server.next("/game/user/powerup/add", late({{"error", "NotEnoughCash"}}));
        run.tap(*run.text("30"));
        // The refusal is due 5000 after the tap. This wait ends at 4720, the first round of the
        // loop at 4820, and the second stay away begins at 4870. Even the short one of 200 lasts
        // until 5070, so the refusal arrives while the other app is in front.
        run.wait(4720);
        for (const int time : {50, away}) {
            events.activated.dispatch();
            run.wait(50);
            events.deactivated.dispatch();
            run.wait(time);
        }
        EXPECT_FALSE(run.says(refused));
        events.activated.dispatch();
        run.wait(1000);
        EXPECT_TRUE(run.says(refused)) << away;
        run.chooseText("OK");
    }
    game.goBackToMenu();
    // The same for a present: about 4500 are left when the app goes to the back, so the answer
    // falls into the 10'000 that it stays there.
    refreshLate([](QJsonObject &answer) { answer["showBonus"] = "coin"; });
    events.deactivated.dispatch();
    run.wait(10'000);
    EXPECT_FALSE(run.says(present));
    events.activated.dispatch();
    run.wait(200);
    EXPECT_TRUE(run.says(present));
}

TEST_F(LateAnswersTest, aResultThatFailsIsOfferedAgainOnlyWhereSomebodyWaitsForIt) {
    const QString retry = TranslationManager::getText("RETRY_BTN");
    ResultUpload &upload = game.quizController->upload;
    for (const bool shallLeave : {true, false}) {
        server.next("/game/quiz/finish/", HttpServer::Answer("down", 503).late(5000));
        // The upload is started directly, so no quiz has to be played for it.
        upload.start({{"userId", user.id}, {"opponentId", "101"}, {"answers", "[]"}, {"createdAt", 1}},
                     run.world.clock.wallTime() / 1000);
        run.wait(500);
        if (shallLeave)
            game.settingsController->showSettingsScreen();
        run.wait(10'000);
        EXPECT_EQ(run.says(retry), !shallLeave);
        // The result is kept under the opponent's id in both cases. Leaving suppresses the
        // question, not the result.
        EXPECT_TRUE(user.unsentResults.contains("101"));
        game.goBackToMenu();
        run.wait(1000);
    }
}

TEST_F(LateAnswersTest, aPresentWaitsForTheHomeList) {
    refreshLate([](QJsonObject &answer) {
        answer["showBonus"] = "coin";
        answer["bonusAmount"] = 50;
    });
    game.settingsController->showSettingsScreen();
    run.wait(10'000);
    const QString title = TranslationManager::getText("BONUS_POPUP_TITLE");
    EXPECT_FALSE(run.says(title));
    // The late answer was worked out before these 50 were added, so the cash in it lacks them and
    // cannot by itself explain the equal amounts at the end.
    known().cash += 50;
    run.choose("backButton");
    EXPECT_TRUE(run.says(title));
    run.wait(2000);
    EXPECT_EQ(user.cash(), known().cash) << "whatever was asked for just before";
}

TEST_F(LateAnswersTest, whatIsBoughtOrChosenDuringARefreshStays) {
    known().cash = 100;
    game.homeRefresh->getUserData(HomeRefresh::RETURN);
    run.wait(1000);
    const int powerUps = user.powerups();
    // This answer still says 100 in cash and has the old settings, and it arrives after the
    // purchase and the new settings below.
    refreshLate([](QJsonObject &answer) { answer["showBonus"] = "coin"; });
    game.shopController->showShopScreen();
    run.wait(1000);
    run.tap(*run.text("30"));
    run.wait(500);
    EXPECT_EQ(user.cash(), 70);
    game.settingsController->setShouldSaveAdvanceSettingsOnServer({{"shouldPush", false},
                                                                   {"shouldFilterChat", true},
                                                                   {"shouldShowLocation", true},
                                                                   {"shouldRemainOffline", true}},
                                                                  [] {});
    // The 100 looks cover 20'000, and the old answer arrives among them. Checking at each step
    // also catches a value that is wrong for a moment and then corrected.
    for (int i = 0; i < 100; ++i) {
        run.wait(200);
        ASSERT_EQ(user.cash(), 70);
        // A purchase for 30 brings ten power-ups.
        ASSERT_EQ(user.powerups(), powerUps + 10);
        ASSERT_FALSE(user.pushNotifEnabled);
        ASSERT_FALSE(user.userOnlineStatusShown);
    }
    game.goBackToMenu();
    run.wait(1000);
    EXPECT_TRUE(run.says(TranslationManager::getText("BONUS_POPUP_TITLE"))) << "it is told only once";
}

TEST_F(LateAnswersTest, ofTwoRefreshesTheLaterCounts) {
    // The answer to this first refresh is fixed before the cash becomes 123. The second refresh
    // overtakes it, and the looks below go on for 10'000, past the arrival of the first.
    refreshLate([](QJsonObject &answer) { answer["showBonus"] = "coin"; });
    known().cash = 123;
    game.homeRefresh->getUserData(HomeRefresh::RETURN);
    run.wait(1000);
    for (int i = 0; i < 50; ++i) {
        ASSERT_EQ(user.cash(), 123);
        run.wait(200);
    }
    EXPECT_TRUE(run.says(TranslationManager::getText("BONUS_POPUP_TITLE"))) << "which only the former knew";
}

// The answer to each of them knows nothing of the other, or comes after it.
TEST_F(LateAnswersTest, whatIsSpentDuringAnotherChangeDoesNotComeBack) {
    known().cash = 100;
    game.homeRefresh->getUserData(HomeRefresh::RETURN);
    run.wait(1000);
    const int powerUps = user.powerups();
    game.shopController->showShopScreen();
    run.wait(1000);
    server.next("/game/user/powerup/add", late);
    run.tap(*run.text("30"));
    run.wait(500);
    // One power-up is taken in the game and reported to the server while the purchase is still
    // unanswered, so the two changes overlap.
    EXPECT_TRUE(game.shopController->takePowerUp());
    game.serverCallManager.usePowerUp(user.id);
    for (int i = 0; i < 50; ++i) {
        run.wait(200);
        // Starting from 20, the count may be 19 before the purchase counts and 29 after it. A
        // return to 20 or 30 would mean that the used one had come back.
        ASSERT_TRUE(user.powerups() == powerUps - 1 || user.powerups() == powerUps + 9) << user.powerups();
    }
    EXPECT_EQ(user.powerups(), powerUps + 9);
    EXPECT_EQ(user.cash(), 70);
}

TEST_F(LateAnswersTest, aSearchThatThePlayerHasLeftLeadsNowhere) {
    server.next("/platform/api/user/search", late);
    game.pvpController->validateOpponentEmailOrUsername("maya");
    run.wait(500);
    game.settingsController->showSettingsScreen();
    run.wait(10'000);
    // The button belongs to the settings, so finding it shows that the late result did not take
    // the player to another screen.
    EXPECT_TRUE(run.find("languageBtn"));
}

TEST_F(LateAnswersTest, aNewGameWithSomebodyWhoseFormerOneWasDeletedShows) {
    // Starts a quiz in the first genre and goes back without playing it, which is enough for the
    // game to be listed.
    const auto begin = [&](const QJsonObject &request) {
        game.quizController->selectGenre(request);
        game.quizController->startNewQuiz(user.getGenres().front()->id);
        run.wait(1000);
        game.goBackToMenu();
        run.wait(1000);
    };
    begin({{"random", 1}});
    ASSERT_EQ(game.session.pvpStatusArray->size(), 1);
    // The first game was with a random opponent, so the id is read from the list. The assertion
    // before it keeps front() from being called on an empty one.
    const QString opponent = game.session.pvpStatusArray->front()->opponentId;
    game.pvpController->deletePvpStatus(opponent);
    run.wait(1000);
    EXPECT_TRUE(game.session.pvpStatusArray->empty());
    begin({{"opponentId", opponent}});
    EXPECT_EQ(game.session.pvpStatusArray->size(), 1);
}

TEST(StartTest, isRepeatedUntilTheServerIsThere) {
    const QTemporaryDir folder;
    backend::Backend server;
    // This game ends with the statement and leaves its data in the folder, from which the next one
    // starts as the same player.
    Play(server, folder.path()).signUp("ann@x.org");
    server.server.goDown();
    Play run(server, folder.path());
    // The server is still down, so the first OK leads to the same question again, and the second
    // one finds the server back.
    run.chooseText("OK");
    server.server.comeBack();
    run.chooseText("OK");
    run.wait(5000);
    EXPECT_FALSE(Game::instance().getUser()->getGenres().empty());
    EXPECT_FALSE(run.says("OK"));
    EXPECT_FALSE(run.says("Loading…"));
}

TEST_F(LateAnswersTest, anOpponentWhoWasNotReplacedCostsNoPopcorn) {
    GameConstants::instance().randomVersion = 1; // offers opponents
    game.pvpController->fetchBestMatchesDetails();
    run.wait(2000);
    const auto matches = game.matchProxy.bestMatchesDetails;
    server.next("/game/best-matches/shuffle/", QJsonObject{{"error", "Unexpected"}});
    ASSERT_TRUE(game.pvpController->shuffleBestMatch(matches->front()));
    run.wait(5000);
    // Compares the game's count with the server's, so a deduction made in the game for the failed
    // shuffle would show.
    EXPECT_EQ(user.powerups(), known().powerups);
}

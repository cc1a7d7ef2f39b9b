/*
 * Plays the game on a phone with Facebook and checks how its session, the game's account and the
 * link between them hold together when windows are refused, answers come late or fail, and the
 * game ends in between. Windows of the phone wait in HeldSheets until a test chooses, cancels or
 * fails them, and server.next() decides what the next request to a path gets. A connection runs
 * through the log-in window, Facebook's data and the pairing at the server. Tests break it at one
 * of these points and then look at who is signed in, whether the session is still open and what
 * the player reads. A new run on the same server and folder stands for the next start of the game.
 */
#include "HeldSheets.h"
#include "logic/controller/FacebookController.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/Interstitial.h"
#include "logic/IScreenManager.h"
#include "logic/records/FacebookInvitation.h"
#include "logic/records/Friend.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "main/AutoPlayer.h"
#include "main/Play.h"
#include "platform/device/ApplicationEvents.h"
#include "PlayedCapabilities.h"
#include "PlayedFacebook.h"
#include "support/LogLines.h"

#include <QDirIterator>
#include <QTemporaryDir>

namespace {

// The whole game on a phone with the social network, whose windows the test answers.
struct FacebookTest : testing::Test {
    // Handed to each run that shall have Facebook. A run made without it is a phone that has none.
    static void equip(World &world) {
        HeldSheets::of(world);
        world.add<FacebookBridge, PlayedFacebook>();
        world.add<NativeCapabilities, PlayedCapabilities>();
    }
    // The cast throws if the current world has other sheets, which shows a run that was started
    // without equip.
    static HeldSheets &sheets() { return dynamic_cast<HeldSheets &>(Sheets::instance()); }
    static bool isHome() { return Game::instance().screenManager->isPlayScreen(); }
    bool says(const char *key) const { return run->says(TranslationManager::getText(key)); }
    int coinsAtFirst() const { return server.catalogue.rules.object("newPlayer").int32("cash"); }
    // Agrees to all that is asked now and next.
    QStringList agree() {
        // Takes the first choice of the window in front and gives the next one a second to open,
        // until none is left. The result lists the choices in the order of the windows, so that a
        // test can compare what was asked as well as how often.
        QStringList chosen;
        while (!sheets().asked.empty()) {
            chosen << sheets().asked.front().sheet.choices.front();
            sheets().choose(chosen.last());
            run->wait(1000);
        }
        return chosen;
    }
    void signUp() {
        run->choose("facebookButton");
        agree();
        run->choose("goButton");
        ASSERT_TRUE(isHome());
    }
    void signUpByEmail(const QString &email) {
        run->choose("emailButton");
        run->type("emailTextfield", email);
        run->choose("goButton");
        run->chooseText(TranslationManager::getText("YES_BTN"));
        ASSERT_TRUE(isHome());
    }
    // Until its first window is open.
    void connect() {
        // Leaves the window open. The caller decides how it ends, with agree(), cancel() or
        // fail(), and can queue an answer of the server before that.
        Game::instance().facebookController->pairWithFacebook();
        run->wait(1000);
    }
    void logOut() {
        Game::instance().logout();
        run->wait(1000);
        // Leads on to the page where somebody else can sign up.
        run->choose("tapHere");
    }

    // The request that links the account of the game with the one at Facebook. Tests delay it or
    // let it fail.
    static constexpr auto PAIRING = "/platform/api/user/account/pairing/add";
    const LogLines log;
    const QTemporaryDir folder;
    backend::Backend server;
    // Declared last, as it uses the server and the folder: it is built after them and destroyed
    // before them. emplace() ends the old run before it builds the next, so the two do not share
    // the folder at the same time.
    std::optional<Play> run{std::in_place, server, folder.path(), QSize(640, 960), equip};
};

} // namespace

TEST_F(FacebookTest, whoIsNewToTheGameMakesAnAccountAndFindsFriends) {
    run->choose("facebookButton");
    EXPECT_EQ(agree(), QStringList({"Continue as Robin Vale", "Allow", "Allow", "Allow"}));
    EXPECT_TRUE(run->says("robin@vale.example"));
    run->savePicture("WelcomeCreateWithFacebook");
    run->tap("emailTextField");
    Play::press(Qt::Key_Return);
    Play::press(Qt::Key_Return);
    run->wait(1000);
    ASSERT_TRUE(isHome());
    // Return was pressed twice, yet there is one account.
    EXPECT_EQ(server.server.count("/platform/api/user/account/create"), 1);
    run->savePicture("HomeWithFacebook");
    EXPECT_EQ(Game::instance().getUser()->cash(), coinsAtFirst() + 200);
    QStringList playing;
    for (const auto &person : *Game::instance().session.friendsArray)
        if (person->isPlaying)
            playing << person->getFullName();
    EXPECT_EQ(playing.join(", "), "Ben Achterberg, Louis Carret, Maya Lind, Ola Nowak, Priya Nair");

    // These are the friends who do not play. The list must not be empty, or none_of would hold for
    // no reason.
    const FriendList missing = Game::instance().session.cadenzoFriendsArray;
    EXPECT_FALSE(missing->empty());
    EXPECT_TRUE(std::ranges::none_of(*missing, [](const auto &person) { return person->isPlaying; }));

    // The next start opens neither a sign-up nor a window of Facebook.
    run.emplace(server, folder.path(), QSize(640, 960), equip);
    EXPECT_TRUE(isHome());
    EXPECT_TRUE(sheets().asked.empty());
    EXPECT_EQ(Game::instance().session.friendsArray->size(), 63) << "the log-in lasts";

    Game::instance().logout();
    run->wait(1000);
    run->choose("account1Button");
    EXPECT_EQ(agree(), QStringList({"Continue as Robin Vale", "Allow"})) << "to post; the rest was allowed before";
    EXPECT_TRUE(isHome());
}

TEST_F(FacebookTest, whoeverTurnsBackThereReadsWhatItIsFor) {
    run->choose("facebookButton");
    // Turning back and failing are told apart. A cancelled window leads to an explanation with a
    // way back to the sign-up; a failed one offers another try, and after the second failure there
    // is just the error without a button to repeat.
    sheets().cancel();
    run->wait(1000);
    EXPECT_TRUE(says("REFUSAL_FB_ASKING_INFO"));
    run->savePicture("WelcomePermissionRefused");
    run->choose("noThxTextfield");
    EXPECT_TRUE(says("SIGN_UP_BTN"));
    GameConstants::instance().facebookIOS6FlowActivated = true;
    run->choose("facebookButton");
    sheets().fail();
    run->wait(1000);
    run->choose("yesButton"); // once more
    sheets().fail();
    run->wait(1000);
    EXPECT_TRUE(says("FB_ERROR_POPUP_BODY"));
    EXPECT_FALSE(says("RETRY_BTN"));
}

TEST_F(FacebookTest, aDeviceWithoutItSaysSo) {
    // Started without equip, so there is no bridge to Facebook in this world.
    run.emplace(server, folder.path());
    run->choose("facebookButton");
    EXPECT_TRUE(says("FB_NOT_THERE_POPUP_BODY"));
}

TEST_F(FacebookTest, anAccountThereBelongsToOnePlayerOnly) {
    signUp();
    const QString robin = Game::instance().getUserId();
    logOut();
    signUpByEmail("dora@x.org");
    // A mark on Dora's account. It must not turn up with Robin, to whom the game changes below.
    Game::instance().getUser()->setQuizProgressWith("7", {1, 2});
    connect();
    agree();
    EXPECT_TRUE(says("TWO_ACCOUNT_USER_ERROR_POPUP_DESCRIPTION"));
    EXPECT_FALSE(Game::instance().facebookInterface->isLogIn());
    run->chooseText(TranslationManager::getText("YES_BTN"));
    // The change of accounts is held up here: the answer is empty and comes after 20 seconds, but
    // the game ends long before. The next start has to finish the change by itself, with Robin's
    // account and without Dora's progress.
    server.next("/game/user/get-create-vasto/", HttpServer::Answer("").late(20'000));
    agree();
    run.emplace(server, folder.path(), QSize(640, 960), equip); // the player has not waited
    EXPECT_TRUE(isHome());
    EXPECT_EQ(Game::instance().getUserId(), robin);
    EXPECT_TRUE(Game::instance().getUser()->getQuizProgressWith("7").isEmpty()) << "that was the other one's";
}

TEST_F(FacebookTest, aLinkedPlayerOpensTheSessionAgainAndStaysTheSame) {
    signUpByEmail("dora@x.org");
    Game &game = Game::instance();
    const QString dora = game.getUserId();
    // Stands in for the fixture's connect() within this test: it closes the session, goes through
    // the account page and answers the windows, then checks that the player is the same and is
    // still stored.
    const auto connect = [&] {
        game.facebookInterface->logout(); // as when its session has run out
        game.settingsController->showAccountSettingsScreen();
        // The two sides must agree: the reward is offered as long as no Facebook account is
        // linked, and no longer after that.
        EXPECT_EQ(says("FACEBOOK_CONNECT_PERK"), game.getUser()->facebookId.isEmpty());
        run->choose("facebookButton");
        agree();
        EXPECT_EQ(game.getUserId(), dora);
        EXPECT_TRUE(GameUser::getStoredUser());
    };
    connect();
    EXPECT_TRUE(says("FB_ACCOUNT_PAIRED_POPUP_DESCRIPTION"));
    run->choose("button");
    EXPECT_TRUE(run->says("Robin Vale")) << "the account page knows";
    EXPECT_TRUE(run->says("dora@x.org")) << "which waits for its confirmation";
    run->savePicture("AccountJustConnected");
    game.facebookInterface->logout();
    game.sharingScreens.showNotSignedWithFBPopUp();
    run->wait(1000);
    EXPECT_FALSE(says("CONNECT_WITH_FB_AND_GET_COINS_PART_2"));
    run->savePicture("FacebookWithoutCoins");
    run->choose("closeButton");
    connect();
    EXPECT_TRUE(says("FB_ACCOUNT_PAIRED_POPUP_TITLE"));
    EXPECT_FALSE(says("FB_ACCOUNT_PAIRED_POPUP_DESCRIPTION")) << "the coins are given once";
    EXPECT_TRUE(game.facebookInterface->isLogIn());

    // If the pairing fails, the session must be closed again, although Facebook itself has let the
    // player in.
    server.next(PAIRING, HttpServer::Answer("down", 503));
    connect();
    EXPECT_TRUE(says("SERVER_ERROR_POPUP_BODY"));
    EXPECT_FALSE(game.facebookInterface->isLogIn());

    // Tells the game that Dora is linked to another Facebook account than the one that logs in
    // next. The mismatch must be reported and the session closed.
    AccountService::instance().processMeData({{"userId", dora}, {"facebookId", "somebody else"}});
    connect();
    EXPECT_TRUE(says("LINKED_TO_OTHER_FB_ACCOUNT_POPUP_BODY"));
    run->savePicture("FacebookOfSomebodyElse");
    EXPECT_FALSE(game.facebookInterface->isLogIn());
}

TEST_F(FacebookTest, aLogOutEndsALogInThatWaitsForFacebook) {
    signUp();
    Game &game = Game::instance();
    game.facebookInterface->logout(); // as when its session has run out
    connect();
    // Put together while Robin is still signed in, as it needs the id from that profile. The
    // answer is a good one and merely late, so nothing but the log-out can keep it from taking
    // effect.
    const QJsonObject me{{"id", Lumo::me()->profile()->facebookID()}};
    server.next("/graph/me", HttpServer::Answer(me).late(20'000));
    agree();
    logOut();
    signUpByEmail("dora@x.org");
    const QString dora = game.getUserId();
    // Longer than the 20 seconds of the late answer, which thus arrives while Dora plays. It must
    // neither sign her out nor link her to Robin's Facebook account.
    run->wait(30'000);
    EXPECT_EQ(Lumo::me()->id(), dora);
    EXPECT_EQ(server.state.player(dora)->facebookId, "");
    EXPECT_TRUE(isHome());
}

TEST_F(FacebookTest, whoChangesAccountsIsOnePlayerAllTheTime) {
    signUp();
    Game &game = Game::instance();
    const QString robin = game.getUserId();
    logOut();
    signUpByEmail("dora@x.org");
    game.settingsController->showAccountSettingsScreen();
    connect();
    agree();
    // Fails the change of accounts halfway. The platform already has Robin, while the game has no
    // user at all until the player closes the notice and the game goes on as Robin.
    server.next("/platform/api/client/init", HttpServer::Answer("down", 503));
    run->chooseText(TranslationManager::getText("YES_BTN"));
    agree();
    EXPECT_TRUE(says("CREATION_ERROR_POPUP_BODY"));
    EXPECT_EQ(Lumo::me()->id(), robin);
    EXPECT_FALSE(game.getUser()) << "Dora's pages would change Robin's account";
    run->chooseText("OK");
    EXPECT_TRUE(isHome());
    EXPECT_EQ(game.getUserId(), robin);
}

TEST_F(FacebookTest, whoGoesOnAnotherWayLeavesNothingOpenThere) {
    run->choose("facebookButton");
    // The window of the old run goes with it, so the sign-up has to begin again from the button.
    run.emplace(server, folder.path(), QSize(640, 960), equip); // with its window open
    run->choose("facebookButton");
    agree();
    // Leaves the page that would make an account with Facebook. Whoever then signs up by email
    // must not inherit the session that was opened for it.
    Play::press(Qt::Key_Back);
    run->wait(1000);
    signUpByEmail("dora@x.org");
    EXPECT_FALSE(Game::instance().facebookInterface->isLogIn());
    connect();
    // Keeps the pairing undecided for 20 seconds. The session counts as open for the time being,
    // but a start before the answer has to close it, since the account may belong to another
    // player.
    server.next(PAIRING, HttpServer::Answer("").late(20'000));
    agree();
    EXPECT_TRUE(Game::instance().facebookInterface->isLogIn());
    run.emplace(server, folder.path(), QSize(640, 960), equip); // before it is known whose that account is
    EXPECT_FALSE(Game::instance().facebookInterface->isLogIn());
}

TEST_F(FacebookTest, aConnectionOutlastsAnEndBeforeTheNextDataCome) {
    signUpByEmail("dora@x.org");
    connect();
    // The pairing succeeds, but the data that would tell the game of it are held back. So the
    // notice is shown while the user's facebookId is still empty, and the next start has to learn
    // it from the server.
    server.next("/game/user/data/", HttpServer::Answer("").late(20'000));
    agree();
    EXPECT_TRUE(says("FB_ACCOUNT_PAIRED_POPUP_TITLE"));
    EXPECT_EQ(Game::instance().getUser()->facebookId, "");
    run.emplace(server, folder.path(), QSize(640, 960), equip);
    EXPECT_TRUE(Game::instance().facebookInterface->isLogIn());
    EXPECT_NE(Game::instance().getUser()->facebookId, "");
}

TEST_F(FacebookTest, anAccountWithTheSameAddressIsLinkedWhenThePlayerWants) {
    // The same address as the one that Facebook gives for Robin, which brings about the conflict
    // below.
    signUpByEmail("robin@vale.example");
    const QString robin = Game::instance().getUserId();
    logOut();
    run->choose("facebookButton");
    agree();
    EXPECT_TRUE(says("FACEBOOK_ACCOUNT_CONFLICT_ERROR_POPUP_BODY"));
    run->savePicture("WelcomeAccountConflict");
    run->chooseText(TranslationManager::getText("YES_BTN"));
    agree();
    EXPECT_TRUE(isHome());
    // Still the account that was made by email, now linked, and not a second one.
    EXPECT_EQ(Game::instance().getUserId(), robin);
}

TEST_F(FacebookTest, linkingAnAccountWithTheSameAddressMayFail) {
    signUpByEmail("robin@vale.example");
    logOut();
    run->choose("facebookButton");
    agree();
    for (int i = 0; i < 2; ++i) // and the repeat that goes out by itself
        server.next("/platform/api/user/account/authenticate", HttpServer::Answer("", 503).late(3000));
    run->chooseText(TranslationManager::getText("YES_BTN"));
    EXPECT_TRUE(says("LOADING_DATA"));
    // Covers both failures with 3 seconds each. The notice must wait for the second, as the first
    // leads to another request.
    run->wait(10'000);
    EXPECT_TRUE(says("SERVER_ERROR_POPUP_BODY"));
    EXPECT_FALSE(Game::instance().facebookInterface->isLogIn()) << "whoever signs up now would get it";
}

TEST_F(FacebookTest, theNextPlayerHasNothingOfTheFormerOnes) {
    signUp();
    // The answer to Robin's request arrives when Dora is already signed up. It was asked for by
    // another player and must leave her list alone.
    server.next("/graph/me/friends", HttpServer::Answer(QJsonObject{{"data", QJsonArray()}}).late(10'000));
    Game::instance().friendsController->loadFacebookFriends();
    run->wait(1000);
    logOut();
    signUpByEmail("dora@x.org");
    run->wait(10'000);
    EXPECT_TRUE(Game::instance().session.friendsArray->empty());

    connect();
    // The window is left open over the log-out and answered when Eva has signed up. Agreeing then
    // must give her neither a session nor friends.
    logOut();
    signUpByEmail("eva@x.org");
    EXPECT_EQ(agree().first(), "Continue as Robin Vale");
    EXPECT_FALSE(Game::instance().facebookInterface->isLogIn());
    EXPECT_TRUE(Game::instance().session.friendsArray->empty());
}

TEST_F(FacebookTest, aConnectionWhoseAnswerWasLostIsFoundByTheNextTry) {
    signUpByEmail("robin@x.org");
    for (int i = 0; i < 2; ++i)
        server.next(PAIRING, [](const QJsonObject &) { return HttpServer::Answer("", 503); });
    connect();
    agree();
    EXPECT_TRUE(says("SERVER_ERROR_POPUP_BODY"));
    run->choose("button");
    connect();
    agree();
    EXPECT_TRUE(says("FB_ACCOUNT_PAIRED_POPUP_DESCRIPTION"));
}

TEST_F(FacebookTest, connectingInAnotherAppLeadsBackToTheGame) {
    signUpByEmail("ann@x.org");
    connect();
    // The game lies in the background for twenty minutes, with windows answered after ten and
    // again at the end. No time limit may run out meanwhile, and the notice has to be there on the
    // return.
    ApplicationEvents::instance().deactivated.dispatch();
    run->wait(600'000); // somebody looks for a password
    sheets().choose(sheets().asked.front().sheet.choices.front());
    run->wait(600'000); // and waits for a code
    agree();
    run->wait(1000);
    ApplicationEvents::instance().activated.dispatch();
    run->wait(2000);
    EXPECT_TRUE(says("FB_ACCOUNT_PAIRED_POPUP_TITLE"));
    run->choose("button");
    EXPECT_FALSE(Game::instance().screenManager->isCovered());
}

TEST_F(FacebookTest, aLateConnectionIsToldOnTheHomeList) {
    signUpByEmail("robin@x.org");
    // The pairing itself works and is 5 seconds late, by which time the player is on the settings
    // page. The notice must not appear there, but wait for the home list.
    server.next(PAIRING, [](const QJsonObject &answer) { return HttpServer::Answer(answer).late(5000); });
    connect();
    agree();
    Game::instance().settingsController->showSettingsScreen();
    run->wait(10'000);
    EXPECT_FALSE(says("FB_ACCOUNT_PAIRED_POPUP_TITLE"));
    run->choose("backButton");
    EXPECT_TRUE(says("FB_ACCOUNT_PAIRED_POPUP_TITLE"));
}

TEST_F(FacebookTest, friendsWhoCannotBeLoadedCostNothing) {
    signUp();
    // The failure comes 5 seconds after the request and this waits for one, so the caller can
    // still choose to stay or to leave before it is known.
    const auto show = [this] {
        server.next("/graph/me/friends", HttpServer::Answer("", 503).late(5000));
        Game::instance().friendsController->showFriendList();
        run->wait(1000);
    };
    show();
    run->wait(10'000);
    EXPECT_TRUE(says("FB_ERROR_POPUP_BODY"));
    run->choose("button");
    EXPECT_TRUE(says("FRIENDS_TITLE"));
    show();
    // Leaves about four seconds before the failure. The same answer that brought a notice above
    // must now pass without one.
    Game::instance().goBackToMenu();
    run->wait(10'000);
    EXPECT_FALSE(says("FB_ERROR_POPUP_BODY")) << "nobody waits for them any more";
    EXPECT_TRUE(isHome() && Game::instance().getUser());
}

TEST_F(FacebookTest, knownFriendsDoNotWaitForALostAnswer) {
    signUp();
    server.next("/graph/me/friends", HttpServer::Answer("", 503).late(50'000));
    Game::instance().friendsController->showFriendList();
    // The answer fails after 50 seconds. After 5 the page is still loading, after 11 it shows the
    // friends known from before, and after 61 the failure has come in and must not disturb the
    // player.
    run->wait(5000);
    EXPECT_TRUE(says("LOADING_DATA"));
    run->wait(6000);
    EXPECT_FALSE(says("LOADING_DATA"));
    EXPECT_TRUE(run->says("Ada Moss"));
    run->wait(50'000);
    EXPECT_FALSE(says("FB_ERROR_POPUP_BODY")) << "nobody waits for it any more";
}

TEST_F(FacebookTest, whoeverWantsToInviteFriendsMayAllowItThen) {
    run->choose("facebookButton");
    while (!sheets().asked.empty()) {
        const Sheet &sheet = sheets().asked.front().sheet;
        // Refuses the one window that asks for the friends and agrees to the others, so that the
        // player signs up with Facebook but without that permission.
        sheet.text.contains("friends") ? sheets().cancel() : sheets().choose(sheet.choices.front());
        run->wait(1000);
    }
    run->choose("goButton");
    const auto invite = [this] {
        Game::instance().friendsController->inviteFacebookFriends({}, {});
        run->wait(1000);
    };
    // Asked twice. Refusing again leaves nobody to invite; allowing it the second time brings the
    // list at once, without a new log-in.
    invite();
    sheets().cancel();
    run->wait(1000);
    EXPECT_TRUE(says("NOBODY_TO_INVITE_POPUP_BODY"));
    run->savePicture("NobodyToInvite");
    run->choose("button");
    invite();
    agree();
    EXPECT_TRUE(run->says("Ada Moss"));
}

TEST_F(FacebookTest, anInvitedFriendPlaysTheirFirstGame) {
    signUp();
    AutoPlayer robin{*run};
    Game::instance().pvpController->showCreateGameScreen();
    run->choose("facebookButton");
    run->savePicture("FriendsAtFacebook");
    run->chooseText("Alma Reed");
    // Plays the quiz until the window of the invitation opens. The result is held back until that
    // is answered, as the count of 0 below and of 1 after "Send" show.
    robin.playUntil([] { return !sheets().asked.empty(); });
    EXPECT_TRUE(sheets().asked.front().sheet.text.startsWith("To Alma Reed\n"));
    EXPECT_EQ(server.server.count("/game/quiz/finish/"), 0) << "first the invitation";
    sheets().choose("Send");
    run->wait(1000);
    EXPECT_EQ(server.server.count("/game/quiz/finish/"), 1);

    // Looks at the first challenge on the server, so it must not be called before there is one. It
    // says whether the other side has completed a quiz.
    const auto theirQuiz = [this] { return server.state.challenges.begin()->second.lastCompleted(); };
    robin.playUntil(isHome, "homeButton");
    EXPECT_FALSE(theirQuiz()) << "Alma has not even seen it";
    run->wait(60'000);
    Game::instance().goBackToMenu();
    run->wait(1000);
    ASSERT_TRUE(theirQuiz());
    run->savePicture("HomeWithFacebookFriend");
    // Noted before the next quiz, so that the difference below is what this one earned.
    const int coins = Game::instance().getUser()->cash();
    run->choose("action");
    robin.playUntil([this] { return says("X2_FRIEND_BONUS_BTN"); });
    run->wait(2000);
    run->savePicture("FacebookFriendBonus");
    run->chooseText(TranslationManager::getText("X2_FRIEND_BONUS_BTN"));
    run->savePicture("FacebookFriendBonusClaimed");
    robin.playUntil([this] { return server.server.count("/game/quiz/finish/") == 2; });
    run->wait(1000);
    // The second quiz goes on in the same challenge instead of opening another.
    EXPECT_EQ(server.state.challenges.size(), 1);
    const int earned = Game::instance().getUser()->cash() - coins;
    // Doubled amounts always make an even sum, 7 coins becoming 14. An odd one would show that
    // something was counted once.
    EXPECT_TRUE(earned > 0 && earned % 2 == 0) << earned << ": friends bring double coins";

    const QString token = FacebookBridge::instance().accessToken();
    ASSERT_FALSE(token.isEmpty());
    EXPECT_TRUE(log.lines.filter(token).isEmpty());
    // Goes through the subfolders too, as the token must not be left in any file of the device.
    for (QDirIterator files(folder.path(), QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
        QFile file(files.next());
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        EXPECT_FALSE(file.readAll().contains(token.toUtf8())) << qPrintable(file.fileName());
    }
}

TEST_F(FacebookTest, aGameThatEndsBeforeTheInvitationSendsTheResultAtItsNextStart) {
    signUp();
    // Taps in the run that it was made for, and so is not used after the new start below.
    AutoPlayer robin{*run};
    Game::instance().pvpController->showCreateGameScreen();
    run->choose("facebookButton");
    run->chooseText("Alma Reed");
    robin.playUntil([] { return !sheets().asked.empty(); });
    run.emplace(server, folder.path(), QSize(640, 960), equip);
    run->savePicture("HomeAfterLostInvitation");
    // The window was never answered, so the result was still waiting when the game ended. It is
    // sent once at the next start, without the invitation.
    EXPECT_EQ(server.server.count("/game/quiz/finish/"), 1);
    EXPECT_FALSE(says("NEW_CHALLENGE")) << "it is Alma's turn";
}

TEST_F(FacebookTest, likesAndPostsArriveThere) {
    signUp();
    ShareController &share = *Game::instance().shareController;
    const auto film = std::make_shared<Movie>(JsonReader(QJsonObject{{"id", "m1"}, {"title", "Salt & Pepper"}}));
    // The kinds of the items that the server has kept for Facebook, in one line. An empty line
    // means that nothing has arrived.
    const auto kept = [this] {
        QStringList kinds;
        for (const auto &[id, item] : server.state.facebookItems)
            kinds << item["kind"].toString();
        return kinds.join(' ');
    };
    share.like(film);
    run->wait(1000);
    EXPECT_EQ(kept(), "") << "nobody has allowed that yet";
    Game::instance().askFacebookPublishPermissionsIfNecessary("test", {}, {}, true);
    run->wait(1000);
    agree();
    share.like(film);
    // Liked twice in a row, but kept once.
    share.like(film);
    run->wait(1000);
    EXPECT_EQ(kept(), "og.likes");
    share.unlike(film);
    run->wait(1000);
    EXPECT_EQ(kept(), "");

    share.shareMovieOnFacebook(*film, Game::instance().session.friendsArray->front()->facebookId);
    run->wait(1000);
    EXPECT_TRUE(sheets().asked.front().sheet.text.startsWith("On the wall of Ada Moss:\n\nSalt & Pepper\n"));
    agree();
    EXPECT_EQ(kept(), "feed");
    // What was posted is also written to a log in the run's folder, with the name of the friend on
    // whose wall it stands.
    QFile sent(folder.filePath("phone.log"));
    ASSERT_TRUE(sent.open(QIODevice::ReadOnly));
    EXPECT_TRUE(sent.readAll().contains("Facebook: post on the wall of Ada Moss: Salt & Pepper"));
}

TEST_F(FacebookTest, manyFriendsAreInvitedInBatches) {
    signUp();
    FacebookInvitation invitation;
    Game::instance().peopleScreens.showInviteFacebookFriendsListScreenWithCallback(
        {}, [&](const FacebookInvitation &made) { invitation = made; }, 55);
    run->choose("autoSelect");
    run->savePicture("InviteFacebookFriends");
    run->choose("inviteButton");
    EXPECT_TRUE(sheets().asked.front().sheet.text.contains(" and 45 more\n"));
    // The 55 friends take two requests, and each has a window of its own to be agreed to.
    EXPECT_EQ(agree(), QStringList({"Send", "Send"}));
    EXPECT_TRUE(isHome());
    EXPECT_EQ(invitation.to.size(), 55);
    EXPECT_EQ(invitation.requests.size(), 2);
}

// Wherever the game offers Facebook, something comes of it, with a session and without.
TEST_F(FacebookTest, noControlOfItIsDead) {
    signUpByEmail("robin@x.org");
    Game &game = Game::instance();
    const auto page = [&](const char *id) {
        return [&game, id] { game.interstitialScreens.showInterstitial({.id = id}); };
    };
    const auto account = [&] { game.settingsController->showAccountSettingsScreen(); };
    const struct {
        std::function<void()> show;
        // Used in two ways by check(): as the first choice of a window of the phone, or, if none
        // has opened, as the key of a text on the screen.
        const char *button, *offered; // what the next window offers, or what the next screen says
    } controls[]{
        {page("connectFacebook"), "button", "Continue as Robin Vale"},
        {account, "facebookButton", "Continue as Robin Vale"},
        {page("likeus"), "likeUsButton", "Like it"},
        {page("facebookFriends2xCoins"), "button", "NOT_LOGGED_WITH_FACEBOOK_TITLE"},
        {[&] { game.pvpController->showCreateGameScreen(); }, "facebookButton", "NOT_LOGGED_WITH_FACEBOOK_TITLE"},
        {[&] { game.sharingScreens.showNotSignedWithFBPopUp(); }, "facebookButton", "Continue as Robin Vale"},
    },
        signedIn[]{
            {page("facebookFriends2xCoins"), "button", "Send"},
            {[&] { game.peopleScreens.showInviteFriendPopUp(); }, "facebookButton", "Send"},
            {[&] { game.pvpController->showCreateGameScreen(); }, "facebookButton", "FRIENDS_TITLE"},
            {page("freePl"), "button", "FB_FRIENDS_HEADER"},
        },
        signedInElsewhere[]{
            {[&] { game.peopleScreens.showInviteFriendPopUp(); }, "facebookButton", "NOT_LOGGED_WITH_FACEBOOK_TITLE"}};
    // Begins at home for each control, since the one before may have led elsewhere. An open window
    // is cancelled and a popup removed at the end, so that the next control is not covered.
    const auto check = [&](const auto &control) {
        SCOPED_TRACE(control.offered);
        game.goBackToMenu();
        run->wait(1000);
        control.show();
        run->wait(1000);
        AutoPlayer(*run).choose(control.button);
        run->wait(1000);
        if (!sheets().asked.empty()) {
            EXPECT_EQ(sheets().asked.front().sheet.choices.front(), control.offered);
            sheets().cancel();
            run->wait(1000);
        } else {
            EXPECT_TRUE(says(control.offered)) << qPrintable(GameStage::textsIn(run->stage.root).join(" | "));
        }
        game.currentScreen.removePopup();
    };
    for (const auto &control : controls)
        check(control);
    // From here on there is a session and a linked account, which changes what the same pages
    // offer: "connectFacebook" is no longer tried, and the page of the double coins now leads to
    // an invitation.
    connect();
    agree();
    run->choose("button");
    for (const auto &control : signedIn)
        check(control);
    account();
    run->wait(1000);
    EXPECT_TRUE(run->find("logOutBtn")->isShown());
    run->savePicture("AccountWithFacebook");

    game.shareController->inviteFriendsFromFacebook({}, {});
    run->wait(1000);
    sheets().fail();
    run->wait(1000);
    EXPECT_TRUE(says("FB_ERROR_POPUP_BODY"));
    // Closes the session but leaves the account linked. The controls must notice the missing
    // session and say so instead of doing nothing.
    game.facebookInterface->logout();
    check(signedInElsewhere[0]);
    game.shareController->shareMovieOnFacebook(Movie(JsonReader(QJsonObject{{"title", "Salt & Pepper"}})));
    run->wait(1000);
    EXPECT_TRUE(says("NOT_LOGGED_WITH_FACEBOOK_TITLE"));
}

namespace {

// Ends the one window that is open in a way that does not help.
struct FacebookLetdown : FacebookTest, testing::WithParamInterface<const char *> {
    void letDown() {
        // One window and no more, or the way chosen below would leave another one open.
        ASSERT_EQ(sheets().asked.size(), 1) << "asked once";
        const QByteArray way = GetParam();
        if (way == "Cancelled")
            sheets().cancel();
        else if (way == "Failed")
            sheets().fail();
        else
            sheets().asked.clear();
        run->wait(130'000);
        EXPECT_TRUE(sheets().asked.empty());
        EXPECT_FALSE(says("LOADING_DATA"));
    }
    // What the player reads, and goes on from.
    void closeNotice() {
        AutoPlayer robin{*run};
        // The ways lead to different notices with different buttons, so the first of these that
        // can be reached is taken. If there is none, the player is stuck, and the texts on the
        // screen are reported.
        for (const char *const button : {"noThxTextfield", "noButton", "button"})
            if (const Node *const found = robin.reach(button))
                return run->choose(button);
        ADD_FAILURE() << qPrintable(GameStage::textsIn(run->stage.root).join(" | "));
    }
};

} // namespace

INSTANTIATE_TEST_SUITE_P(Ways, FacebookLetdown, testing::Values("Cancelled", "Failed", "Silent"),
                         [](const auto &way) { return way.param; });

TEST_P(FacebookLetdown, leavesAWayOn) {
    run->choose("facebookButton");
    letDown();
    closeNotice();
    signUpByEmail("robin@x.org");

    connect();
    letDown();
    // Whoever cancels at home gets no notice, having done it deliberately. After a failure or
    // silence there must be one, and closeNotice() fails if there is not.
    if (!isHome() || QByteArray(GetParam()) != "Cancelled") // then the player knows
        closeNotice();
    connect();
    agree();
    EXPECT_TRUE(says("FB_ACCOUNT_PAIRED_POPUP_DESCRIPTION"));
    run->choose("button");
    run->savePicture("HomeAfterPairing");
    // The two attempts before have neither used up the 200 coins nor added any.
    EXPECT_EQ(Game::instance().getUser()->cash(), coinsAtFirst() + 200) << "as promised";
    EXPECT_FALSE(Game::instance().session.friendsArray->empty());

    bool isOver = false;
    // The last callback has to come however the window ends, even in silence; otherwise whatever
    // waits for it would stop there.
    Game::instance().askFacebookPublishPermissionsIfNecessary(
        "test", {}, [&] { isOver = true; }, true);
    run->wait(1000);
    letDown();
    EXPECT_TRUE(isOver);

    Game::instance().pvpController->showCreateGameScreen();
    run->choose("facebookButton");
    run->chooseText("Alma Reed");
    AutoPlayer robin{*run};
    robin.playUntil([] { return !sheets().asked.empty(); });
    // Now the invitation gets lost. The quiz was played, so its result must still reach the
    // server.
    letDown();
    robin.playUntil(isHome);
    EXPECT_EQ(server.server.count("/game/quiz/finish/"), 1) << "the result is not lost";
    // Gives the friend more time than the 60 seconds after which an invited one has played. Here
    // nothing may come, as the invitation was not sent.
    run->wait(200'000);
    EXPECT_FALSE(server.state.challenges.begin()->second.lastCompleted()) << "nobody was invited";
}

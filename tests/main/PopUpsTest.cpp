/*
 * Brings up pop-ups through the controllers and the screen manager of a running game, then checks
 * what the player reads, where a tap leads and what reaches the server. The fixture starts the
 * game with Ann signed up, collects the addresses that the game wants opened, and can fill the
 * list of challenges. Most tests show a pop-up, let a second pass so that it has come to rest, and
 * then tap. Several tap twice without a pause or take the pop-up away from outside, because an
 * answer has to count exactly once.
 */
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/GameConstants.h"
#include "logic/IScreenManager.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "main/PlayedGame.h"
#include "platform/clips/Clip.h"
#include "platform/device/AddressGate.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/device/DeviceFacts.h"
#include "ui/screenManager/ScreenManager.h"

#include <gtest/gtest.h>

namespace {

struct PopUpsTest : testing::Test {
    PopUpsTest() {
        // Runs after the members are built, so an address opened during start or sign-up would not
        // be in the list.
        AddressGate::instance().opener = [this](const QUrl &address) { opened << address.toString(); };
    }

    backend::Backend server;
    PlayedGame game{server};
    // Stands below the game, since members are built in this order and the hub is to be taken
    // after the game has started.
    Game &hub = Game::instance();
    QStringList opened;

    // Adds challenges to the list in the game alone; the server is not told of them. The ids count
    // up from 1000, so play(2) gives "1000" and "1001", and a second call in one test would repeat
    // them.
    void play(int count, bool isRandom = false) {
        for (int i = 0; i < count; ++i) {
            const auto challenge = std::make_shared<PvPStatus>();
            challenge->opponentId = QString::number(1000 + i);
            challenge->opponentName = "Opponent " + challenge->opponentId;
            challenge->isRandomEncounter = isRandom;
            hub.session.pvpStatusArray->push_back(challenge);
        }
    }
};

} // namespace

TEST_F(PopUpsTest, aFullListOffersMoreRoom) {
    play(20);
    // Hands back the address that the tap has opened and takes it off the list, so that the next
    // call sees its own. The result is empty if nothing was opened.
    const auto upgrade = [this] {
        hub.pvpController->showCreateGameScreen();
        game.wait(1000);
        EXPECT_TRUE(game.says("You have reached your limit of 20 games."));
        game.choose("upgrade");
        return opened.isEmpty() ? QString() : opened.takeLast();
    };
    EXPECT_EQ(upgrade(), "https://www.trivella.example/play-premium");
    EXPECT_TRUE(hub.screenManager->isPlayScreen());

    DeviceFacts &device = DeviceFacts::instance();
    device.manufacturer = "Android Linux";
    EXPECT_EQ(upgrade(), "market://details?id=com.orbwell.trivellaPlus");

    // This goes before the address of the market: the manufacturer is still the one set above, yet
    // no address is opened.
    GameConstants::instance().vipShopOnly = true;
    EXPECT_EQ(upgrade(), "");
    EXPECT_FALSE(hub.screenManager->isPlayScreen()) << "the shop is open";
}

TEST_F(PopUpsTest, whoHasUpgradedSeesHowToMakeRoom) {
    // Raises the limit from 20 to 40, so it takes 40 challenges to meet it again. The pop-up then
    // shows whose turn it is instead of offering an upgrade.
    GameConstants::instance().isPremium = true;
    play(40);
    hub.pvpController->showCreateGameScreen();
    game.wait(1000);
    EXPECT_TRUE(game.says("You have reached your limit of 40 games."));
    EXPECT_TRUE(game.says("Their turn"));
    game.choose("closeButton");
    EXPECT_FALSE(game.says("Their turn"));
}

TEST_F(PopUpsTest, enoughStrangersLeadToPeopleWhomThePlayerKnows) {
    // Ten are far below the 20 that are allowed in total, so it is the separate limit for
    // strangers that stops the player here.
    play(10, true);
    const auto askForStranger = [this] {
        hub.quizController->selectGenre({{"random", 1}});
        game.wait(1000);
        EXPECT_TRUE(game.says("You have reached your limit of 10 random games."));
    };
    askForStranger();
    game.choose("content.facebookButton");
    EXPECT_TRUE(game.says("Find your friends")) << "nobody is signed in there";
    game.choose("closeButton");

    askForStranger();
    game.choose("usernameButton");
    EXPECT_TRUE(game.says("Email or username:"));
    game.type("inputTextField", "Nobody");
    Play::press(Qt::Key_Return);
    game.wait(1000);
    // The name goes out in lower case and as a JSON list within one form field: "Nobody" becomes
    // ["nobody"].
    EXPECT_EQ(server.server.last("/platform/api/user/search").fields["usernames"], "[\"nobody\"]");
    game.chooseText("OK");
    game.choose("backButton");
    EXPECT_TRUE(game.says("New game")) << GameStage::textsIn(game.stage.root).join('|').toStdString();
}

TEST_F(PopUpsTest, aGameIsDeletedOnlyAfterAYes) {
    play(2);
    // Returns how many challenges are left in the game. The taps follow each other without a wait,
    // so a second one hits a pop-up that has already been answered.
    const auto remove = [this](const char *answer, int taps) {
        hub.pvpController->showDeleteConfirmationPopup("1000");
        game.wait(1000);
        EXPECT_TRUE(game.says("Your game with Opponent 1000 will be over."));
        EXPECT_FALSE(game.find("reportCheckmark")->isShown()) << "has never written anything";
        for (int i = 0; i < taps; ++i)
            game.tap(answer);
        game.wait(1000);
        EXPECT_FALSE(game.says("Delete this game?"));
        return hub.session.pvpStatusArray->size();
    };
    // The challenge has to survive the no, as the next call asks about the same opponent.
    EXPECT_EQ(remove("noButton", 1), 2);
    EXPECT_EQ(remove("deleteButton", 2), 1);
    // Two taps on the button, but one request; a second one would ask for a game that is already
    // gone.
    EXPECT_EQ(server.server.count("/game/quiz/delete/"), 1);
}

TEST_F(PopUpsTest, aMessageCostsAPowerUpOnlyAfterAYes) {
    QStringList answers;
    const auto ask = [&](bool hasMessenger) {
        GameConstants::instance().isParlezoOut = hasMessenger;
        hub.screenManager->showUserPowerUpConfirmationPopup(
            "Bob", [&] { answers << "yes"; }, [&] { answers << "no"; });
        game.wait(1000);
    };
    // Every round opens the pop-up twice. The first is answered by a double tap and then removed
    // while it closes, which must add neither a second yes nor a no. The second gets no answer
    // from the player.
    for (const bool hasMessenger : {false, true}) {
        ask(hasMessenger);
        game.tap("yesButton");
        game.tap("yesButton");
        hub.screenManager->removePopup(); // on its way out
        ask(hasMessenger);
        // The loading screen takes the open pop-up with it, and that counts as a no. Without this
        // call whoever asked would wait for an answer for good.
        hub.screenManager->showLoadingScreen();
        hub.screenManager->removeLoadingScreen();
    }
    EXPECT_EQ(answers, QStringList({"yes", "no", "yes", "no"}));
}

TEST_F(PopUpsTest, whoeverLeavesTheGameRightAfterAChoiceHasChosen) {
    QStringList answers;
    for (const bool hasChosen : {true, false}) {
        hub.screenManager->showTwoButtonPopup({.title = "Sure?",
                                               .text = {},
                                               .onYes = [&] { answers << "yes"; },
                                               .onDropped = [&] { answers << "dropped"; }});
        game.wait(1000);
        if (hasChosen)
            game.tap("yesButton");
        // No time passes between the tap and this, so the pop-up has had no chance to close. The
        // choice must still arrive as a yes and not as dropped; in the second round, without a
        // tap, dropped is right.
        ApplicationEvents::instance().deactivated.dispatch();
        game.wait(50);
        ApplicationEvents::instance().activated.dispatch();
        game.wait(1000);
        EXPECT_FALSE(game.says("Sure?"));
    }
    EXPECT_EQ(answers, QStringList({"yes", "dropped"}));
}

TEST_F(PopUpsTest, theWayToTheSocialNetworkGoesOnOnce) {
    int closed = 0;
    hub.screenManager->showNotSignedWithFBPopUp("social", [&] { ++closed; });
    game.wait(1000);
    EXPECT_TRUE(game.says("Share on Facebook"));
    game.choose("closeButton");
    // The tap has had its second already. This one leaves room for a second call of the callback,
    // which the count would show.
    game.wait(1000);
    EXPECT_EQ(closed, 1);
}

TEST_F(PopUpsTest, theRoadToTheChatIsMeasured) {
    // The state counts the games played, not those to go: with 3 of 5 remaining it reads 2/5, and
    // the clip stands at 2 / 5 * 100 = 40. With none played that would give 0, but the clip then
    // stands at frame 1.
    for (const auto &[remaining, state, frame] : {std::tuple{5, "0/5", 1}, {3, "2/5", 40}, {0, "5/5", 100}}) {
        // The name of the opponent is "{nb}" here. The sentence has to show it unchanged, although
        // it looks like a place for a number, and put the number at its end.
        hub.screenManager->showInfoChatMessageEnabledInPopup("{nb}", remaining, 5);
        game.wait(1000);
        EXPECT_TRUE(game.says(state));
        EXPECT_TRUE(game.says(
            QString("Play with {nb} a little longer, then you two can chat. Games to go: %1").arg(remaining)));
        EXPECT_EQ(dynamic_cast<Clip *>(game.find("stateText")->parent())->currentFrame(), frame);
    }
}

TEST_F(PopUpsTest, whoMayNotWriteCanAskWhy) {
    hub.screenManager->showInfoBannedUserPopup();
    game.wait(1000);
    game.choose("contactUsButton");
    EXPECT_EQ(opened, QStringList("https://help.trivella.example/"));
    EXPECT_TRUE(game.says("Your chat is closed")) << "it stays";
}

TEST_F(PopUpsTest, aPresentOfTheServerIsShown) {
    // The last column names the picture that must not be seen with this kind of present; where the
    // name is empty, the check below looks for none.
    for (const auto &[type, words, hidden] : {std::tuple{"vip", "Days as a VIP: 7", ""},
                                              {"coin", "Coins for you: 7", "powerUpImage"},
                                              {"powerup", "Popcorn for you: 7", "coinsImage"}}) {
        // The server makes its usual answer, and the present is added to it. The amount travels as
        // text, not as a number.
        server.next("/game/user/data/", [type](QJsonObject answer) {
            answer["showBonus"] = type;
            answer["bonusAmount"] = "7";
            return answer;
        });
        game.wait(10'000); // the next data may be asked for
        hub.homeRefresh->getUserData(HomeRefresh::PULL);
        game.wait(1000);
        EXPECT_TRUE(game.says(words));
        EXPECT_TRUE(!*hidden || !game.find(hidden)->visible);
        game.choose("okButton");
        EXPECT_FALSE(game.says(words));
    }
}

TEST_F(PopUpsTest, friendsAreInvitedInTheWaysThatThereAre) {
    hub.screenManager->showInviteFriendPopUp();
    game.wait(1000);
    // Of the four ways, mail is the one that this device offers; the buttons of the others are
    // there but hidden.
    for (const QByteArray way : {"facebookButton", "tweetButton", "emailButton", "textButton"})
        EXPECT_EQ(game.find("content." + way)->visible, way == "emailButton") << way.toStdString();
    // The second tap comes before the pop-up has gone and must not open a second mail.
    game.tap("content.emailButton");
    game.tap("content.emailButton");
    game.wait(1000);
    ASSERT_EQ(opened.size(), 1);
    EXPECT_TRUE(opened[0].startsWith("mailto:"));
    EXPECT_FALSE(game.says("Invite friends"));
}

TEST_F(PopUpsTest, onlyAPickedMessageNudges) {
    auto &screens = dynamic_cast<ScreenManager &>(*hub.screenManager);
    const auto message = [](const char *id) {
        return PresetMessage(JsonReader(QJsonObject{{"id", id}, {"text", QString("Text of ") + id}}));
    };
    play(1);
    // Closing comes first, so that the check at the head of the second round proves that it has
    // sent nothing.
    for (const QByteArray tapped : {"closeButton", "slot1"}) {
        EXPECT_EQ(server.server.count("/game/user/nudge/"), 0);
        screens.showNudgePopup("1000", {message("a"), message("b")});
        game.wait(1000);
        // Slots count from 0: the two messages fill slot0 and slot1, and the third stays hidden. A
        // tap on slot1 therefore sends "b".
        EXPECT_FALSE(game.find("content.slot2")->visible);
        game.choose("content." + tapped);
    }
    EXPECT_EQ(server.server.count("/game/user/nudge/"), 1);
    EXPECT_EQ(server.server.last("/game/user/nudge/").fields["messageId"], "b");
}

TEST_F(PopUpsTest, sheetsAboutVipsAndCoinsCloseAgain) {
    auto &screens = dynamic_cast<ScreenManager &>(*hub.screenManager);
    // Each row holds the method that shows a sheet, words to know it by, and the part whose tap
    // closes it. The loop shows each sheet twice, closing it once by that tap and once by the Back
    // key, and both must lead to the play screen.
    const struct {
        void (ScreenManager::*show)();
        const char *words, *way;
    } sheets[]{{&ScreenManager::showNoPictureExplanationPopUp, "Only for VIPs", "content.closeButton"},
               {&ScreenManager::showVipIntroduction, "Your VIP benefits", "button.text"},
               {&ScreenManager::showVipExtendedPopUp, "Your VIP time goes on", "content.okButton"},
               {&ScreenManager::showFreeCoinsPopUp, "Short of coins?", "content.closeButton"}};
    for (const auto &[show, words, way] : sheets)
        for (const bool byKey : {false, true}) {
            (screens.*show)();
            game.wait(1000);
            EXPECT_TRUE(game.says(words));
            byKey ? Play::press(Qt::Key_Back) : game.tap(way);
            game.wait(1000);
            EXPECT_FALSE(game.says(words));
            EXPECT_TRUE(hub.screenManager->isPlayScreen());
        }
}

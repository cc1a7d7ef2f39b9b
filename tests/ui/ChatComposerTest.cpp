/*
 * Drives the line in which a chat message is written with taps, keys and time moved by hand, and
 * checks what is sent and what stays in the box. The fixture's show() builds the box on the stage;
 * what it sends lands in sent, and the last offset it reports in raised. A test changes the rules
 * through allow(), which replaces the chat status of the shared challenge, and calls refresh()
 * where the box should look at it at once. The last test needs no stage and puts a table of cases
 * to composerState.
 */
#include "logic/GameConstants.h"
#include "logic/records/ChatStates.h"
#include "logic/records/PvPStatus.h"
#include "platform/device/DeviceFacts.h"
#include "PlayerOnStage.h"
#include "ui/chat/composer/ChatScreenCommentBox.h"
#include "ui/chat/composer/composerState.h"

#include <gtest/gtest.h>

namespace {

// The line at the foot of an empty chat with Maya.
struct ChatComposerOnStage : testing::Test, PlayerOnStage {
    ChatComposerOnStage() {
        challenge->opponentId = "42";
        challenge->opponentName = "Maya L.";
        allow("OK");
    }
    void allow(const char *state) {
        // Of the hour between messages 3000 seconds remain, which is 50 minutes; the tests of the
        // paid state count down from there.
        challenge->chatStatus = ChatStatus(QJsonObject{
            {"state", state},
            {"limits", QJsonObject{{"TimeBetweenMessages", QJsonObject{{"interval", 3600}, {"remaining", 3000}}}}}});
    }
    ChatScreenCommentBox &show() {
        box = std::make_shared<ChatScreenCommentBox>(
            challenge, [this](bool, double offset) { raised = offset; }, 960);
        // The message must be read before the reset, which empties the box.
        box->registerSendCallback([this] {
            sent << box->getMessage();
            box->resetMessage();
        });
        stage.root->add(box);
        wait(500);
        return *box;
    }
    void type(const QString &text) {
        // Qt's key codes for letters are those of the capitals, while the letter itself goes along
        // as the text that is typed.
        for (const QChar letter : text)
            press(letter.toUpper().unicode(), letter);
    }

    const std::shared_ptr<PvPStatus> challenge = std::make_shared<PvPStatus>();
    std::shared_ptr<ChatScreenCommentBox> box;
    double raised = 0;
    QStringList sent;
};

} // namespace

TEST_F(ChatComposerOnStage, sendsWhatIsTyped) {
    show();
    savePicture("composer-at-rest");
    tap("ChatTextInput");
    wait(500);
    EXPECT_EQ(box->getMessage(), "");
    savePicture("composer-empty");
    // A tap outside the box takes the focus away, and as nothing was written the prompt comes
    // back.
    touches.press({300, 100});
    touches.release({300, 100});
    wait(500);
    EXPECT_TRUE(textsIn(box).contains("Say something")) << "nothing was written";
    tap("ChatTextInput");
    wait(500);
    type("Good luck!");
    savePicture("composer-typing");
    tap("sendButton");
    // Sending with the button ends the typing, so these letters must reach neither sent nor the
    // box, which is still empty further down.
    type("Again");
    EXPECT_EQ(sent, QStringList("Good luck!"));
    tap("ChatTextInput");
    wait(500);
    screens->showOneButtonPopup({.title = "Somebody is online", .text = {}});
    type("x");
    EXPECT_EQ(box->getMessage(), "") << "the keyboard has gone";
    screens->removePopup();
    tap("ChatTextInput");
    wait(500);
    type("Hm");
    // Forgets the sounds of the steps before, so that the count below is that of the return key
    // alone.
    sounds.names.clear();
    press(Qt::Key_Return);
    wait(500);
    EXPECT_EQ(sounds.names.size(), 1) << "like the button";
    type("m"); // the field keeps the focus
    EXPECT_EQ(sent, QStringList({"Good luck!", "Hm"}));
    EXPECT_EQ(box->getMessage(), "m");
    // The box holds "m" by now, and a message that comes back must not replace it.
    EXPECT_FALSE(box->takeBack("Hm"));
}

TEST_F(ChatComposerOnStage, aTapAnywhereInTheBoxWrites) {
    show();
    const auto tapTheEdge = [&] {
        const QRectF edge = find("box")->bounds(stage.root.get());
        touches.press(edge.topLeft() + QPointF(5, 20));
        touches.release(edge.topLeft() + QPointF(5, 20));
        wait(500);
    };
    // The first tap gives the focus to an empty box. The second one lands left of " luck!" and
    // puts the cursor at its start, so "Good" goes in front.
    tapTheEdge();
    type(" luck!");
    tapTheEdge(); // where the text begins
    type("Good");
    EXPECT_EQ(box->getMessage(), "Good luck!");
}

TEST_F(ChatComposerOnStage, nothingIsPaidWithoutAYes) {
    user->setPowerups(1);
    show();
    tap("ChatTextInput");
    wait(500);
    type("Good luck!");
    // The box is not told of this with refresh(), so it has to notice at the tap on the button
    // that the message is no longer free.
    allow("ServiceUnavailable"); // as newer data tell
    tap("sendButton");
    wait(1000);
    // Closing the question counts as a no: nothing is sent, and the text stays for another try.
    tap("closeButton");
    wait(1000);
    EXPECT_TRUE(sent.isEmpty());
    EXPECT_EQ(box->getMessage(), "Good luck!");
    tap("ChatTextInput");
    wait(500);
    // Some seconds of the 50 minutes have gone by, which leaves 49 whole ones; the minute below
    // makes it 48.
    EXPECT_TRUE(said("descriptionTextfield").startsWith("Free again in 49m"));
    savePicture("composer-paid");
    wait(60'000);
    box->refresh();
    EXPECT_TRUE(said("descriptionTextfield").startsWith("Free again in 48m"));
    press(Qt::Key_Return);
    wait(1000);
    tap("yesButton");
    wait(1000);
    EXPECT_EQ(sent, QStringList("Good luck!"));
    type("Hm"); // the field has the focus again
    EXPECT_EQ(box->getMessage(), "Hm");
}

TEST_F(ChatComposerOnStage, aNewPriceInterruptsNobodyWhoWrites) {
    show();
    tap("ChatTextInput");
    wait(500);
    type("Gd");
    // The cursor now stands between "G" and "d". Only if the refresh keeps the text, the focus and
    // the cursor does "oo" make it "Good".
    press(Qt::Key_Left);
    allow("ServiceUnavailable");
    box->refresh();
    type("oo");
    wait(500);
    EXPECT_EQ(box->getMessage(), "Good");
    EXPECT_TRUE(said("descriptionTextfield").startsWith("Free again"));
    savePicture("composer-new-price");
    challenge->chatStatus = std::nullopt;
    box->refresh();
    user->setPowerups(7); // of which a line that is gone shows nothing
}

TEST_F(ChatComposerOnStage, theFirstLettersCountWhileTheKeyboardIsStillMeasured) {
    DeviceFacts::instance().manufacturer = "Android";
    show();
    tap("ChatTextInput");
    // There is no wait after the tap, so these letters come before the keyboard has settled; "!"
    // comes long after, and all three must be there in order.
    type("Hi");
    wait(3000);
    type("!");
    EXPECT_EQ(box->getMessage(), "Hi!");
}

TEST_F(ChatComposerOnStage, theSmileysTakeThePlaceOfTheKeyboard) {
    GameConstants::instance().isParlezoOut = true;
    show();
    tap("ChatTextInput");
    wait(500);
    tap("smileys");
    wait(500);
    savePicture("composer-smileys");
    // The offset is negative while the line is lifted, so a greater value below means that the
    // keyboard lifts it less than the smileys do.
    const double withBoard = raised;
    EXPECT_LT(withBoard, -200);
    tap("ChatTextInput");
    wait(500);
    EXPECT_GT(raised, withBoard);
}

TEST(ChatComposerTest, offersWhatTheChallengeAllows) {
    World world{Clock::Mode::ByHand, {}};
    const QJsonObject time{{"TimeBetweenMessages", QJsonObject{{"interval", 3600}, {"remaining", 60}}}};
    const QJsonObject unlock{{"UnlockWithChallenges", QJsonObject{{"required", 5}, {"remaining", 2}}}};
    QJsonObject both = time;
    both["UnlockWithChallenges"] = unlock["UnlockWithChallenges"];
    const struct {
        const char *status;
        QJsonObject limits;
        bool isDeleted, isUserVip, isOpponentVip;
        QString state;
    } cases[]{
        {"OK", {}, false, false, false, ChatStates::DAILY_FREE_MESSAGE},
        {"OK", {}, false, true, false, ChatStates::UNLIMITED_MESSAGES},
        {"OK", {}, true, false, true, ChatStates::GAME_OVER},
        {"ServiceUnavailable", both, false, true, false, ChatStates::NEED_MORE_MATCHES},
        {"ServiceUnavailable", time, false, false, true, ChatStates::UNLIMITED_MESSAGES},
        {"ServiceUnavailable", time, false, false, false, ChatStates::POWERUP_MESSAGE},
        {"ServiceUnavailable", {}, false, false, false, ChatStates::UNAVAILABLE_OPPONENT},
        {"UserBlocked", {}, true, false, false, ChatStates::USER_BLOCKED},
        {"OpponentBlocked", {}, false, true, false, ChatStates::UNAVAILABLE_OPPONENT},
    };
    // The rows show which rule wins. Missing matches count even for a VIP, while the wait between
    // messages falls away if either side is one. A deleted challenge is over although its status
    // is "OK", but a blocked user is told of the block first.
    for (const auto &[status, limits, isDeleted, isUserVip, isOpponentVip, state] : cases) {
        PvPStatus challenge;
        challenge.chatStatus = ChatStatus(QJsonObject{{"state", status}, {"limits", limits}});
        // Any id that is not empty marks the challenge as deleted.
        challenge.deleterId = isDeleted ? "101" : "";
        challenge.hasVip = isOpponentVip;
        EXPECT_EQ(composerState(challenge, isUserVip), state) << status;
    }
    // A new record has no chat status, and then being a VIP does not help.
    EXPECT_EQ(composerState({}, true), ChatStates::UNAVAILABLE_OPPONENT);
    PvPStatus waiting;
    waiting.chatStatus = ChatStatus(QJsonObject{{"state", "ServiceUnavailable"}, {"limits", time}});
    // The same status without the third argument asks for a powerup, as in the table above.
    EXPECT_EQ(composerState(waiting, false, true), ChatStates::DAILY_FREE_MESSAGE) << "paid for already";
}

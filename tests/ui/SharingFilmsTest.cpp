/*
 * Shares a film through the two sheets of the social popup, one for Facebook and one for telling a
 * friend, and checks that the sheet closes and reports it exactly once. Network takes the place of
 * Facebook: it is logged in, knows one friend and leaves each post open until the test completes
 * or fails it. Text messages and mails end up in the fixture's device and in a replaced opener,
 * where their words can be read.
 */
#include "logic/records/Movie.h"
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/device/AddressGate.h"
#include "PlayerOnStage.h"
#include "support/InstalledApps.h"
#include "ui/popups/SocialFeaturePopUp.h"
#include "ui/screens/SelectLocaleScreen.h"

#include <gtest/gtest.h>

namespace {

struct SharingFilms : testing::Test {
    // Its dialog is open until the test answers.
    struct Network final : IFacebook {
        bool isLogIn() const override { return true; }
        Future<QJsonObject> post(const WallPost &post) override {
            receivers << post.to;
            // The test keeps one handle and the popup gets the other, so completing dialog later
            // answers the popup. A new post replaces the handle of the one before.
            return dialog = TriggerFuture<QJsonObject>();
        }
        Future<QJsonObject> getFriends() override {
            return Future<QJsonObject>::completed(
                json(R"({"data": [{"id": "5", "first_name": "Ada", "last_name": "Reed"}]})").all());
        }
        Future<QJsonObject> getInvitableFriends() override {
            return Future<QJsonObject>::completed(json(R"({"data": []})").all());
        }
        TriggerFuture<QJsonObject> dialog;
        QStringList receivers;
    };

    // The members declared further down already exist here, network among them. The locale screen
    // is the place to which a closed sheet returns.
    SharingFilms() {
        game.hub->facebookInterface = network;
        game.screens->showSelectLocaleScreen();
    }
    // Counts in closed how often the popup reports its end, and gives it a second to appear.
    void share(const QString &type, bool isSigned) {
        game.screens->showSocialFeaturePopUp(type, isSigned, movie, [this] { ++closed; });
        game.wait(1000);
    }
    void choose(const char *button) {
        game.tap(button);
        game.wait(1000);
    }
    // Knows the sheets by one text each: "My page" for Facebook, "Text message" for telling a
    // friend.
    bool hasSheet() const {
        const QStringList texts = GameStage::textsIn(game.stage.root);
        return texts.contains("My page") || texts.contains("Text message");
    }
    bool isBack() const { return game.screens->current<SelectLocaleScreen>() != nullptr; }

    PlayerOnStage game{{640, 960}, {}, InstalledApps::addTo};
    InstalledApps &device = InstalledApps::instance();
    const std::shared_ptr<Network> network = std::make_shared<Network>();
    const std::shared_ptr<const Movie> movie = std::make_shared<Movie>(json(R"({"id": "m1", "title": "Salt"})"));
    int closed = 0;
};

} // namespace

TEST_F(SharingFilms, onThePlayersOwnPage) {
    share(SocialFeaturePopUp::FACEBOOK_POPUP_TYPE, true);
    game.savePicture("ShareFilm");
    choose("toMyWallBtn");
    // A cancelled dialog is not the end: the sheet stays and the same button works again.
    network->dialog.fail(LumoSdkErrors::CANCELLED_BY_USER);
    game.wait(1000);
    EXPECT_TRUE(hasSheet()) << "the player may go on";
    choose("toMyWallBtn");
    network->dialog.complete();
    game.wait(1000);
    EXPECT_FALSE(hasSheet());
    EXPECT_EQ(closed, 1);
    // An empty receiver stands for the player's own page, once for the cancelled post and once for
    // the finished one.
    EXPECT_EQ(network->receivers, QStringList({"", ""}));
}

TEST_F(SharingFilms, endsWithTheBackKey) {
    for (const char *type : {SocialFeaturePopUp::TELL_A_FRIEND_POPUP_TYPE, SocialFeaturePopUp::FACEBOOK_POPUP_TYPE}) {
        closed = 0;
        share(type, true);
        GameStage::press(Qt::Key_Back);
        game.wait(1000);
        EXPECT_FALSE(hasSheet());
        EXPECT_EQ(closed, 1);
    }
}

TEST_F(SharingFilms, onThePageOfAFriend) {
    // In the second round the player goes back while the dialog is still open. Its late answer
    // must not close anything again, so closed is 1 both times.
    for (const bool leavesBefore : {false, true}) {
        game.screens->showEmailInputScreen();
        game.screens->showSelectLocaleScreen();
        closed = 0;
        share(SocialFeaturePopUp::FACEBOOK_POPUP_TYPE, true);
        choose("toFriendsWallBtn");
        game.tap(*game.text("Ada Reed"));
        game.wait(1000);
        // Taking the entry out leaves the list clean for the next round.
        EXPECT_EQ(network->receivers.takeLast(), "5");
        if (leavesBefore)
            choose("backButton");
        else
            EXPECT_FALSE(isBack());
        network->dialog.complete();
        game.wait(1000);
        EXPECT_TRUE(isBack());
        EXPECT_EQ(closed, 1);
    }
}

TEST_F(SharingFilms, byTellingAFriend) {
    QString mail;
    // Catches the address of the mail, which would otherwise be handed to the device.
    AddressGate::instance().opener = [&](const QUrl &address) { mail = address.toString(); };
    share(SocialFeaturePopUp::TELL_A_FRIEND_POPUP_TYPE, false);
    game.savePicture("TellAFriend");
    choose("textMessageBtn");
    // value(0) gives an empty text when no message was sent, so the check fails without a crash.
    EXPECT_TRUE(device.textMessages.value(0).contains("Salt"));
    // The text message must leave the sheet open, or this button could not be tapped; the mail
    // closes it.
    choose("emailBtn");
    EXPECT_TRUE(mail.contains("Salt"));
    EXPECT_FALSE(hasSheet());
    EXPECT_EQ(closed, 1);

    for (const char *type : {SocialFeaturePopUp::TELL_A_FRIEND_POPUP_TYPE, SocialFeaturePopUp::FACEBOOK_POPUP_TYPE}) {
        share(type, false);
        // Without a login the Facebook type may go straight to the notice, while the other type
        // shows its sheet first.
        if (hasSheet())
            choose("fbButton");
        EXPECT_EQ(game.said("notLoggedInTextfield"), "You're not connected with Facebook yet.");
    }
}

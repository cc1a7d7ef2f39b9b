#include "logic/controller/FacebookController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/IScreenManager.h"
#include "logic/records/Friend.h"
#include "logic/Settings.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/core/Lumo.h"
#include "main/Play.h"

#include <gtest/gtest.h>
#include <QJsonArray>
#include <QTemporaryDir>

namespace {

// The social network with one person at the device. The stand-in takes tokens for ids.
struct Network final : IFacebook {
    bool isLogIn() const override { return !token.isEmpty(); }
    Future<> loginWithFacebook() override {
        if (!refusal.isEmpty())
            return Future<>::failed(refusal);
        token = person;
        return Future<>::completed();
    }
    Future<> pairWithFacebook() override { return loginWithFacebook(); }
    void logout() override { token.clear(); }
    QString getAccessToken() const override { return token; }
    bool hasPermissions(const QStringList &) const override { return true; }
    Future<QJsonObject> getMyUserInfo(const QStringList &) override {
        return Future<QJsonObject>::completed({{"id", token}, {"email", person + "@x.org"}});
    }
    static Future<QJsonObject> people(std::initializer_list<std::pair<const char *, const char *>> names) {
        QJsonArray data;
        for (const auto &[first, last] : names)
            data << QJsonObject{{"id", QString(first) + last}, {"first_name", first}, {"last_name", last}};
        return Future<QJsonObject>::completed({{"data", data}});
    }
    Future<QJsonObject> getFriends() override { return people({{"Ömer", "Ak"}, {"Zoe", "Bell"}, {"Ann", "Lee"}}); }
    Future<QJsonObject> getInvitableFriends() override { return people({{"Ann", "Abel"}}); }

    QString person = "eva", token, refusal;
};

struct FacebookTest : testing::Test {
    FacebookTest() {
        Game::instance().facebookInterface = network;
        Lumo::bridges().facebook = std::static_pointer_cast<IFacebook>(network);
    }
    static bool isHome() { return Game::instance().screenManager->isPlayScreen(); }
    bool says(const char *key) const {
        return GameStage::textsIn(run.stage.root).contains(TranslationManager::getText(key));
    }

    const QTemporaryDir folder;
    backend::Backend server;
    Play run{server, folder.path()};
    const std::shared_ptr<Network> network = std::make_shared<Network>();
};

} // namespace

TEST_F(FacebookTest, whoIsNewToTheGameMakesAnAccountAndFindsFriends) {
    run.choose("facebookButton");
    EXPECT_TRUE(GameStage::textsIn(run.stage.root).contains("eva@x.org"));
    run.savePicture("WelcomeCreateWithFacebook");
    run.choose("goButton");
    EXPECT_TRUE(isHome());
    EXPECT_EQ(server.server.last("/game/user/get-create-vasto/").fields["facebookAccessToken"], "eva");
    QStringList friends;
    for (const auto &person : *Game::instance().session.friendsArray)
        friends << person->getFullName() + (person->isPlaying ? " plays" : "");
    EXPECT_EQ(friends.join(", "), "Ann Abel, Ann Lee plays, Zoe Bell plays, Ömer Ak plays");
}

TEST_F(FacebookTest, whoeverTurnsBackThereReadsWhatItIsFor) {
    network->refusal = LumoSdkErrors::CANCELLED_BY_USER;
    run.choose("facebookButton");
    EXPECT_TRUE(says("REFUSAL_FB_ASKING_INFO"));
    run.savePicture("WelcomePermissionRefused");
    run.choose("noThxTextfield");
    EXPECT_TRUE(says("SIGN_UP_BTN"));
    network->refusal = "1:no such app";
    run.choose("facebookButton");
    EXPECT_TRUE(says("FB_NOT_THERE_POPUP_BODY"));
    Settings::instance().set("FB_APP_ID", "1");
    run.chooseText("OK");
    run.choose("facebookButton");
    EXPECT_TRUE(says("FB_ERROR_POPUP_BODY"));
    run.chooseText("OK");
    GameConstants::instance().facebookIOS6FlowActivated = true;
    run.choose("facebookButton");
    run.choose("yesButton"); // once more
    EXPECT_TRUE(says("FB_ERROR_POPUP_BODY"));
    EXPECT_FALSE(says("RETRY_BTN"));
}

TEST_F(FacebookTest, anAccountThereBelongsToOnePlayerOnly) {
    run.choose("facebookButton");
    run.choose("goButton");
    const QString eva = Game::instance().getUserId();
    Game::instance().logout();
    run.wait(1000);
    run.choose("tapHere");
    run.choose("emailButton");
    run.type("emailTextfield", "dora@x.org");
    run.choose("goButton");
    run.chooseText("Yes");
    Game::instance().getUser()->setQuizProgressWith("7", {1, 2});
    Game::instance().facebookController->pairWithFacebook();
    run.wait(1000);
    EXPECT_TRUE(says("TWO_ACCOUNT_USER_ERROR_POPUP_DESCRIPTION"));
    EXPECT_FALSE(network->isLogIn());
    run.chooseText("Yes");
    EXPECT_TRUE(isHome());
    EXPECT_EQ(Game::instance().getUserId(), eva);
    EXPECT_TRUE(Game::instance().getUser()->getQuizProgressWith("7").isEmpty()) << "that was the other one's";
}

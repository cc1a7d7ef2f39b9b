/*
 * Plays the game's settings, profile and achievement screens against a backend object that the
 * test can look into. A test shows a screen through a controller, taps by node name or by visible
 * words, and lets the game's time run with wait before it looks. Answers set with server.next
 * belong to one path and have to be queued before the request goes out; without one the backend
 * answers for itself. What is compared are the words on the screen, the user in memory, the stored
 * user, and the requests and player records at the server.
 */
#include "logic/controller/AchievementController.h"
#include "logic/controller/SettingsController.h"
#include "logic/IScreenManager.h"
#include "logic/records/ProfileDetails.h"
#include "logic/sounds/SoundManager.h"
#include "main/PlayedGame.h"
#include "platform/bridges/GooglePlayGamesBridge.h"
#include "platform/clips/Clip.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"

#include <gtest/gtest.h>

namespace {

struct SettingsTest : testing::Test {
    // The switches of the advanced screen go to the first path, the fields of account and profile
    // to the second, so either can be counted or refused by itself.
    static constexpr auto SAVE = "/game/user/updatepush-status/", UPDATE = "/game/user/update/";

    // The order of these members matters: the game is built on the server, and settings and user
    // are read from Game::instance() once the game has been built.
    backend::Backend server;
    PlayedGame game{server};
    SettingsController &settings = *Game::instance().settingsController;
    // Shared, so the record can still be read after the game has let go of its own, as it does
    // when an update brings no player.
    const std::shared_ptr<GameUser> user = Game::instance().getUser();

    // Counts from the start of the test, so a later look has to include the earlier requests.
    int saved() { return server.server.count(SAVE); }
    // The switch beside these words.
    void flip(const QString &option) {
        // Words and slider are children of the same row. The name "slider" doesn't tell which row
        // is meant, so the way leads from the words to their parent and down again.
        game.tap(*game.text(option)->parent()->child("slider"));
        game.wait(1000);
    }
};

} // namespace

TEST_F(SettingsTest, anotherLanguageIsSpokenAtOnceAndKept) {
    settings.showSettingsScreen();
    EXPECT_TRUE(game.says("Settings"));
    game.choose("languageBtn");
    game.chooseText("Deutsch");
    // The screen of the choice itself already speaks the new language, before the player leaves
    // it.
    EXPECT_TRUE(game.says("Wähl deine Sprache"));
    game.choose("backButton");
    EXPECT_TRUE(game.says("Einstellungen"));
    EXPECT_TRUE(game.says("Deutsch"));
    // The stored user is read anew here, so this holds only if the choice was written down and not
    // just shown.
    EXPECT_EQ(GameUser::getStoredUser()->language, "de");
}

TEST_F(SettingsTest, aFingerThatScrollsOpensNoRow) {
    settings.showSettingsScreen();
    game.wait(1000);
    // The centre is taken in the coordinates of the root, since the finger moves over the stage
    // and not within the row.
    const QPointF row = game.find("accountBtn")->bounds(game.stage.root.get()).center();
    // The finger goes down on the row and ends 40 units away. Taken for a tap, this would open the
    // account, and the title "Settings" would be gone.
    game.drag(row, row - QPointF(0, 40), 5);
    game.wait(1000);
    EXPECT_TRUE(game.says("Settings"));
}

TEST_F(SettingsTest, helpAndRulesOpenOutside) {
    QStringList opened;
    // Takes the place of a browser: addresses are collected in the order in which the game asks
    // for them.
    AddressGate::instance().opener = [&](const QUrl &address) { opened << address.toString(); };
    settings.showSettingsScreen();
    game.choose("helpBtn");
    game.choose("legalButton");
    EXPECT_TRUE(game.says("Version 1.0.0 Free"));
    game.choose("tosLink");
    // Two addresses for three taps: the legal button leads to a screen of the game and adds none
    // of its own.
    EXPECT_EQ(opened, QStringList({"https://help.trivella.example/", "https://www.trivella.example/terms-of-use"}));
}

TEST_F(SettingsTest, helpSaysSoWhereThereIsNoBrowser) { // as on a display that is only played
    // No opener is set in this test, so the same row as above has to end in a message.
    settings.showSettingsScreen();
    game.choose("helpBtn");
    EXPECT_TRUE(game.says("We can't open that here"));
    game.savePicture("NothingOpens");
}

TEST_F(SettingsTest, choicesAreKeptAsThePlayerLeaves) {
    settings.showSettingsScreen();
    game.choose("advancedBtn");
    EXPECT_FALSE(game.says("Guessed films")) << "nobody is signed in to the social network";
    flip("Sound FX");
    flip("Online status");
    // Two flips bring the switch back to where it was, which is why "true" is expected for
    // shouldPush further down.
    flip("Push notifications");
    flip("Push notifications");
    // Leaving the screen is what saves. The four flips before it end in a single request that
    // carries the switches together.
    game.choose("backButton");
    EXPECT_TRUE(game.says("Settings"));
    EXPECT_FALSE(SoundManager::instance().getSoundsFX());
    EXPECT_FALSE(GameUser::getStoredUser()->soundsFX);
    EXPECT_FALSE(user->userOnlineStatusShown);
    ASSERT_EQ(saved(), 1);
    const auto sent = server.server.last(SAVE).fields;
    // The server's field has the opposite sense: userOnlineStatusShown is false, so
    // shouldRemainOffline is sent as true.
    EXPECT_EQ(sent["shouldRemainOffline"], "true");
    EXPECT_EQ(sent["shouldPush"], "true");
    EXPECT_EQ(sent["userId"], user->id);

    game.choose("advancedBtn");
    // This switch is kept in the stored user alone. The count must stay at the 1 from the first
    // visit, although the screen is left a second time.
    flip("Opponent's answers");
    game.choose("backButton");
    EXPECT_TRUE(game.says("Settings"));
    EXPECT_FALSE(GameUser::getStoredUser()->opponentAnswerShown);
    EXPECT_EQ(saved(), 1) << "the server need not know that";
}

TEST_F(SettingsTest, aChoiceThatTheServerRefusesIsToldToThePlayer) {
    settings.showSettingsScreen();
    game.choose("advancedBtn");
    flip("Online status");
    // Flipping sends nothing yet, so the refusal can still be queued here and meets the request
    // that leaving the screen sends.
    server.next(SAVE, QJsonObject{{"error", "AnyError"}});
    game.choose("backButton");
    EXPECT_TRUE(game.says("Settings"));
    EXPECT_TRUE(game.says("Not saved"));
    // The flip had turned this off. A refusal has to turn it on again, or the game would show
    // something the server doesn't hold.
    EXPECT_TRUE(user->userOnlineStatusShown) << "as it is at the server";
}

TEST_F(SettingsTest, fieldsOfTheAccountAreKeptByTheGameServer) {
    settings.showSettingsScreen();
    // Goes straight to the controller, without a screen for typing, so the three kinds of answer
    // can be tried one after the other.
    const auto update = [this] {
        settings.updateUser({{"description", "Cinema owner"}});
        game.wait(1000);
    };
    server.next(UPDATE, QJsonObject{{"error", "EmailAlreadyExist"}});
    update();
    EXPECT_TRUE(game.says("Not saved"));
    // Closes the message. The settings are still there, because a refused update doesn't lead
    // back.
    game.choose("button");
    EXPECT_TRUE(game.says("Settings"));
    server.next(UPDATE, QJsonObject{{"user", QJsonObject{{"id", user->id}, {"login", "ann"}, {"email", "ann@x.org"}}}});
    update();
    EXPECT_EQ(server.server.last(UPDATE).fields["description"], "Cinema owner");
    EXPECT_FALSE(game.says("Settings")) << "it is done, and the screen before comes back";
    // Neither an error nor a user: the game ends up without a player. This case has to come last,
    // as nothing after it could count on Game::instance().getUser().
    server.next(UPDATE, QJsonObject());
    update();
    EXPECT_FALSE(Game::instance().getUser()) << "an answer without a player";
}

TEST_F(SettingsTest, aFewWordsOfThePlayersOwnStandInTheirProfile) {
    // Made from an empty reader, so the profile has the player's id and no description to begin
    // with.
    const auto profile = std::make_shared<ProfileDetails>(JsonReader(), user->id);
    const auto openEditor = [&] {
        Game::instance().profileScreens.showEditProfileScreen(profile, user);
        game.wait(1000);
        game.type("descriptionTextfield", "Row seven");
        // "Row seven" has 9 characters. The count is right only if the field was empty, so on the
        // second opening it also shows that the cancelled words were dropped.
        EXPECT_TRUE(game.says("9/150"));
    };
    settings.showSettingsScreen();
    openEditor();
    EXPECT_TRUE(game.says(server.state.player(user->id)->username));
    game.chooseText("Cancel");
    EXPECT_TRUE(game.says("Settings"));
    // Cancelling must not send anything, not even an unchanged description.
    EXPECT_EQ(server.server.count(UPDATE), 0);

    openEditor();
    // Typing adds to what is there: 9 characters and 150 blanks would make 159, and the field
    // stops at 150.
    game.type("descriptionTextfield", QString(150, ' '));
    EXPECT_TRUE(game.says("150/150"));
    game.empty("descriptionTextfield");
    game.type("descriptionTextfield", "Row eight");
    // Holds for one request. The first "Save" meets this refusal, the second is handled by the
    // backend itself and succeeds.
    server.next(UPDATE, QJsonObject{{"error", "LoginAlreadyExist"}});
    game.chooseText("Save");
    EXPECT_TRUE(game.says("Not saved"));
    game.choose("button");
    EXPECT_TRUE(game.says("Row eight")) << "the player can try again";
    game.chooseText("Save");
    EXPECT_TRUE(game.says("Settings"));
    EXPECT_EQ(server.state.player(user->id)->description, "Row eight");
    // The profile object handed to the editor is brought up to date as well, so a screen that
    // shows it needn't load it again.
    EXPECT_EQ(profile->getDescription(), "Row eight");
}

TEST_F(SettingsTest, aNameChosenInTheProfileCountsEverywhereAndOnce) {
    const auto profile = std::make_shared<ProfileDetails>(JsonReader(), user->id);
    // Opens the editor anew for each try and empties the name first, because typing would
    // otherwise add to the present one.
    const auto save = [&](const QString &name) {
        Game::instance().profileScreens.showEditProfileScreen(profile, user);
        game.wait(1000);
        game.empty("usernameTextfield");
        game.type("usernameTextfield", name);
        game.chooseText("Save");
    };
    settings.showSettingsScreen();
    // Breaks the rule with its capital letter. The complaint has no button to press, unlike the
    // one about a taken name below.
    save("Ann!");
    EXPECT_TRUE(game.says("A username begins with a small letter."));
    // No answer is queued for this, so the refusal comes from the backend's own players.
    save("maya");
    EXPECT_TRUE(game.says("This seat is taken. Please choose another username."));
    game.choose("button");
    save("ann_at_nine");
    // The new name has to arrive in both places, in the server's record and with the session.
    EXPECT_EQ(server.state.player(user->id)->username, "ann_at_nine");
    EXPECT_EQ(Game::instance().sessionController->getUsername(), "ann_at_nine");
    Game::instance().profileScreens.showEditProfileScreen(profile, user);
    game.wait(1000);
    game.savePicture("ProfileWithFixedName");
    // A name can be chosen once. If the field still took input, it would read "ann_at_nine2", and
    // the exact words expected next would be missing.
    game.type("usernameTextfield", "2");
    EXPECT_TRUE(game.says("ann_at_nine"));
}

TEST_F(SettingsTest, achievementsShowHowFarThePlayerHasCome) {
    // The name doubles as the description, so each row shows it twice: with its level in the title
    // and plain below.
    const auto achievement = [](const char *name, QJsonObject more) {
        more["name"] = more["description"] = name;
        return more;
    };
    // Levels count from 0 and are shown as Roman numerals from I: without a level the title ends
    // in "I", and level 4 gives "V".
    server.next(
        "/game/achievement/progress/",
        QJsonObject{
            {"achievements",
             QJsonArray{achievement("Done", {{"id", "duel1"}, {"completed", true}, {"started", true}, {"rank", 2}}),
                        achievement("Begun", {{"started", true}, {"maxType", true}, {"progress", 3}, {"goal", 8}}),
                        achievement("Best", {{"started", true}, {"progress", 12}}),
                        achievement("Odd", {{"started", true}, {"maxType", true}, {"progress", 3}, {"goal", 0}}),
                        achievement("New", {{"level", 4}})}}});
    Game::instance().achievementController->showAchievements();
    game.wait(1000);
    // A finished achievement shows title and description and no progress, neither a percentage nor
    // a count.
    EXPECT_EQ(game.textsIn(game.text("Done: I")->parent()->shared_from_this()), QStringList({"Done: I", "Done"}));
    // 3 of 8 is 37.5 percent, and the fraction is cut off, not rounded up to 38.
    EXPECT_EQ(game.textsIn(game.text("Begun: I")->parent()->shared_from_this()),
              QStringList({"37%", "Begun: I", "Begun", "3/8"}));
    // Without maxType there is no goal to measure against, so the value 12 stands in the title in
    // place of a level.
    EXPECT_TRUE(game.says("Best: 12"));
    // "Odd" has the goal 0, by which nothing can be divided. The list must come up all the same.
    EXPECT_TRUE(game.says("0%"));
    EXPECT_TRUE(game.says("New: V"));
    const auto &badge = *game.text("Done: I")->parent()->child<Clip>("image");
    // The rank of "Done" is 2, and its badge stands at frame 3.
    EXPECT_EQ(badge.currentFrame(), 3);
    EXPECT_EQ(badge.child("imageContainer")->children().size(), 1) << "the game has the pictures itself";
}

TEST_F(SettingsTest, anAwardShowsItsNextLevelAndTheOneWonBefore) {
    const auto level = [](const char *name, int number, bool isWon) {
        return QJsonObject{{"id", "duel1"}, {"name", name}, {"level", number}, {"completed", isWon}, {"started", true}};
    };
    // Levels of the same name share one row. Streak has won level 0, so level 1 is next; Duel has
    // won both of its levels; Fan has won none.
    server.next("/game/achievement/progress/",
                QJsonObject{{"achievements",
                             QJsonArray{level("Streak", 0, true), level("Streak", 1, false), level("Streak", 2, false),
                                        level("Duel", 0, true), level("Duel", 1, true), level("Fan", 0, false)}}});
    Game::instance().achievementController->showAchievements();
    game.wait(1000);
    // Streak shows II with the mark for the level won before. Duel shows II, its highest, and Fan
    // shows I, both without that mark. The first entry spells out std::pair because the type of
    // the bare braces after it is taken from there.
    for (const auto &[title, hasFormer] : {std::pair("Streak: II", true), {"Duel: II", false}, {"Fan: I", false}}) {
        ASSERT_TRUE(game.says(title));
        EXPECT_EQ(game.text(title)->parent()->child("won")->visible, hasFormer) << title;
    }
    // The words are compared whole, so "Streak: I" isn't found inside "Streak: II".
    for (const char *other : {"Streak: I", "Streak: III", "Duel: I"})
        EXPECT_FALSE(game.says(other));
}

TEST(GameService, getsTheAchievementsAfterALogIn) {
    struct Games final : GooglePlayGamesBridge {
        QStringList reported;
        bool isSupported() const override { return true; }
        // Succeeds within the call, so the game hears of the sign-in before the tap has been dealt
        // with.
        void signIn() override { onSignInSuccess.dispatch(); }
        void reportAchievement(const QString &id, std::optional<double>) override { reported << id; }
    };
    backend::Backend server;
    // The bridge has to be in the world while the game is being built. The fixture builds its game
    // without such a step, hence a plain TEST.
    PlayedGame game(server, {640, 960}, [](World &world) { world.add<GooglePlayGamesBridge, Games>(); });
    // Won before anybody signs in to the service, so it can be reported only if signing in catches
    // up on older achievements.
    server.state.player(Game::instance().getUserId())->achievements << "duel1";
    Game::instance().achievementController->showAchievements();
    game.wait(1000);
    const QString offer = "Sign in to Google Play Games to keep your achievements there, too.";
    EXPECT_TRUE(game.says(offer));
    game.choose("signUpButton");
    EXPECT_FALSE(game.says(offer));
    EXPECT_TRUE(static_cast<Games &>(GooglePlayGamesBridge::instance()).reported.contains("duel1"));
}

TEST_F(SettingsTest, withoutAListTheWayBackStaysOpen) {
    settings.showSettingsScreen();
    // The list fails to load, and the screen without it must still have a working back button.
    server.next("/game/achievement/progress/", QJsonObject{{"error", "AnyError"}});
    Game::instance().achievementController->showAchievements();
    game.wait(1000);
    game.choose("backButton");
    EXPECT_TRUE(game.says("Settings"));
}

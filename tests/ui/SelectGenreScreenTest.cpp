/*
 * Plays the screen on which a player picks one of three offered playlists to start a quiz. The
 * playlists are given to the user and drawn by the QuizController before the screen opens, taps go
 * to buttons found by their names, and the choice is read from the controller's dataOpponent.
 * Where the server matters, an HttpServer within the test answers, and the version request tells
 * the game its address.
 */
#include "ui/screens/pick/SelectGenreScreen.h"

#include "logic/controller/QuizController.h"
#include "PlayerOnStage.h"
#include "support/HttpServer.h"
#include "ui/screens/pick/SelectGenreTutorialScreen.h"

#include <gtest/gtest.h>

namespace {

struct SelectGenre : testing::Test {
    PlayerOnStage game;
    QuizController &quiz = *game.hub->quizController;

    // The name carries the id, so a test can compare the text of a button with the id in the
    // request. The draw comes last because it needs the playlists, and dataOpponent is replaced so
    // that no earlier choice remains in it.
    void own(int playlists) {
        for (int i = 1; i <= playlists; ++i) {
            const auto genre = std::make_shared<Genre>();
            genre->id = QString::number(i);
            genre->name = "Playlist " + genre->id;
            genre->user_xp = 30 * i;
            game.user->addGenre(genre);
        }
        quiz.dataOpponent = {{"random", 1}};
        quiz.shuffleGenres();
    }
    void open() {
        game.screens->showSelectGenreScreen();
        game.tick(22);
    }
    // The names in the slots that show.
    QStringList offered() const {
        QStringList names;
        // A slot without a playlist exists but is hidden, so the list can be shorter than three.
        for (const auto *slot : {"genre0", "genre1", "genre2"})
            if (Node &button = *game.find(slot); button.isShown())
                names << button.child<Text>("text")->text();
        return names;
    }
    // The variant gives a text whether the id is stored as a string or as a number, and an empty
    // one when nothing has been chosen.
    QString playlistOfRequest() const { return quiz.dataOpponent["playlistId"].toVariant().toString(); }
};

} // namespace

TEST_F(SelectGenre, theQuizBeginsOnThePlaylistThatIsTapped) {
    own(5);
    open();
    game.savePicture("SelectGenreScreen");
    const QStringList names = offered();
    ASSERT_EQ(names.size(), 3);
    game.tap("genre1");
    EXPECT_EQ("Playlist " + playlistOfRequest(), names[1]);
}

TEST_F(SelectGenre, aShuffleCostsOnePowerUpAndWithoutOneNothingChanges) {
    HttpServer server;
    server.on("/version/", QJsonObject{{"serverUrl", server.url("/").toString()}});
    server.on("/user/powerup/use", QJsonObject{{"powerups", 0}});
    Settings::instance().set("CHECK_VERSION_URL", server.url("/version/").toString());
    // Six playlists make two offers of three, so the second can be entirely different from the
    // first.
    own(6);
    game.user->setPowerups(1);
    open();
    const QStringList first = offered();
    game.tap("pickGenreButton");
    game.tap("pickGenreButton"); // the badge still blinks
    game.tick(4);
    const QStringList second = offered();
    for (const QString &name : second)
        EXPECT_FALSE(first.contains(name));
    EXPECT_EQ(game.user->powerups(), 0);
    EXPECT_EQ(game.said("count.textfield"), "0");
    // Of the two taps only one has counted, on the screen as well as on the server.
    EXPECT_EQ(game.events().count("Shuffle Playlist"), 1);
    EXPECT_EQ(server.count("/user/powerup/use"), 1);

    // Now there is no power-up left: the offer stays as it is, and a popup opens instead.
    game.tap("pickGenreButton");
    game.tick(12);
    EXPECT_EQ(offered(), second);
    EXPECT_EQ(game.text("Out of popcorn")->name, "title");
    // One crunch for the shuffle that was paid for and one click for the refused one; the tap
    // during the blinking makes no sound.
    EXPECT_EQ(game.sounds.names, QStringList({"powerUpCrunch", "buttonClick"}));
}

TEST_F(SelectGenre, thePlaylistsWaitWhileThePlayerIsInTheShop) {
    // One more than there are slots, so a new draw on return could be noticed.
    own(4);
    open();
    const QStringList before = offered();
    const auto screen = game.screens->current<SelectGenreScreen>();
    // The local pointer keeps the screen while it is off the stage, and the same screen comes
    // back. The playlists must be the old ones, but the numbers have to be read anew.
    screen->removeFromParent();
    game.user->setPowerups(12);
    game.user->setCash(4321);
    game.stage.root->add(screen);
    EXPECT_EQ(offered(), before);
    EXPECT_EQ(game.said("count.textfield"), "12");
    EXPECT_EQ(game.said("cashValue"), "4,321");
}

TEST_F(SelectGenre, eachKindOfOfferHasItsButton) {
    HttpServer server;
    server.on("/version/", QJsonObject{{"serverUrl", server.url("/").toString()}});
    Settings::instance().set("CHECK_VERSION_URL", server.url("/version/").toString());
    own(3);
    // isShown tells whether the offer gets its own button at once; otherwise moreGenreButton
    // stands there.
    const struct {
        const char *type, *button;
        bool isShown;
        const char *event;
    } kinds[]{{"sponsored", "sponsoredGenreButton", true, "Create Challenge"},
              {"free", "freeGenreButton", false, "Create Challenge"},
              {"purchase", "buyGenreButton", false, "Open Playlist Info"}};
    for (const auto &[type, button, isShown, event] : kinds) {
        const QJsonObject offer{{"type", type}, {"id", 12},     {"name", "Harbour Nights"},
                                {"ref", "r"},   {"price", 249}, {"sponsorImage", "http://127.0.0.1:1/"}};
        server.on("/campaign/featured-playlist/", QJsonObject{{"featuredPlaylist", offer}});
        quiz.fetchFeaturedPlaylist();
        // The answer has to be in before open, as the screen is built from what the controller
        // knows by then.
        game.wait(1000);
        // The tap of the round before may have left its choice here.
        quiz.dataOpponent = {{"random", 1}};
        open();
        EXPECT_EQ(game.find(button)->isShown(), isShown) << type;
        EXPECT_EQ(game.find("moreGenreButton")->isShown(), !isShown) << type;
        // The button is brought out by hand, so that its looks and its event are also checked for
        // the kinds that don't show it at first.
        game.find("moreGenreButton")->visible = false;
        game.find(button)->visible = true;
        game.savePicture(QString("SelectGenreScreen-") + type);
        // Takes away the events so far, so that the check below sees those of the tap alone.
        game.events();
        game.tap(button);
        EXPECT_TRUE(game.events().contains(event)) << type;
    }
}

TEST_F(SelectGenre, slotsWithoutAPlaylistStayEmpty) {
    own(2);
    open();
    EXPECT_EQ(offered().size(), 2);
    // The third slot is empty, and a tap on it must not choose anything.
    game.tap("genre2");
    EXPECT_EQ(playlistOfRequest(), "");
}

TEST_F(SelectGenre, aNewPlayerSeesWhatTheyHaveAndThenPicks) {
    own(4);
    game.screens->showSelectGenreTutorialScreen();
    game.tick(13);
    game.savePicture("SelectGenreTutorialScreen");
    EXPECT_EQ(game.said("headerText"), "Your first 6 playlists");
    EXPECT_FALSE(game.find("playlist4")->isShown());
    // More time alone must not lead on to the choice; only the button does.
    game.tick(20);
    EXPECT_FALSE(game.find("genre0")->parent()->isShown()) << "it waits for the player";
    game.tap("awesomeBTN");
    game.tick(28);
    EXPECT_EQ(game.said("headerText"), "Pick a playlist");
    game.tap("genre2");
    // Which playlist lies there depends on the draw, so the test asks only that one was chosen.
    EXPECT_NE(playlistOfRequest(), "");
}

/*
 * Opens the real pages of a profile and reads their rows back from the stage as one line of text.
 * The pages are shown by the real ScreenManager, while the hub is given OtherPages, so tapping a
 * row merely notes the id of the profile it leads to. The tests show a page, tick, and compare
 * column() with the expected order; new data arrives through the update methods, as it would from
 * the server. The data holds ties, gaps and mixed case on purpose, and the expected orders depend
 * on them.
 */
#include "clips/ToggleButton.h"
#include "logic/controller/ProfileController.h"
#include "logic/texts/TranslationManager.h"
#include "PlayerOnStage.h"
#include "support/RecordedScreens.h"
#include "support/unreadableTexts.h"
#include "ui/screens/people/CurrentOpponentsScreen.h"

#include <gtest/gtest.h>

// The pages that a profile leads to: whom the player plays against, their playlists, what they like, and the editor.

namespace {

// The second title begins with a small letter, which shows whether the sorting heeds the case. The
// first is the long one, for the test of what can be read.
const QString FILMS[] = {"The Tailor Who Sewed the Long Way Home from Marrow Bay",
                         "captain Marzipan",
                         "Goodnight, Lighthouse",
                         "A Comet for Clara",
                         "Eleven Quiet Bridges",
                         "The Salt Clock",
                         "Last Train to Marrow Bay"};

// Where the pages lead to.
struct OtherPages final : RecordedScreens {
    void showProfileScreen(const ProfileId &id, const std::shared_ptr<PvPStatus> &) override { shown << id.profileId; }
};

struct ProfilePages : PlayerOnStage {
    // The base is complete before the members are built, so both the hub's OtherPages and the real
    // screens exist when the references below are bound.
    explicit ProfilePages(QSize size = {640, 960})
        : PlayerOnStage(size, std::make_shared<OtherPages>())
        , game(dynamic_cast<OtherPages &>(*hub->screenManager))
        , pages(*screens) {
        // Gives the back button a screen to return to; the tests look for it after leaving a page.
        screens->replaceScreen<Elsewhere>();
    }

    // A page of films, as the server sends it.
    static JsonReader likes(int from, int to) {
        // Holds the films from "from" up to, but not including, "to". The directors run backwards,
        // from "z" for film 0 to "t" for film 6, so sorting by director reverses the order by
        // number.
        QJsonArray page;
        for (int i = from; i < to; ++i)
            page.append(QJsonObject{{"id", QString::number(i)},
                                    {"title", FILMS[size_t(i) % std::size(FILMS)]},
                                    {"director", QString(QChar('z' - i))}});
        return JsonReader(QJsonObject{{"data", page}});
    }
    // Covers the page with another screen and uncovers it again. The ticks let each change take
    // effect before the next.
    void comeBack() {
        screens->stackScreen<Elsewhere>();
        tick();
        screens->showPreviousScreen();
        tick();
    }
    // What the rows say in a field, from the top of the stage down.
    QString column(const QByteArray &field) const {
        // The map sorts the texts by their upper edge, whatever the order of the nodes. Two texts
        // of the same name at the same height would leave one entry, so a field may occur once a
        // row.
        std::map<double, QString> byPlace;
        collect(*stage.root, field, byPlace);
        QStringList words;
        for (const auto &[place, text] : byPlace)
            words << text;
        return words.join(", ");
    }
    void collect(const Node &node, const QByteArray &field, std::map<double, QString> &byPlace) const {
        for (const NodePtr &child : node.children()) {
            // Skips a hidden node with all that is in it, so rows out of sight do not count.
            if (!child->isShown())
                continue;
            if (const auto *const text = dynamic_cast<Text *>(child.get()); text && text->name == field)
                byPlace[text->bounds(stage.root.get()).top()] = text->text();
            // Goes on below a match as well, since the rows lie at different depths.
            collect(*child, field, byPlace);
        }
    }

    OtherPages &game;
    IProfileScreens &pages;
    // The profile belongs to 42 and is seen by 7. Opponent 7 is the player, and is missing from
    // the lists expected below, although this lastConnection is the latest.
    const std::shared_ptr<ProfileDetails> profile = std::make_shared<ProfileDetails>(json(R"({
        "id": "42", "name": "Maya L.", "location": {"city": "Marrow Bay"}, "description": "Popcorn first.",
        "likes": ["0", "1", "2", "3", "4", "5", "6"],
        "opponents": [{"id": "1", "name": "alice", "city": "Nordhamn", "lastConnection": 100},
                      {"id": "2", "name": "Bob", "city": "Goldwater", "lastConnection": 100},
                      {"id": "3", "name": "Inês Carvalho", "city": "Porto Salgado", "lastConnection": 50},
                      {"id": "4", "name": "Oskar W.", "city": "Marrow Bay", "lastConnection": 900},
                      {"id": "5", "name": "ruth_on_reel", "city": "Saint Orla", "lastConnection": 70},
                      {"id": "6", "name": "Tomás R.", "city": "Alta Vista del Mar", "lastConnection": 60},
                      {"id": "7", "name": "Ann", "city": "Here", "lastConnection": 999}],
        "playlists": [{"playlistId": "a", "playlistName": "Rockets & Robots", "level": 300},
                      {"playlistId": "b", "playlistName": "First Kisses, Last Trains", "level": 2100},
                      {"playlistId": "c", "playlistName": "Midnight Diner Mysteries"},
                      {"playlistId": "d", "playlistName": "Rainy Sunday Classics", "level": 1100}],
        "sentPlaylists": {"a": 31, "b": 48, "d": 112}})"),
                                                                                     "7");
    // Opponent 5 is left out to have one row without an answer. The 150 is beyond the range, and
    // the other fractions show how the percentages are rounded.
    const std::map<QString, JsonReader> opponentsInfo{{"1", json(R"({"online": false, "musicCompatibility": 73.9})")},
                                                      {"2", json(R"({"online": false, "musicCompatibility": 73.2})")},
                                                      {"3", json(R"({"online": true, "musicCompatibility": 150})")},
                                                      {"4", json(R"({"online": false, "musicCompatibility": 99.5})")},
                                                      {"6", json(R"({"online": true, "musicCompatibility": 42})")}};
};

} // namespace

TEST(CurrentOpponents, areSortedByEachTab) {
    ProfilePages run;
    run.pages.showCurrentOpponentsScreen(run.profile);
    run.tick();
    // The latest connection comes first: 900, 100, 100, 70, 60, 50. Bob and alice tie at 100, and
    // Bob goes first.
    EXPECT_EQ(run.column("opponentName"), "Oskar W., Bob, alice, ruth_on_reel, Tomás R., Inês Carvalho");
    EXPECT_EQ(run.column("amount"), "") << "not known yet";

    run.pages.updateOpponentListScreen(run.opponentsInfo);
    run.tick();
    // Those online now precede the rest, even though they connected the longest ago. Within both
    // groups the latest connection still decides.
    EXPECT_EQ(run.column("opponentName"), "Tomás R., Inês Carvalho, Oskar W., Bob, alice, ruth_on_reel");
    // 150 is cut to 100, 99.5 is rounded to 100, 73.2 to 73 and 73.9 to 74. There are five amounts
    // for six rows, because ruth_on_reel has none.
    EXPECT_EQ(run.column("amount"), "42, 100, 100, 73, 74");
    run.tap("middleTab");
    run.tick();
    // By name, without regard to case: otherwise alice would come after the capitals.
    EXPECT_EQ(run.column("opponentName"), "alice, Bob, Inês Carvalho, Oskar W., ruth_on_reel, Tomás R.");
    run.tap("lastTab");
    run.tick();
    // From the best match down, with the unknown one last. Bob with 73.2 stands before alice with
    // 73.9, in the order of their tie above, so the fraction does not count.
    EXPECT_EQ(run.column("opponentName"), "Inês Carvalho, Oskar W., Bob, alice, Tomás R., ruth_on_reel");
    // A second tap on the chosen tab must leave it chosen, not switch it off.
    run.tap("lastTab");
    run.tick();
    EXPECT_EQ(dynamic_cast<ToggleButton *>(run.find("lastTab"))->currentLabel(), "selected");

    // A page made without a profile has no rows, and its tabs must still bear a tap.
    run.screens->replaceScreen<CurrentOpponentsScreen>();
    run.tap("lastTab");
    run.tick();
    EXPECT_EQ(run.column("opponentName"), "") << "without a profile";
}

TEST(CurrentOpponents, leadToTheirProfilesAndComeBackAsTheyWere) {
    ProfilePages run;
    // Thirty more rows, Z10 to Z39, make the list longer than the stage. Sorted by name they
    // follow the six others, so the rows reached by scrolling are these.
    for (int i = 10; i < 40; ++i)
        run.profile->opponents.push_back(
            std::make_shared<OpponentDetails>(json(QString(R"({"id": "%1", "name": "Z%1"})").arg(i))));
    run.pages.showCurrentOpponentsScreen(run.profile);
    run.pages.updateOpponentListScreen(run.opponentsInfo);
    run.tap("middleTab");
    run.tick();
    run.drag({320, 900}, {320, 300}, 10);
    // Gives the list time to come to rest; the rows read below must not move any more.
    run.tick(60);
    EXPECT_EQ(run.game.shown, QStringList()) << "the list was moved, nobody was chosen";
    const QString inSight = run.column("opponentName");
    EXPECT_FALSE(inSight.startsWith("alice"));

    // The number after the Z is also the id, so cutting off the first letter gives the profile
    // expected below: "Z12" leads to "12".
    const QString chosen = inSight.split(", ")[4]; // such as "Z12"
    run.tap(*run.text(chosen));
    EXPECT_EQ(run.game.shown, QStringList(chosen.mid(1)));
    run.comeBack();
    EXPECT_EQ(run.column("opponentName"), inSight);
    EXPECT_EQ(dynamic_cast<ToggleButton *>(run.find("middleTab"))->currentLabel(), "selected");
    run.tap("backButton");
    EXPECT_TRUE(run.screens->current<Elsewhere>());
}

TEST(OwnedPlaylists, areSortedByMasteryAtFirst) {
    ProfilePages run;
    run.pages.showOwnedPlaylistsScreen(run.profile);
    run.tick();
    const QString byMastery =
        "First Kisses, Last Trains, Rainy Sunday Classics, Rockets & Robots, Midnight Diner Mysteries";
    // The levels are 2100, 1100, 300 and none; the playlist without a level comes last.
    EXPECT_EQ(run.column("playlistName"), byMastery);
    run.tap("sentTab");
    run.tick();
    // The playlist that was not sent counts as 0 instead of being left out.
    EXPECT_EQ(run.column("sentNumber"), "112, 48, 31, 0");
    run.tap(*run.text("Rockets & Robots"));
    EXPECT_EQ(run.game.shown, QStringList());
    run.comeBack();
    // Unlike the list of opponents, this page does not keep the chosen tab: it returns sorted by
    // mastery.
    EXPECT_EQ(run.column("playlistName"), byMastery);
    run.tap("backButton");
    EXPECT_TRUE(run.screens->current<Elsewhere>());
}

TEST(LikedFilms, takeTheTitleOnceAllAreThere) {
    ProfilePages run;
    run.profile->updateWithSongData(ProfilePages::likes(0, 4));
    run.pages.showLikedSongScreen(run.profile);
    run.tick();
    EXPECT_TRUE(run.profile->isBeingUpdated) << "the next page is on its way";
    // 4 of the 7 films are there, which is 57.1 and shown as 57%. As long as some are missing, the
    // percentage stands where the title will be.
    EXPECT_EQ(run.column("amount"), "57%");
    EXPECT_EQ(run.column("headerText"), "");
    EXPECT_EQ(run.column("songTitle"), "A Comet for Clara, captain Marzipan, Goodnight, Lighthouse, " + FILMS[0]);

    run.profile->updateWithSongData(ProfilePages::likes(4, 7));
    run.pages.updateLikedSongScreen();
    run.tick();
    EXPECT_EQ(run.column("amount"), "100%");
    run.tap("sentTab");
    run.tick();
    // Film 6 has director "t", the first of the seven letters.
    EXPECT_TRUE(run.column("songTitle").startsWith(FILMS[6])) << "by their directors";
    // The full percentage stays for a while before the title replaces it: not yet after 1800, but
    // by 3000.
    run.wait(1800);
    EXPECT_EQ(run.column("headerText"), "");
    run.wait(1200);
    EXPECT_EQ(run.column("headerText"), "Liked films");
    EXPECT_EQ(run.column("amount"), "");

    run.comeBack();
    EXPECT_TRUE(run.column("songTitle").startsWith(FILMS[6]));
    run.tap("backButton");
    EXPECT_TRUE(run.screens->current<Elsewhere>());
}

TEST(LikedFilms, haveTheTitleAtOnceWhenThereAreNone) {
    ProfilePages run;
    // An empty profile likes nothing, so there is no percentage to show and no wait for the title.
    run.pages.showLikedSongScreen(std::make_shared<ProfileDetails>(JsonReader(), "7"));
    run.tick();
    EXPECT_EQ(run.column("headerText"), "Liked films");
}

TEST(ProfilePages, canBeRead) {
    for (const QString &locale : TranslationManager::SUPPORTED_LOCALE) {
        // One locale stands for the large stage, while the others run on the small one.
        const bool isOnTablet = locale == "ja";
        ProfilePages run(isOnTablet ? QSize(1536, 2048) : QSize(640, 960));
        TranslationManager::importTextForLocale(locale);
        const auto read = [&](const char *what) {
            run.tick(2);
            // Pictures are saved for three locales; the search for unreadable texts runs for all
            // of them.
            if (isOnTablet || locale == "en" || locale == "de")
                run.savePicture("ProfilePages-" + locale + '-' + what);
            EXPECT_EQ(unreadableTexts(*run.stage.root), "") << locale.toStdString() << ' ' << what;
        };
        run.pages.showCurrentOpponentsScreen(run.profile);
        run.pages.updateOpponentListScreen(run.opponentsInfo);
        read("opponents");
        run.tap("lastTab");
        read("opponents-taste");
        run.pages.showOwnedPlaylistsScreen(run.profile);
        read("playlists");
        run.profile->updateWithSongData(ProfilePages::likes(0, 5));
        run.pages.showLikedSongScreen(run.profile);
        read("films-loading");
        run.profile->updateWithSongData(ProfilePages::likes(5, 7));
        run.pages.updateLikedSongScreen();
        // Long enough for the title to take the place of the percentage, so that the title is what
        // gets read.
        run.wait(3000);
        read("films");
        if (isOnTablet)
            run.profile->setDescription(QString(QChar(u'映')).repeated(150), *run.tracker);
        run.pages.showEditProfileScreen(run.profile, run.user);
        read("editor");
    }
}

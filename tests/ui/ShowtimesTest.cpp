/*
 * Shows the cinemas that play a film and checks that a row leads to the right tickets, then looks
 * for unreadable texts on a tablet in several languages. Both tests use the same five invented
 * cinemas from inCinemas. Instead of leaving the game, the address of a purchase is kept by
 * InstalledApps, where the test reads it.
 */
#include "logic/records/Movie.h"
#include "logic/showtimes/FandangoMovie.h"
#include "logic/texts/TranslationManager.h"
#include "PlayerOnStage.h"
#include "support/InstalledApps.h"
#include "support/unreadableTexts.h"
#include "ui/screens/SelectLocaleScreen.h"

#include <gtest/gtest.h>

namespace {

// In cinemas, the most popular first.
FandangoMovie inCinemas() {
    FandangoMovie showtimes("7", "A Comet for Clara");
    // Counts down from 20 and serves as id and popularity alike. The values within braces are
    // evaluated from left to right, so the id is taken before the decrement: "Lantern Cinema" gets
    // 20 for both, "Corner Screen" 18.
    int popularity = 20;
    for (const auto &[name, address] :
         {std::pair("Lantern Cinema", "14 Harbour Street"),
          {"The Old Rialto House", "Mill Lane 3, second floor"},
          {"Corner Screen", "88 Station Road"},
          {"Palace on the Hill", "Upper Market 21"},
          {"The Very Last Picture House before the Sea", "1204 Old Coast Road, Marrow Bay"}})
        showtimes.addTheater(std::make_shared<const FandangoTheater>(
            FandangoTheater{QString::number(popularity), name, address, popularity--}));
    return showtimes;
}

} // namespace

TEST(ShowtimesTest, theTicketsOfEachCinemaCanBeBought) {
    PlayerOnStage game({640, 960}, {}, InstalledApps::addTo);
    InstalledApps &device = InstalledApps::instance();
    Settings::instance().set("FANDANGO_TICKETS_URL", "https://tickets.org");
    game.screens->showSelectLocaleScreen();
    const auto movie = json(
        R"({"id": "m1", "title": "A Comet for Clara and Her Dog", "actor": "Lena Bruhn", "director": "Theo Marchetti"})");
    game.screens->showFandangoInfo(std::make_shared<Movie>(movie), inCinemas());
    game.tick(2);
    game.savePicture("Showtimes");
    // The title has 29 characters; 24 of them stay, followed by three dots.
    EXPECT_EQ(game.said("titleTextfield"), "A Comet for Clara and He...");
    // Every row has a button of the same name, so the row is found by its cinema first.
    const Node *const row = game.text("Corner Screen")->parent();
    game.tap(*row->child("purchaseButton"));
    // tid is the id of the third cinema, 20 - 2, and mid the id given to FandangoMovie, not the
    // "m1" of the record.
    EXPECT_TRUE(device.opened.value(0).contains("&tid=18&mid=7&"));
    EXPECT_EQ(game.events(), QStringList({"Fandango Page View", "Fandango Theater Clicked"}));
    game.tap("backButton");
    EXPECT_TRUE(game.screens->current<SelectLocaleScreen>());
}

// As they look on a tablet, in three languages with long or unusual words.
TEST(ShowtimesTest, whatLeadsOutsideCanBeReadOnATablet) {
    PlayerOnStage game({1536, 2048});
    const auto movie = std::make_shared<Movie>(
        json(R"({"id": "m1", "title": "The Salt Clock of the Old Harbour Town", "actor": "Lena Bruhn"})"));
    for (const char *locale : {"en", "de", "ja"}) {
        // The language is set before the screens are built, so that their texts are made in it.
        TranslationManager::importTextForLocale(locale);
        game.screens->showSelectLocaleScreen();
        // The functions only hold references, so they have to be called while movie exists. The
        // empty second argument of showYouTubePopUp means that there is no trailer.
        const std::pair<const char *, std::function<void()>> places[]{
            {"Showtimes", [&] { game.screens->showFandangoInfo(movie, inCinemas()); }},
            {"NoTrailer", [&] { game.screens->showYouTubePopUp(movie, {}); }},
            {"ShareFilm", [&] { game.screens->showSocialFeaturePopUp("fb", true, movie); }},
            {"TellAFriend", [&] { game.screens->showSocialFeaturePopUp("tellAFriend", true, movie); }},
        };
        for (const auto &[name, show] : places) {
            show();
            game.wait(1000);
            game.savePicture(QString("%1-%2-2048").arg(name, locale));
            // An empty result means that no text was found unreadable; otherwise the result names
            // the trouble.
            EXPECT_EQ(unreadableTexts(*game.stage.root), "") << name << locale;
        }
    }
}

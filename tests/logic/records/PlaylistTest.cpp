/*
 * Checks two playlist records: a Genre, which a second answer updates in place, and a
 * FeaturedPlaylist, which takes the type nothing and logs the reason when its JSON lacks a member
 * that its type needs.
 */
#include "logic/records/FeaturedPlaylist.h"
#include "logic/records/Genre.h"
#include "platform/World.h"
#include "support/json.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>

TEST(GenreTest, aLaterAnswerChangesOnlyWhatItNames) {
    Genre genre(json(R"({"playlistId": 12, "playlistName": "Comedies", "price": "50", "level": 4, "createAt": 3,
                         "locale": ["en-US", "special-fr-FR"], "movies": [{"id": "m1"}, {"id": "m2"}]})"));
    genre.createFromObject(json(R"({"level": 9, "movies": [{"id": "m3"}], "createdAt": 8})"));
    // Members missing from the second answer keep their values, but its movies replace the old
    // list instead of joining it. The creation time is read from createAt, so createdAt 8 leaves
    // it at 3.
    EXPECT_EQ(genre.id, "12");
    EXPECT_EQ(genre.price, 50);
    EXPECT_EQ(genre.user_xp, 9);
    EXPECT_EQ(genre.createdAt, 3);
    EXPECT_EQ(genre.locales, QStringList({"en-US", "special-fr-FR"}));
    ASSERT_EQ(genre.movies.size(), 1u);
    EXPECT_EQ(genre.movies[0]->id, "m3");
}

TEST(FeaturedPlaylistTest, anOfferThatLacksSomethingIsNone) {
    const struct {
        const char *json, *type, *logged;
    } cases[]{
        {R"({"type": "nothing"})", "nothing", ""},
        {R"({"name": "A", "id": 1})", "nothing", "Missing type"},
        {R"({"type": "free", "id": 1})", "nothing", "Missing name"},
        {R"({"type": "free", "name": "A"})", "nothing", "Missing id"},
        {R"({"type": "free", "name": "A", "id": 1})", "free", ""},
        {R"({"type": "sponsored", "name": "A", "id": 1})", "nothing", "Missing sponsorImage"},
        {R"({"type": "sponsored", "name": "A", "id": 1, "sponsorImage": "i"})", "sponsored", ""},
        {R"({"type": "purchase", "name": "A", "id": 1})", "nothing", "Missing price"},
        {R"({"type": "purchase", "name": "A", "id": 1, "price": 0})", "purchase", ""},
    };
    World world(Clock::Mode::ByHand, {});
    for (const auto &each : cases) {
        // A fresh capture in each round keeps the lines of earlier cases out of the comparison.
        LogLines logged;
        EXPECT_EQ(FeaturedPlaylist(json(each.json)).type, each.type) << each.json;
        // The message is what follows the second " - " of a log line. A price of 0 counts as
        // present.
        EXPECT_EQ(LogLines::lines.join("").section(" - ", 2), each.logged) << each.json;
    }
}

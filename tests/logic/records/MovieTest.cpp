/*
 * Checks what a Movie makes of its JSON: loosely typed members are read with fallbacks, and
 * question texts and the addresses of pictures, trailers and stores are derived on request. The
 * fixture sets up the World before the log capture, so a test can also count logged lines.
 */
#include "logic/records/Movie.h"

#include "logic/Settings.h"
#include "platform/World.h"
#include "support/json.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>

namespace {

struct MovieTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    LogLines logged;

    static Movie with(const QString &member, const QString &text) { return Movie(QJsonObject{{member, text}}); }
};

} // namespace

TEST_F(MovieTest, questionsOfEachTypeHaveTheirText) {
    const Movie movie(json(R"({"title": "The Long Walk Home Again, Part 2", "actor": "Ann", "director": "Ben",
        "actors": ["Ann", "Cid", "Dee"], "directors": ["Ben", "Eve", "Flo"]})"));
    // The limit counts the characters kept, and the dots come on top: the title of 32 characters
    // keeps 27 and comes out 30 long.
    EXPECT_EQ(movie.getProposalFromType("Title", 27), "The Long Walk Home Again, P...");
    EXPECT_EQ(movie.getProposalFromType("Title"), movie.title);
    EXPECT_EQ(movie.getProposalFromType("Actor", 3), "Ann");
    EXPECT_EQ(movie.getProposalFromType("Director"), "Ben");
    EXPECT_TRUE(LogLines::lines.isEmpty());
    EXPECT_EQ(movie.getProposalFromType("Composer"), "");
    EXPECT_EQ(LogLines::lines.size(), 1);
    // Of three actors the first two are named, but all three directors are.
    EXPECT_EQ(movie.getActors(), "Ann, Cid");
    EXPECT_EQ(movie.getDirectors(), "Ben, Eve, Flo");
}

TEST_F(MovieTest, looseMembersAreRead) {
    const struct {
        const char *json, *copyright;
        int year;
    } cases[]{
        {R"({"copyright": "(c) Ann", "year": "1999"})", "(c) Ann", 1999},
        {R"({"copyright": {"us": "(c) Ben", "fr": "(c) Cid"}, "year": -1})", "(c) Ben", 0},
        {R"({"copyright": {"fr": "(c) Cid"}, "year": "soon"})", "", 0},
        {"{}", "", 0},
    };
    for (const auto &expected : cases) {
        const Movie movie(json(expected.json));
        EXPECT_EQ(movie.copyright, expected.copyright) << expected.json;
        EXPECT_EQ(movie.year, expected.year) << expected.json;
    }
}

TEST_F(MovieTest, picturesAndTrailersHaveTheirAddress) {
    EXPECT_EQ(with("picUrl", "http://h/a").getPictureUrl(), "http://h/a=s150");
    EXPECT_EQ(with("picUrl", "http://h/a").getPictureUrl(true), "http://h/a");
    EXPECT_EQ(with("picUrl", "http://h/a.jpg").getPictureUrl(), "http://h/a.jpg");
    EXPECT_EQ(with("picUrl", "").getPictureUrl(), "");
    // The id starts after the first v= and ends before a character such as & or ?, while _ and -
    // belong to it.
    EXPECT_EQ(with("youtubeTrailer", "http://y/watch?feature=a&v=Xy_1-&t=3").getYoutubeTrailerId(), "Xy_1-");
    EXPECT_EQ(with("youtubeTrailer", "http://y/watch?v=Xy?v=Z").getYoutubeTrailerId(), "Xy");
    EXPECT_EQ(with("youtubeTrailer", "http://y/watch?t=3").getYoutubeTrailerId(), "");
    EXPECT_EQ(with("youtubeTrailer", "http://y/Xy").getYoutubeTrailerId(), "");
}

TEST_F(MovieTest, storesAreAskedForTheWholeTitle) {
    Settings::instance().set("AMAZON_SEARCH_URL", "http://a/");
    Settings::instance().set("GOOGLE_PLAY_SEARCH_URL", "http://g/");
    Settings::instance().set("LINK_REDIRECT_BASE_URL", "");
    const Movie movie(
        QJsonObject{{"title", "Rock & Roll #1 + é"}, {"director", "A & B"}, {"itunesUrl", "http://s/a~b?id=1"}});
    // A space becomes + and a real + becomes %2B, so the two stay apart; é is encoded as its UTF-8
    // bytes C3 A9.
    EXPECT_TRUE(
        movie.getAmazonMovieUrl().endsWith("&field-title=Rock+%26+Roll+%231+%2B+%C3%A9&field-director=A+%26+B"));
    EXPECT_EQ(movie.getGooglePlayUrl(), "http://g/?docType=6&c=movies&q=Rock+%26+Roll+%231+%2B+%C3%A9");
    EXPECT_EQ(movie.getItunesUrl(), movie.itunesUrl);
    Settings::instance().set("LINK_REDIRECT_BASE_URL", "http://r/?to=");
    // The link is encoded whole, so its own ? and = cannot mix with the query of the redirect
    // address. The comparison is exact, down to the small letters in %2f.
    EXPECT_EQ(movie.getItunesUrl(), "http://r/?to=http%3A%2f%2fs%2fa%7Eb%3Fid%3D1");
    EXPECT_TRUE(with("title", "A").getItunesUrl().isEmpty());
}

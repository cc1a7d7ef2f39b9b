/*
 * Checks how weekly records parsed from JSON are added up into playlist totals for the user and
 * for the opponent, and how the lower and higher score are read from one record.
 */
#include "logic/records/PvPWeeklyStats.h"
#include "support/json.h"

#include <gtest/gtest.h>

TEST(PvPWeeklyStatsTest, playlistsAreCountedOverTheWeeks) {
    const auto text = [](const std::vector<ChosenPlaylist> &playlists) {
        QStringList all;
        for (const auto &[name, count] : playlists)
            all << QString("%1 %2").arg(name).arg(count);
        return all.join(", ");
    };
    const auto week = [](const char *record) { return std::make_shared<PvPWeeklyStats>(json(record)); };
    // Counts may be numbers or strings: "2" in the first week and 3 in the second make 5 for
    // playlist 3, which keeps the name from the first week.
    const std::vector weeks{
        week(R"({"userScore": 2, "opponentScore": 5, "playlistsPlayed": {
            "3": {"name": "Comedies", "user": "2", "opponent": 0}, "12": {"name": "Classics", "user": 4, "opponent": 1}}})"),
        week(R"({"playlistsPlayed": {"3": {"name": "New comedies", "user": 3, "opponent": 2}}})"),
        week("{}"),
    };
    using Stats = PvPWeeklyStats;
    EXPECT_EQ(text(Stats::getUserPlaylists(weeks)), "Comedies 5, Classics 4");
    EXPECT_EQ(text(Stats::getOpponentPlaylists(weeks)), "Comedies 2, Classics 1");
    // With one week only, Classics leads because higher counts come first. Comedies is left out
    // for the opponent below, since its count there is 0.
    EXPECT_EQ(text(Stats::getUserPlaylists({&weeks[0], 1})), "Classics 4, Comedies 2");
    EXPECT_EQ(text(Stats::getOpponentPlaylists({&weeks[0], 1})), "Classics 1");
    EXPECT_EQ(text(Stats::getUserPlaylists({})), "");
    EXPECT_EQ(weeks[0]->getMinScore(), 2);
    EXPECT_EQ(weeks[0]->getMaxScore(), 5);
}

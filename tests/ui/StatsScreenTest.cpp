/*
 * Checks the statistics of two players: the lists of the playlists they sent, the graph of their
 * weekly wins and the tooltips over its points. week builds the record of one week as the server
 * would send it, show hands a list of them to the screen, and rows and tooltips turn what is on
 * the stage into text that can be compared. The last test leaves the stage out and asks
 * graphPlaces directly for labels and heights.
 */
#include "ui/chat/stats/StatsScreen.h"

#include "logic/records/PvPStatus.h"
#include "logic/records/PvPWeeklyStats.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/ClockUIManager.h"
#include "platform/clips/Clip.h"
#include "PlayerOnStage.h"
#include "support/unreadableTexts.h"
#include "ui/chat/stats/graphPlaces.h"
#include "ui/chat/stats/GraphPoint.h"
#include "ui/chat/stats/StatsTooltip.h"
#include "ui/MobileUIUtils.h"

#include <gtest/gtest.h>
#include <QDateTime>
#include <QTimeZone>

namespace {

struct Sent {
    QString playlist;
    int byUser, byOpponent;
};

std::shared_ptr<PvPWeeklyStats> week(int userScore, int opponentScore, const std::vector<Sent> &sent = {}) {
    QJsonObject playlists;
    // One number is sent as a text and the other as a number, so the reader has to accept both.
    for (const auto &[name, byUser, byOpponent] : sent)
        playlists[name] = QJsonObject{{"name", name}, {"user", QString::number(byUser)}, {"opponent", byOpponent}};
    return std::make_shared<PvPWeeklyStats>(JsonReader(
        QJsonObject{{"userScore", userScore}, {"opponentScore", opponentScore}, {"playlistsPlayed", playlists}}));
}

// The statistics of a player and Maya, two days before Christmas.
struct StatsOnStage : testing::Test, PlayerOnStage {
    StatsOnStage()
        : PlayerOnStage({640, 980}) {
        // A Wednesday, so the current week ends on Sunday, December 27.
        world.clock.setWallTime(QDateTime({2026, 12, 23}, {20, 0}).toMSecsSinceEpoch());
        challenge->opponentId = "42";
        challenge->opponentName = "Maya L.";
        challenge->userGlobalScore = 38;
        challenge->opponentGlobalScore = 31;
        stage.root->add(MobileUIUtils::createDefaultBackground("#EAEAEA"));
    }
    // The weeks run from the oldest to the current one. The screen is built by the first call
    // only; later calls update it, so what the player has chosen on it, such as "This week",
    // remains.
    void show(std::vector<std::shared_ptr<PvPWeeklyStats>> weeks) {
        if (!screen) {
            screen = std::make_shared<StatsScreen>(challenge, user);
            stage.root->add(screen);
        }
        screen->update(std::make_shared<std::vector<std::shared_ptr<PvPWeeklyStats>>>(std::move(weeks)));
        tick();
    }
    void showSevenWeeks() {
        show({
            week(2, 1, {{"Castles in the Fog", 0, 1}}),
            week(1, 2, {{"Rainy Sunday Classics", 2, 0}}),
            week(3, 2, {{"Rainy Sunday Classics", 3, 0}, {"Rockets & Robots", 1, 2}}),
            week(4, 1, {{"Midnight Diner Mysteries", 4, 0}}),
            week(2, 4, {{"First Kisses, Last Trains", 1, 3}}),
            week(4, 3, {{"The Quiet Lighthouse", 1, 0}}),
            week(4, 2,
                 {{"Rainy Sunday Classics", 1, 0}, {"First Kisses, Last Trains", 0, 2}, {"Rockets & Robots", 1, 1}}),
        });
    }
    // Collects the nodes of one type at any depth, each before those inside it. The pointers own
    // nothing, so they must be fetched again after the screen has been updated.
    template <class T> static std::vector<T *> all(const Node &node) {
        std::vector<T *> found;
        for (const NodePtr &child : node.children()) {
            if (auto *const one = dynamic_cast<T *>(child.get()))
                found.push_back(one);
            std::ranges::copy(all<T>(*child), std::back_inserter(found));
        }
        return found;
    }
    // The rows of one side with the lengths of their bars, blank ones too.
    QString rows(const QByteArray &drawing) const {
        QStringList rows;
        // The drawing tells the two sides apart. Frame 1 is an empty bar, so frame 84 means 83%. A
        // blank row has neither name nor number and comes out as two spaces and 0%.
        for (const Clip *row : all<Clip>(*screen))
            if (row->drawing() == drawing && row->isShown())
                rows << QString("%1 %2 %3%")
                            .arg(row->child<Text>("playlistName")->text(), row->child<Text>("amountSent")->text())
                            .arg(row->currentFrame() - 1);
        return rows.join(", ");
    }
    // What the numbers over the points say, from the bottom up.
    QStringList tooltips() const {
        QStringList texts;
        // Searches the whole stage and not just the screen, so a tooltip left behind by a removed
        // screen would be found too.
        for (StatsTooltip *tooltip : all<StatsTooltip>(*stage.root))
            texts << textsIn(tooltip->shared_from_this()).join(" under ");
        return texts;
    }

    const std::shared_ptr<PvPStatus> challenge = std::make_shared<PvPStatus>();
    std::shared_ptr<StatsScreen> screen;
};

} // namespace

TEST_F(StatsOnStage, playlistsAreCountedForTheWeekAndForAllTime) {
    showSevenWeeks();
    // Bars are measured against the largest count of either side, here the player's 6 for "Rainy
    // Sunday Classics": 5 of 6 give 83%, 3 give 50% and 1 gives 16%, rounded down.
    EXPECT_EQ(rows("MostSentFriend"),
              "First Kisses, Last Trains 5 83%, Rockets & Robots 3 50%, Castles in the Fog 1 16%,   0%");
    // The player sent five playlists, but a side has four rows, so "The Quiet Lighthouse" with its
    // single game is left out.
    EXPECT_EQ(rows("MostSentMe"),
              "Rainy Sunday Classics 6 100%, Midnight Diner Myster... 4 66%, Rockets & Robots 2 33%, "
              "First Kisses, Last Trains 1 16%");
    savePicture("stats-all-time");
    tap(*text("This week"));
    tick();
    // The largest count of this week is 2, so a single game fills half a bar.
    EXPECT_EQ(rows("MostSentFriend"), "First Kisses, Last Trains 2 100%, Rockets & Robots 1 50%,   0%,   0%");
    EXPECT_EQ(rows("MostSentMe"), "Rainy Sunday Classics 1 50%, Rockets & Robots 1 50%,   0%,   0%");
    savePicture("stats-this-week");

    // From 1000 on the number reads +999, but the bar still uses the real count: 999 of 1000 give
    // 99%.
    show({week(0, 0, {{"Comedies", 1000, 999}})});
    EXPECT_EQ(rows("MostSentFriend"), "Comedies 999 99%,   0%,   0%,   0%") << "the week is still on show";
    EXPECT_EQ(rows("MostSentMe"), "Comedies +999 100%,   0%,   0%,   0%");
    savePicture("stats-one-week");
    show({});
    EXPECT_EQ(rows("MostSentMe"), "");
    EXPECT_TRUE(textsIn(screen).contains("No playlist sent yet"));
    savePicture("stats-empty");
}

TEST_F(StatsOnStage, aTapOnAPointTellsItsGames) {
    showSevenWeeks();
    // Only the dates contain a slash. Seven weeks were given, but the graph shows the last five,
    // each labelled with the Sunday on which it ends.
    EXPECT_EQ(textsIn(screen).filter("/"), QStringList({"11/29", "12/06", "12/13", "12/20", "12/27"}));
    // On the Sunday evening on which another tournament has begun.
    world.clock.setWallTime(QDateTime({2026, 12, 27}, {21, 0}, QTimeZone::utc()).toMSecsSinceEpoch());
    // A tournament may end on Sunday evening or at midnight, which is already Monday. Both have to
    // be labelled with Sunday, January 3.
    for (const QDateTime &end :
         {QDateTime({2027, 1, 3}, {20, 0}, QTimeZone::utc()), QDateTime({2027, 1, 4}, {0, 0}, QTimeZone::utc())}) {
        ClockUIManager::instance().initClock(end.toSecsSinceEpoch());
        showSevenWeeks();
        EXPECT_EQ(textsIn(screen).filter("/").last(), "01/03") << end.toString().toStdString();
    }
    auto points = all<GraphPoint>(*screen);
    // Five weeks with a point for each player.
    ASSERT_EQ(points.size(), 10);
    // The points run from the oldest week shown, the opponent's before the player's. Numbers 2 and
    // 3 thus belong to the week of 4 to 1.
    tap(*points[2]);
    EXPECT_EQ(tooltips(), QStringList("1"));
    tap(*points[3]);
    EXPECT_EQ(tooltips(), QStringList("4"));
    savePicture("stats-tooltip");

    show({week(6, 5), week(1, 0)});
    EXPECT_EQ(tooltips(), QStringList()) << "its point is gone";
    // The update has replaced the points, so the old pointers must not be used any more.
    points = all<GraphPoint>(*screen);
    tap(*points[1]);
    // 6 and 5 lie so close together that one tap shows both, with the number of the tapped point
    // at the bottom.
    EXPECT_EQ(tooltips(), QStringList("6 under 5"));
    savePicture("stats-tooltip-of-both");
    tap(*points[0]);
    EXPECT_EQ(tooltips(), QStringList("5 under 6"));
    screen->removeFromParent();
    EXPECT_EQ(tooltips(), QStringList());
}

TEST_F(StatsOnStage, everyLanguageHasRoom) {
    challenge->opponentName = "Bartholomew Featherstonehaugh";
    for (const QString &language : TranslationManager::SUPPORTED_LOCALE) {
        TranslationManager::importTextForLocale(language);
        for (const bool hasWeeks : {true, false}) {
            if (screen)
                screen->removeFromParent();
            // With no screen left, show builds a new one, whose texts are made in the language
            // just imported.
            screen.reset();
            hasWeeks ? showSevenWeeks() : show({});
            EXPECT_EQ(unreadableTexts(*screen), "") << qPrintable(language);
            savePicture("stats-" + language + (hasWeeks ? "" : "-empty"));
        }
    }
}

TEST(GraphPlacesTest, theScaleHasRoomForAllWeeks) {
    // The top label is the next multiple of five above the highest score: 4 gives 5, but 5 already
    // gives 10. Heights are the player's and then the opponent's, and smaller ones lie higher up.
    // None goes below 161, so with labels up to 20 a single win lies as low as none. Points 19
    // apart still count as close, points 20 apart don't. The last case has six weeks but five
    // heights, as the oldest is not drawn.
    const struct {
        std::vector<std::pair<int, int>> games; // won by the player and by the opponent
        QString labels, heights;                // a "~" stands between points that lie close together
    } cases[]{
        {{}, "5 4 3 2 1", ""},
        {{{0, 0}}, "5 4 3 2 1", "161~161"},
        {{{4, 3}, {1, 0}}, "5 4 3 2 1", "35 69, 138 161"},
        {{{5, 0}}, "10 8 6 4 2", "86 161"},
        {{{10, 0}, {5, 4}}, "15 12 9 6 3", "58 161, 115~127"},
        {{{1, 19}, {0, 2}}, "20 16 12 8 4", "161 9, 161~155"}, // one game is not less than none
        {{{24, 0}, {14, 17}}, "25 20 15 10 5", "7 161, 76 56"},
        {{{44, 0}, {10, 15}}, "45 36 27 18 9", "4 161, 134~115"},
        {{{7, 9}, {6, 5}}, "10 9 8 7 6", "104 35, 138 161"}, // nobody has won less than five
        {{{9, 0}, {1, 1}, {2, 1}, {3, 1}, {4, 1}, {5, 1}}, "10 8 6 4 2", "155~155, 138~155, 121 155, 104 155, 86 155"},
    };
    for (const auto &[games, labels, heights] : cases) {
        std::vector<std::shared_ptr<PvPWeeklyStats>> weeks;
        for (const auto &[user, opponent] : games)
            weeks.push_back(week(user, opponent));
        const GraphPlaces places = graphPlaces(weeks);
        QStringList shownLabels, shownHeights;
        for (const int label : places.labels)
            shownLabels << QString::number(label);
        // The places name the opponent first, while the table and the text built here begin with
        // the player.
        for (const auto &[weeksAgo, opponent, user, areClose] : places.weeks)
            shownHeights << QString("%1%2%3").arg(user.y()).arg(areClose ? '~' : ' ').arg(opponent.y());
        EXPECT_EQ(shownLabels.join(' '), labels);
        EXPECT_EQ(shownHeights.join(", "), heights) << qPrintable(labels);
    }
}

/*
 * Checks on which turns the manager brings up a page, given the periods, offsets and priorities
 * from the server. Each call of getInterstitialToDisplay() is one turn, and play() writes a run of
 * turns as one string. The state file lies in a temporary folder that outlives the manager, so
 * restart() can build a new one that finds what the old one stored.
 */
#include "logic/interstitials/InterstitialManager.h"
#include "platform/World.h"
#include "support/json.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

struct InterstitialManagerTest : testing::Test {
    // Which page comes after each of so many turns; "-" for none.
    QString play(int turns) {
        QString shown;
        for (int i = 0; i < turns; ++i) {
            const auto page = manager->getInterstitialToDisplay();
            shown += page ? page->id : "-";
        }
        return shown;
    }
    void schedule(const QString &entries, bool isVip = false) {
        manager->updateInterstitialsFromBackend(json(R"({"all": [)" + entries + "]}").objects("all"), isVip);
    }
    void restart() { manager.emplace(definitions); }

    static bool always(const JsonReader &, const QString &) { return true; }

    bool isAllowed = true;
    const std::vector<Interstitial> definitions{
        {"a", always}, {"b", [this](auto &, auto &) { return isAllowed; }}, {"tip", always}};
    LogLines log;
    QTemporaryDir folder;
    World world{Clock::Mode::ByHand, folder.path()};
    // Declared last, because it is built from the definitions and needs the world to exist.
    std::optional<InterstitialManager> manager{definitions};
};

} // namespace

TEST_F(InterstitialManagerTest, pagesComeAfterTheirPeriods) {
    EXPECT_EQ(play(3), "---") << "turns before the first answer of the server do not count";
    // Without an offset the first page comes two turns later than the period, on turn 8, and the
    // next six turns after it, on turn 14. An id without a definition is passed over, and the
    // period of -1 keeps "b" away from a player who is no VIP.
    schedule(R"({"id": "a", "period": 6}, {"id": "unknown", "period": 1}, {"id": "b", "periodVip": 1, "period": -1})");
    EXPECT_EQ(play(14), "-------a-----a");
}

TEST_F(InterstitialManagerTest, theServerMaySayWhenAPageFirstComes) {
    // The first page comes on turn offset + period: 0 + 3 = 3, or 3 + 2 = 5 with the VIP values.
    // An offset of -1 makes it due on turn 1. The last period is the largest int, where a sum must
    // not wrap round and make the page due.
    const struct {
        const char *entry, *shown;
        bool isVip = false;
    } cases[]{
        {R"({"id": "a", "period": 3, "offset": -1})", "a--a--a"},
        {R"({"id": "a", "period": 3, "offset": 0})", "--a--a-"},
        {R"({"id": "a", "period": 3, "offset": 0, "periodVip": 2, "offsetVip": 3})", "----a-a", true},
        {R"({"id": "a", "period": 3})", "aaaaaaa", true}, // without a period for VIPs: at every turn
        {R"({"id": "a", "period": 2147483647})", "-------"},
    };
    for (const auto &[entry, shown, isVip] : cases) {
        // The stored state has to go before the restart, or the counts of the previous case would
        // carry over. Only the first case may find no file to remove.
        ASSERT_TRUE(QFile::remove(folder.filePath(InterstitialManager::FILE_URI)) || entry == cases[0].entry);
        restart();
        schedule(entry, isVip);
        EXPECT_EQ(play(7), shown) << entry;
    }
}

TEST_F(InterstitialManagerTest, theMostImportantPageThatMakesSenseComes) {
    schedule(
        R"({"id": "a", "period": 2, "offset": -1, "priority": 1}, {"id": "b", "period": 2, "offset": -1, "priority": 2})");
    EXPECT_EQ(play(2), "ba");
    isAllowed = false;
    // "a" had to wait until turn 2, and its period runs from there. So on turn 3 only "b" is due,
    // which is not allowed, and "a" returns on turn 4.
    EXPECT_EQ(play(2), "-a");
}

TEST_F(InterstitialManagerTest, whatWasShownIsRememberedOverARestartAndAVip) {
    schedule(R"({"id": "a", "period": 4, "periodVip": 2, "offset": -1})");
    EXPECT_EQ(play(2), "a-");
    manager->onDisplayed("a");
    restart();
    // The new manager can know this time only from the file.
    EXPECT_GT(manager->getHistory().object("a").real("lastTimestamp"), 1e9);
    schedule(R"({"id": "a", "period": 4, "periodVip": 2, "offset": -1})", true);
    EXPECT_EQ(play(3), "a-a");
}

TEST_F(InterstitialManagerTest, tellsAheadWhatMayCome) {
    schedule(R"({"id": "tip", "period": 2, "offset": 0, "params": {"androidZoneId": "zone"}})");
    EXPECT_FALSE(manager->isTipPossibleForNextIntersitital());
    // With offset 0 and period 2 the tip is due on turn 2, so it becomes possible once one turn
    // has passed.
    play(1);
    ASSERT_TRUE(manager->isTipPossibleForNextIntersitital());
    EXPECT_EQ(manager->isTipPossibleForNextIntersitital()->getZoneId(), "zone");
    EXPECT_TRUE(manager->isPossibleForNextInterstitial("tip"));
    EXPECT_FALSE(manager->isPossibleForNextInterstitial("a"));
}

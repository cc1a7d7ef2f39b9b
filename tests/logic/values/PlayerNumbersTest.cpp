/*
 * Checks the shared numbers, such as coins and power-ups, which are written to their displays at
 * once and on each change until the display's Context closes.
 */
#include "logic/values/PlayerNumbers.h"

#include <gtest/gtest.h>

namespace {

struct PlayerNumbers : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    QString field;

    // Holds the string by reference, so it must still exist whenever the number changes.
    static auto writeTo(QString &display) {
        return [&display](int coins) { display = CashAmountUIManager::text(coins); };
    }
};

} // namespace

TEST_F(PlayerNumbers, showOnAllDisplaysAsLongAsTheseAreOpen) {
    Context screen, popup;
    QString other;
    CashAmountUIManager::show(screen, writeTo(field));
    EXPECT_EQ(field, "0");
    CashAmountUIManager::set(1234567);
    EXPECT_EQ(field, "1,234,567");

    CashAmountUIManager::show(popup, writeTo(other));
    EXPECT_EQ(other, "1,234,567");
    popup.close();
    CashAmountUIManager::set(-1234);
    EXPECT_EQ(field, "-1,234");
    EXPECT_EQ(other, "1,234,567") << "its display is gone";
    EXPECT_EQ(GenreCountUIManager::get(), 0) << "each number is one of its own";
}

TEST_F(PlayerNumbers, leaveDisplaysAloneWhenNothingChanges) {
    Context screen;
    int calls = 0;
    PowerUpUIManager::set(3);
    // Adds up the values it is given: the first showing makes 3, and a needless second call would
    // make 6.
    PowerUpUIManager::show(screen, [&](int count) { calls += count; });
    PowerUpUIManager::set(3);
    EXPECT_EQ(calls, 3);
}

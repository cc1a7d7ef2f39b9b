#include "logic/values/PlayerNumbers.h"

#include <gtest/gtest.h>

namespace {

struct PlayerNumbers : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    std::shared_ptr<Text> field = std::make_shared<Text>();
};

} // namespace

TEST_F(PlayerNumbers, showOnAllDisplaysAsLongAsTheseAreOpen) {
    Context screen, popup;
    const auto other = std::make_shared<Text>();
    CashAmountUIManager::show(screen, field.get());
    EXPECT_EQ(field->text(), "0");
    CashAmountUIManager::set(1234567);
    EXPECT_EQ(field->text(), "1,234,567");

    CashAmountUIManager::show(popup, other.get());
    EXPECT_EQ(other->text(), "1,234,567");
    popup.close();
    CashAmountUIManager::set(-1234);
    EXPECT_EQ(field->text(), "-1,234");
    EXPECT_EQ(other->text(), "1,234,567") << "its display is gone";
    EXPECT_EQ(GenreCountUIManager::get(), 0) << "each number is one of its own";
}

TEST_F(PlayerNumbers, leaveDisplaysAloneWhenNothingChanges) {
    Context screen;
    int calls = 0;
    PowerUpUIManager::set(3);
    PowerUpUIManager::show(screen, [&](int count) { calls += count; });
    PowerUpUIManager::set(3);
    EXPECT_EQ(calls, 3);
}

TEST_F(PlayerNumbers, survivesAFieldThatIsGoneBeforeItsScreen) {
    Context screen;
    BestWeeklyScoreUIManager::show(screen, field.get());
    field.reset();
    BestWeeklyScoreUIManager::set(7);
    EXPECT_EQ(BestWeeklyScoreUIManager::get(), 7);
}

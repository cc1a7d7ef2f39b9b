/*
 * Checks that SingleSignOnManager keeps the first credentials against later ones until they are
 * removed. A map takes the place of the platform's shared store and answers at once, so results
 * can be read without running the clock.
 */
#include "lumosdk/bridges/SingleSignOnManager.h"

#include "platform/bridges/SingleSignOn.h"

#include <gtest/gtest.h>
#include <map>

namespace {

struct SharedStore final : SingleSignOn {
    bool isSupported() const override { return true; }
    void set(const QString &key, const QString &text) override { texts[key] = text; }
    // For an unknown key the map makes an empty text, which is the answer for nobody logged in.
    void get(const QString &key, std::function<void(const QString &)> answer) override { answer(texts[key]); }
    void remove(const QString &key) override { texts.erase(key); }
    std::map<QString, QString> texts;
};

} // namespace

TEST(SingleSignOnManagerTest, theFirstLogInIsSharedUntilTheLogOut) {
    World world(Clock::Mode::ByHand, {});
    world.add<SingleSignOn, SharedStore>();
    SingleSignOnManager manager;
    manager.open("maker");
    const auto shared = [&] {
        // Tells a missing answer apart from an empty one.
        QString found = "no answer";
        manager.getLoginCredentials().onSuccess([&](const QString &text) { found = text; });
        return found;
    };
    EXPECT_EQ(shared(), "");
    manager.setLoginCredentials("ann");
    manager.setLoginCredentials("bob");
    EXPECT_EQ(shared(), "ann");
    manager.removeLoginCredentials();
    EXPECT_EQ(shared(), "");
    manager.setLoginCredentials("bob");
    EXPECT_EQ(shared(), "bob");
}

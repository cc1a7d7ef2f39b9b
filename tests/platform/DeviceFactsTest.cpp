/*
 * Checks that the language and locale names follow whichever locale is set, in the form with a
 * hyphen.
 */
#include "platform/device/DeviceFacts.h"

#include "platform/World.h"

#include <gtest/gtest.h>

TEST(DeviceFacts, nameTheLanguageAsTheServersDo) {
    World world(Clock::Mode::ByHand, {});
    DeviceFacts &facts = DeviceFacts::instance();
    EXPECT_GE(facts.language().size(), 2);
    EXPECT_GT(facts.screenSize.width(), 0);
    // A bare en is given its likeliest country, hence en-US. Cutting codes to two letters would
    // turn kok into ko.
    const struct {
        const char *system, *language, *localeName;
    } cases[] = {{"fr_FR.UTF-8", "fr", "fr-FR"},
                 {"zh_TW", "zh", "zh-TW"},
                 {"nb_NO", "nb", "nb-NO"},
                 {"en", "en", "en-US"},
                 {"kok_IN", "kok", "kok-IN"}}; // no Korean
    for (const auto &expected : cases) {
        facts.locale = QLocale(expected.system);
        EXPECT_EQ(facts.language(), expected.language);
        EXPECT_EQ(facts.localeName(), expected.localeName);
    }
}

/*
 * Runs the two checks of LumoUtils over tables of good and bad texts, where one wrong character
 * anywhere must make the whole text invalid.
 */
#include "lumosdk/server/LumoUtils.h"

#include <gtest/gtest.h>

TEST(LumoUtilsTest, addressesAndNumbersAreCheckedAsWholes) {
    const std::pair<const char *, bool> addresses[] = {
        {"a.b+c@mail.example.org", true}, {"ann@example.photography", true},
        {"@example.org", false},          {"ann@-example.org", false},
        {"ann@example.o", false},         {"ann@example.org ", false},
        {"ann@example", false},           {"", false},
    };
    for (const auto &[text, valid] : addresses)
        EXPECT_EQ(LumoUtils::isValidEmailAddress(text), valid) << text;
    // Three digits are enough and two are not. The line break at the end catches a pattern closed
    // by $, which would also match before it.
    const std::pair<const char *, bool> numbers[] = {
        {"+44 (0)20-7946", true}, {"123", true}, {"12", false}, {"+", false}, {"12a4", false}, {"1234\n", false},
    };
    for (const auto &[text, valid] : numbers)
        EXPECT_EQ(LumoUtils::isValidPhoneNumber(text), valid) << text;
}

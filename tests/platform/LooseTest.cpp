/*
 * Feeds JSON values of the wrong kind to the loose conversions and compares the results with a
 * table. Each row is parsed once and then read as text, 32-bit number, flag and real number.
 */
#include "platform/data/Loose.h"

#include "platform/data/Json.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(LooseTest, valuesOfAnotherKindKeepTheirMeaning) {
    struct Case {
        const char *json, *text;
        int int32;
        double real;
        bool flag;
    };
    const double none = std::nan("");
    // Fractions are cut toward zero, so -2.9 becomes -2, and large numbers keep only their low 32
    // bits: 4294967297 is 2^32 + 1 and becomes 1.
    const Case cases[] = {
        {R"("12.7")", "12.7", 12, 12.7, true},
        {R"("false")", "false", 0, none, true},
        {R"("")", "", 0, 0, false},
        {"true", "true", 1, 1, true},
        {"false", "false", 0, 0, false},
        {"null", "", 0, 0, false},
        {"0", "0", 0, 0, false},
        {"-2.9", "-2.9", -2, -2.9, true},
        {"1400000000.123", "1400000000.123", 1400000000, 1400000000.123, true},
        {"4294967297", "4294967297", 1, 4294967297, true},
        {"100000000000000000", "100000000000000000", 1569325056, 1e17, true},
        {"10150000000000001", "10150000000000001", 142106624, 10150000000000001., true},
        {"{}", "", 0, 0, true},
    };
    for (const Case &expected : cases) {
        SCOPED_TRACE(expected.json);
        const QJsonValue value = *parseJson(expected.json);
        EXPECT_EQ(loose::text(value), expected.text);
        EXPECT_EQ(loose::int32(value), expected.int32);
        EXPECT_EQ(loose::flag(value), expected.flag);
        // NaN equals nothing, itself included, so the next line compares the NaN cases.
        EXPECT_TRUE(loose::real(value) == expected.real || std::isnan(expected.real));
        EXPECT_EQ(std::isnan(loose::real(value)), std::isnan(expected.real));
    }
    EXPECT_TRUE(loose::text(QJsonValue()).isNull());
    EXPECT_EQ(loose::int64(1700000000123.), 1700000000123);
    EXPECT_EQ(loose::int32(none), 0);
    // A double this large is a multiple of 2^32, so no low bits are left.
    EXPECT_EQ(loose::int32(-1e300), 0);
    EXPECT_EQ(loose::leadingInt32(" -12.9 points"), -12);
    EXPECT_EQ(loose::leadingInt32("points 12"), 0);
}

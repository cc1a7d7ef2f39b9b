/*
 * Checks that the AMF3 reader and writer agree with known bytes and with each other, and that
 * damaged input is refused or at least read to an end. Small values are compared in both
 * directions, references are only read, and a larger JSON object is taken apart byte by byte.
 */
#include "platform/files/Amf3.h"

#include <gtest/gtest.h>
#include <QDateTime>
#include <QJsonArray>
#include <QJsonObject>

namespace {

// Turns a refusal into the text "damaged", so that it can stand in a table as an expected value.
QVariant readHex(const char *hex) {
    return amf3::read(QByteArray::fromHex(hex)).value_or("damaged");
}

const QJsonObject PLAYER{{"id", "a1"},
                         {"email", "zoë@łódź.pl"},
                         {"age", -42},
                         {"created", 1700000000.25},
                         {"fuid", QJsonValue()},
                         {"flags", QJsonObject{{"vip", true}, {"none", QJsonObject()}}},
                         {"answers", QJsonArray{1, 70000, "two", QJsonArray(), false}}};

} // namespace

TEST(Amf3, writesAndReadsKnownBytes) {
    // Integers have 29 bits, seven to a byte with the high bit for "more follows": 128 becomes 81
    // 00. Above 268435455 a double is written instead. Lengths are doubled plus one: the five
    // bytes of "é€" give 0b.
    const struct {
        QVariant value;
        const char *hex;
    } cases[] = {
        {QVariant(), "01"},
        {false, "02"},
        {true, "03"},
        {0, "0400"},
        {127, "047f"},
        {128, "048100"},
        {16384, "04818000"},
        {2097152, "0480c08000"},
        {268435455, "04bfffffff"},
        {-1, "04ffffffff"},
        {-268435456, "04c0808000"},
        {268435456., "0541b0000000000000"},
        {0.5, "053fe0000000000000"},
        {"", "0601"},
        {"6", "060336"},
        {"é€", "060bc3a9e282ac"},
        {QDateTime::fromMSecsSinceEpoch(1700000000000), "08014278bcfe56800000"},
        {QByteArray("\0\xff", 2), "0c0500ff"},
        {QVariantList{1, "a"}, "090501040106"
                               "0361"},
        {QVariantMap{{"a", 1}, {"b", QVariantMap()}}, "0a0b01036104010362"
                                                      "0a0b0101"
                                                      "01"},
    };
    for (const auto &expected : cases) {
        EXPECT_EQ(amf3::write(expected.value).toHex(), expected.hex);
        EXPECT_EQ(readHex(expected.hex), expected.value) << expected.hex;
    }
}

TEST(Amf3, readsWhatIsReferredTo) {
    // An even number in place of a length is a reference, doubled: 00 means the first string and
    // 02 the second. In the vector the type name "String" is itself the first string, so "a" is
    // found with 02. Lists count from the outermost, so 09 02 is the first inner one.
    const struct {
        const char *hex;
        QVariant value;
    } cases[] = {
        {"0907010603610600"
         "0600",
         QVariantList{"a", "a", "a"}},
        {"0905010903010401"
         "0902",
         QVariantList{QVariantList{1}, QVariantList{1}}},
        // Two objects of a class "c" with the member "a", the second one named by the first.
        {"090501"
         "0a1303630361"
         "0401"
         "0a01"
         "0402",
         QVariantList{QVariantMap{{"a", 1}}, QVariantMap{{"a", 2}}}},
        {"1005000d537472696e67"
         "060361"
         "0602",
         QVariantList{"a", "a"}},
        {"0903010900", "damaged"}, // a list within itself
        {"0600", "damaged"},
        {"0a01", "damaged"},
    };
    for (const auto &expected : cases)
        EXPECT_EQ(readHex(expected.hex), expected.value) << expected.hex;
}

TEST(Amf3, keepsJson) {
    EXPECT_EQ(amf3::read(amf3::write(PLAYER))->toJsonObject(), PLAYER);
    // A member without a name would end its object.
    EXPECT_EQ(amf3::read(amf3::write(QJsonObject{{"", 1}, {"a", 2}}))->toJsonObject(), QJsonObject({{"a", 2}}));
}

TEST(Amf3, damagedBytesDoNoHarm) {
    const QByteArray whole = amf3::write(PLAYER);
    // A byte left over after the value is an error too.
    EXPECT_FALSE(amf3::read(whole + '\1'));
    for (int place = 0; place < whole.size(); ++place) {
        EXPECT_FALSE(amf3::read(whole.left(place))) << place;
        // Many changed bytes still give a valid value, so no result is expected here; reading and
        // converting must merely come to an end.
        for (int byte = 0; byte < 256; ++byte) {
            QByteArray damaged = whole;
            damaged[place] = char(byte);
            if (const auto value = amf3::read(damaged))
                value->toJsonObject();
        }
    }
    // Claims 268435455 entries in a few bytes; the next line does the same for a byte array.
    EXPECT_FALSE(amf3::read(QByteArray::fromHex("09ffffffff01")));
    EXPECT_FALSE(amf3::read(QByteArray::fromHex("0cffffffff01")));
    // A million lists within each other: a reader calling itself for each level without a limit
    // would run out of stack.
    EXPECT_FALSE(amf3::read(QByteArray::fromHex("090301").repeated(1'000'000)));
    // Each list holds the one before twice.
    QByteArray doubling = QByteArray::fromHex("093d01"
                                              "090101");
    // Entry by entry the contents double: the last list stands for 2 to the power of 29 empty
    // ones, in 209 bytes altogether. The references start at 1, as 0 is the outer list.
    for (char number = 1; number < 30; ++number)
        doubling += QByteArray::fromHex("09050109") + char(number * 2) + '\x09' + char(number * 2);
    EXPECT_FALSE(amf3::read(doubling));
}

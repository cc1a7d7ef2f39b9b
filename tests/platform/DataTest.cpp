/*
 * Checks the helpers that turn text into data and back: JSON parsing and writing, typed reading of
 * JSON records, digests, random numbers, masking of secrets, and text filling and encoding. The
 * tests mostly run tables of inputs against exact results, and lean towards odd input such as
 * cut-off texts, null fields and characters beyond ASCII.
 */
#include "platform/data/Digest.h"
#include "platform/data/Json.h"
#include "platform/data/JsonReader.h"
#include "platform/data/Random.h"
#include "platform/data/replaceFirst.h"
#include "platform/data/Secrets.h"
#include "platform/Log.h"
#include "platform/net/Form.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>

TEST(Json, anyValueIsReadAndWritten) {
    // The texts have no spare blanks because the written form must equal them exactly.
    // 1700000000123 doesn't fit 32 bits and must not come back with an exponent.
    for (const char *text : {"\"Łódź\\n\"", "5", "-0.25", "1700000000123", "null", "true", "[]", "{\"a\":[1,{}]}"}) {
        const auto value = parseJson(text);
        ASSERT_TRUE(value.has_value()) << text;
        EXPECT_EQ(jsonText(*value), text);
    }
    // Put between brackets, 1,2 would read as the list [1,2], so a reader that wraps a lone value
    // that way still has to refuse it.
    for (const char *text : {"", " ", "1,2", "1,", "],[", "{", "{\"a\":1", "nul", "'a'", "{a:1}", "<html></html>"}) {
        QString error;
        EXPECT_FALSE(parseJson(text, &error).has_value()) << text;
        EXPECT_FALSE(error.isEmpty());
    }
}

TEST(Json, aDamagedTextDoesNoHarm) {
    const QString whole = R"({"id":"a\u00e9","list":[1,2.5,null,true,{"deep":"Łódź"}],"n":-1e10})";
    ASSERT_TRUE(parseJson(whole));
    // The last character closes the outer object, so whatever is cut off, from the empty text at
    // place 0 onwards, is incomplete.
    for (int place = 0; place < whole.size(); ++place) {
        EXPECT_FALSE(parseJson(whole.left(place))) << place;
        // The loop also visits the literal's closing null. Results go unchecked, since some
        // replacements leave valid JSON, such as an x for the a of the id; the call merely has to
        // return.
        for (const char16_t put : u"\0\"\\{}[],0x\xd800")
            parseJson(QString(whole).replace(place, 1, put));
    }
    // A reader that recurses without a limit would run out of stack on a million open lists.
    EXPECT_FALSE(parseJson(QString(1'000'000, '[')));
}

TEST(JsonReader, readsARecord) {
    struct Quiz {
        // The default argument lets a Quiz be made without any JSON, as the variable handed to
        // update below needs.
        explicit Quiz(const JsonReader &json = {})
            : id(json.text("id")) {}
        QString id;
    };
    const JsonReader json(
        *parseJson(R"({"id": 7, "cash": "12", "sound": null, "deleter": null, "created": 1700000000123,
                       "quiz": {"id": "q1"}, "quizzes": [{"id": "a"}, null, {"id": "b"}], "ids": [1, "2"]})"));
    EXPECT_EQ(json.text("id"), "7");
    EXPECT_EQ(json.int32("cash"), 12);
    EXPECT_EQ(json.int64("created"), 1'700'000'000'123);
    EXPECT_EQ(json.object("quiz").text("id"), "q1");
    EXPECT_EQ(json.object("none").object("deeper").text("id"), QString());
    EXPECT_EQ(json.texts("ids").join(' '), "1 2");
    QStringList ids;
    // The null between the two records is skipped: an empty Quiz in its place would put two blanks
    // between a and b.
    for (const JsonReader &quiz : json.objects("quizzes"))
        ids << Quiz(quiz).id;
    EXPECT_EQ(ids.join(' '), "a b");

    // A key sent as null counts as sent, but not as something the record has.
    EXPECT_TRUE(json.isSent("deleter"));
    EXPECT_FALSE(json.has("deleter"));
    EXPECT_FALSE(json.isSent("none"));
    // The starting values differ from what is sent, so a field left alone can be told from one
    // written. A null turns sound to false, while a missing key keeps shown at true and kept at
    // 20.
    bool sound = true, shown = true;
    int cash = 0, kept = 20;
    qint64 created = 0;
    Quiz quiz;
    json.update(sound, "sound");
    json.update(shown, "none");
    json.update(cash, "cash");
    json.update(kept, "none");
    json.update(created, "created");
    json.update(quiz, "quiz");
    EXPECT_FALSE(sound);
    EXPECT_TRUE(shown);
    EXPECT_EQ(cash, 12);
    EXPECT_EQ(kept, 20);
    EXPECT_EQ(created, 1'700'000'000'123);
    EXPECT_EQ(quiz.id, "q1");
}

TEST(Digest, takesTheLowByteOfEachCharacter) {
    EXPECT_EQ(digest("abc", QCryptographicHash::Sha1), "a9993e364706816aba3e25717850c26c9cd0d89d");
    // é is U+00E9 and the other character U+04E9. Both have the low byte E9, so both digests are
    // taken of that single byte.
    EXPECT_EQ(digest("é", QCryptographicHash::Sha256), digest(QString(QChar(0x4e9)), QCryptographicHash::Sha256));
    EXPECT_NE(digest("é", QCryptographicHash::Sha256), digest("e", QCryptographicHash::Sha256));
}

TEST(Random, aSeedRepeatsTheRun) {
    World world(Clock::Mode::ByHand, {});
    const auto run = [] {
        std::vector<double> numbers(1000);
        std::ranges::generate(numbers, Random::next);
        return numbers;
    };
    const auto unseeded = run();
    Random::seed(7);
    const auto seeded = run();
    // Without a new seed the run goes on where the last one ended, so its 1000 numbers differ.
    EXPECT_NE(run(), seeded);
    Random::seed(7);
    EXPECT_EQ(run(), seeded);
    // Three items have 6 orders, so 6000 shuffles should give about 1000 of each. A biased shuffle
    // would favour some of them by more than the 200 allowed.
    std::map<std::vector<int>, int> orders;
    for (int i = 0; i < 6000; ++i)
        ++orders[Random::shuffleArray<int>({1, 2, 3})];
    EXPECT_EQ(orders.size(), 6);
    for (const auto &[order, times] : orders)
        EXPECT_NEAR(times, 1000, 200) << order[0] << order[1] << order[2];
    const auto [least, most] = std::ranges::minmax(unseeded);
    EXPECT_TRUE(least >= 0 && least < 0.1 && most > 0.9 && most < 1);
}

TEST(Secrets, neverShow) {
    // An escaped quote must not end a secret, a number is masked without quotes, JSON inside a
    // JSON string keeps its escapes, and a value cut off before its closing quote is masked to the
    // end. The word token inside a title is no key and stays.
    const struct {
        QString text, shown;
    } cases[] = {
        {R"({"authToken":"abc","id":"1"})", R"({"authToken":"***","id":"1"})"},
        {R"({"passwordhash" : "a\"b", "token": 12})", R"({"passwordhash" : "***", "token": ***})"},
        {R"({"json":"{\"fbToken\":\"abc\",\"id\":1}"})", R"({"json":"{\"fbToken\":\"***\",\"id\":1}"})"},
        {R"({"newPasswordHash":"ab)", R"({"newPasswordHash":"***)"},
        {"http://x/y?authToken=a%20b&id=1 access_token=c", "http://x/y?authToken=***&id=1 access_token=***"},
        {R"({"title":"token of love"})", R"({"title":"token of love"})"},
    };
    for (const auto &expected : cases)
        EXPECT_EQ(withoutSecrets(expected.text), expected.shown);
    const LogLines log;
    Log().info("SEND", cases[0].text);
    EXPECT_TRUE(log.lines.last().endsWith(cases[0].shown));
    // Three million characters with no closing quote: a pattern that gives up on long input would
    // let the value through.
    const QString longOne = R"({"token":")" + QString(3'000'000, 'a');
    EXPECT_EQ(withoutSecrets(longOne), R"({"token":"***)");
}

TEST(Texts, areFilledInAndEncoded) {
    // The replacement holds both the placeholder and what looks like a back reference; it must go
    // in literally and not be searched again.
    EXPECT_EQ(replaceFirst("{a} and {a}", "{a}", "{a}\\1"), "{a}\\1 and {a}");
    EXPECT_EQ(replaceFirst("none", "{a}", "x"), "none");
    // Apostrophe, brackets and exclamation mark stay as they are, while é becomes its two UTF-8
    // bytes, C3 and A9.
    EXPECT_EQ(encodeComponent("It's (a+b) & é!"), "It's%20(a%2Bb)%20%26%20%C3%A9!");
}

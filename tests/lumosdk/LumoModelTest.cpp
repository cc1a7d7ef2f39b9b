/*
 * Tests how a record takes in a payload and notes what has changed. Player lists its fields in a
 * RecordClass, and take() uses that list to find the field for a name and to convert the value.
 * The change functions write a field and move the state away from STATE_IDLE, to which settle()
 * brings it back through the store. The last two tests need no such list: they merge and compare
 * free JSON values.
 */
#include "lumosdk/core/FreeData.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/datastore/Store.h"
#include "platform/data/Json.h"
#include "platform/World.h"

#include <gtest/gtest.h>

namespace {

// A record with a field of each kind.
struct Player : LumoModel {
    static const RecordClass CLASS;
    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    QString name;
    double score = 0;
    bool online = false;
    QStringList mails, links;
    Player *friendOf = nullptr;
    std::vector<Player *> rivals;
    QJsonValue extra;
};
// The names in braces are those a payload may use for the field. friendOf has none, and rivals is
// not listed at all, so the tests set both directly. Items::Some means that a payload brings some
// of the items and adds to the list instead of replacing it.
const RecordClass Player::CLASS{"test::Player",
                                &LumoModel::CLASS,
                                {
                                    field("name", &Player::name, {"username", "nickname"}),
                                    field("score", &Player::score, {"score"}),
                                    field("online", &Player::online, {"online"}),
                                    field("mails", &Player::mails, {"mails"}),
                                    field("links", &Player::links, {"links"}, Items::Some),
                                    field("friendOf", &Player::friendOf),
                                    field("extra", &Player::extra, {"extra"}),
                                }};

struct LumoModelTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    Store &store = Store::instance();
    Player &ann = store.findOrCreate<Player>("ann"), &bob = store.findOrCreate<Player>("bob");

    static QJsonObject json(const char *text) { return parseJson(text)->toObject(); }
    void settle(Player &player) {
        store.updateModel(player, Store::Write::No);
        // ASSERT leaves this function only; the test that called it goes on.
        ASSERT_EQ(player.state(), LumoModel::STATE_IDLE);
    }
};

} // namespace

TEST_F(LumoModelTest, aPayloadSetsTheFieldsThatItNamesAndNoOthers) {
    ann.take(json(R"({"username": 5, "score": "2.5", "online": 1, "mails": ["a", "b"], "links": ["x"]})"));
    // nickname leads to the same field as username. mails is replaced, links grows, and score and
    // online keep their values because they are not named. The unknown member is passed over.
    ann.take(json(R"({"nickname": "Ann", "mails": ["b", "c"], "links": ["y"], "unknown": 1})"));
    EXPECT_EQ(ann.name, "Ann");
    EXPECT_EQ(ann.score, 2.5);
    EXPECT_TRUE(ann.online);
    EXPECT_EQ(ann.mails.join(' '), "b c");
    EXPECT_EQ(ann.links.join(' '), "x y");
}

TEST_F(LumoModelTest, onlyRealChangesCount) {
    ann.take(json(R"({"username": "Ann", "mails": ["a"]})"));
    settle(ann);
    ann.take(json(R"({"username": "Ann", "mails": ["a"]})"));
    EXPECT_EQ(ann.state(), LumoModel::STATE_IDLE);
    // An empty list is a value like others and replaces ["a"], unlike a member that is missing.
    ann.take(json(R"({"mails": []})"));
    EXPECT_EQ(ann.state(), LumoModel::STATE_CHANGED);
}

TEST_F(LumoModelTest, aChangeInAHeldRecordIsNoted) {
    ann.changeProperty(ann.friendOf, &bob);
    ann.changeIterableProperty(ann.rivals, {&bob});
    settle(ann);
    settle(bob);
    EXPECT_FALSE(ann.changeProperty(ann.friendOf, &bob));
    bob.changeProperty(bob.score, 1);
    // The pointer is the same as before, but bob has changed since he was settled, and that counts
    // for whoever holds him.
    EXPECT_TRUE(ann.changeProperty(ann.friendOf, &bob));
    EXPECT_EQ(ann.state(), LumoModel::STATE_SUBCHANGE);
    settle(ann);
    // bob is still not settled. For a list the result speaks of the items alone, so it is false
    // here, while the state tells of the change within bob.
    EXPECT_FALSE(ann.changeIterableProperty(ann.rivals, {&bob}));
    EXPECT_EQ(ann.state(), LumoModel::STATE_SUBCHANGE);
}

TEST_F(LumoModelTest, freeDataIsMergedMemberByMember) {
    struct Case {
        const char *known, *news, *merged; // nothing merged: nothing has changed
    };
    // Objects are merged, lists take the length of the news. A false or 0 removes the member, even
    // where "0" was known. Null for an unknown member changes nothing, nor does "1" for 1, as the
    // two count as equal.
    const Case cases[] = {
        {R"({"a": {"b": 1}})", R"({"a": {"c": 2}})", R"({"a": {"b": 1, "c": 2}})"},
        {R"({"a": true, "b": 1})", R"({"a": false})", R"({"b": 1})"},
        {R"({"l": [1, 2, 3]})", R"({"l": [1]})", R"({"l": [1]})"},
        {R"({"l": [5]})", R"({"l": [5, 0, 7]})", R"({"l": [5, 0, 7]})"},
        {R"({"l": [1]})", R"({"l": []})", R"({"l": []})"},
        {R"({"a": 1})", R"({})", nullptr},
        {R"({"a": 1})", R"({"a": "1", "b": null})", nullptr},
        {R"({"a": "0", "b": "0"})", R"({"a": 0, "b": false})", "{}"},
        {R"({"a": "text"})", R"({"a": {"b": 1}})", R"({"a": {"b": 1}})"},
        {R"(null)", R"({"a": 1})", R"({"a": 1})"},
        {R"({"a": 1})", R"(null)", R"(null)"},
    };
    for (const Case &each : cases) {
        QJsonValue known = *parseJson(each.known);
        EXPECT_EQ(mergeData(known, *parseJson(each.news)), each.merged != nullptr) << each.known << each.news;
        EXPECT_EQ(known, *parseJson(each.merged ? each.merged : each.known)) << each.known << each.news;
    }
    // A text is parsed first; one that is no JSON changes nothing, so the member from the first
    // call is still there.
    EXPECT_TRUE(ann.changeDynamicProperty(ann.extra, R"({"fromText": 1})"));
    EXPECT_FALSE(ann.changeDynamicProperty(ann.extra, "no JSON"));
    EXPECT_EQ(ann.extra["fromText"], 1);
    // Without news a blank value turns into null and this is told as a change, even for the last
    // one, which was null before.
    for (const QJsonValue &blank : {QJsonValue(0), QJsonValue(""), QJsonValue(false), QJsonValue()}) {
        ann.extra = blank;
        EXPECT_TRUE(ann.changeDynamicProperty(ann.extra, {}));
        EXPECT_TRUE(ann.extra.isNull());
    }
}

TEST_F(LumoModelTest, valuesAreComparedByWhatTheFirstOneHolds) {
    struct Case {
        const char *first, *second;
        bool same;
    };
    // Only members of the first value are looked up in the second, so swapping the two can change
    // the result, as the first two cases show. 1 equals "1", but null does not equal an empty
    // object.
    const Case cases[] = {
        {R"({"a": 1})", R"({"a": 1, "b": 2})", true},
        {R"({"a": 1, "b": 2})", R"({"a": 1})", false},
        {R"(1)", R"("1")", true},
        {R"("a")", R"("b")", false},
        {R"(null)", R"({})", false},
        {R"({"a": [1, {"b": 2}]})", R"({"a": [1, {"b": 3}]})", false},
    };
    for (const Case &each : cases)
        EXPECT_EQ(valueCompare(*parseJson(each.first), *parseJson(each.second)), each.same) << each.first;
}

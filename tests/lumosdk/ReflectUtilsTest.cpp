/*
 * Checks the class descriptions of the records and what ReflectUtils does with them: find and
 * create by class, write as JSON or text, copy, and insert in order. The fixture's user and
 * profile point at each other, and the profile also holds an app, so writing and copying have to
 * cope with a circle. All records come from the Store of a World without a folder.
 */
#include "lumosdk/core/ReflectUtils.h"

#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/connection/LumoConnection.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "platform/data/Json.h"
#include "platform/World.h"

#include <gtest/gtest.h>

namespace {

struct ReflectUtilsTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    Store &store = Store::instance();
    LumoUser &user = store.create<LumoUser>("5");
    LumoProfile &profile = store.create<LumoProfile>("5");

    ReflectUtilsTest() {
        profile.take({{"username", "Zoë"}});
        profile.addApp(&store.create<LumoApp>("A"));
        user.setProfile(profile);
        user.changeData(QJsonObject{{"likes", 1}});
    }
};

} // namespace

TEST_F(ReflectUtilsTest, aClassIsFoundByItsName) {
    // The full name with its package is needed; the bare class name finds nothing.
    const RecordClass *me = ReflectUtils::getClassFromString("com.orbwell.lumosdk.services.account::LumoMe");
    ASSERT_EQ(me, &LumoMe::CLASS);
    EXPECT_TRUE(me->isA(LumoUser::CLASS));
    EXPECT_FALSE(LumoUser::CLASS.isA(*me));
    // Fields of the base class are found through the derived one: LumoUser lists _profile itself.
    // The id is no field, although each model has one.
    EXPECT_TRUE(me->fieldOf("_account") && me->fieldOf("_profile") && me->fieldOf("_data"));
    EXPECT_EQ(me->fieldOf("_id"), nullptr);
    EXPECT_EQ(ReflectUtils::getClassFromString("LumoMe"), nullptr);
    const LumoModel *made = ReflectUtils::create(*me, "1");
    EXPECT_TRUE(dynamic_cast<const LumoMe *>(made) && made->id() == "1");
    // A class that cannot be created from an id gives null, so callers have to check.
    EXPECT_EQ(ReflectUtils::create(LumoConnection::CLASS, "1"), nullptr);
}

TEST_F(ReflectUtilsTest, aClassTellsItsFields) {
    const QJsonObject type = ReflectUtils::getTypeJsonForObject(store.create<LumoUser>("1"));
    EXPECT_EQ(type["name"], LumoUser::CLASS.name);
    EXPECT_EQ(type["variable"][0]["name"], "_profile");
    EXPECT_EQ(type["variable"][0]["type"], LumoProfile::CLASS.name);
    // Attributes become texts of the object and child elements become arrays under their tag, even
    // a single one such as c. The constructor element is left out, and the name of the root is
    // lost.
    EXPECT_EQ(jsonText(ReflectUtils::jsonFromXml(R"(<a x="1"><constructor y="2"/><b/><b z="3"><c/></b></a>)")),
              R"({"b":[{},{"c":[{}],"z":"3"}],"x":"1"})");
}

TEST_F(ReflectUtilsTest, recordsInACircleAreWrittenOnce) {
    const QJsonObject plain = ReflectUtils::toDynamic(user);
    EXPECT_EQ(plain["_data"]["likes"], 1);
    EXPECT_EQ(plain["_profile"]["_userName"], "Zoë");
    // The user is already being written here, so its id stands in for it; otherwise the two
    // records would go round without end.
    EXPECT_EQ(plain["_profile"]["_user"], "5");
    EXPECT_EQ(plain["_profile"]["_apps"][0]["_numEvents"], 0);
    // The text follows the same rule: each level is indented by four blanks, and the user inside
    // the profile is cut down to 5.
    const QString text = ReflectUtils::objString(user, "friend");
    EXPECT_TRUE(text.startsWith("friend (com.orbwell.lumosdk.services.user::LumoUser) : {\n"
                                "    _profile (com.orbwell.lumosdk.services.user::LumoProfile) : {\n"
                                "        _user (com.orbwell.lumosdk.services.user::LumoUser) : 5\n"))
        << text.toStdString();
    EXPECT_TRUE(text.endsWith("\n    _data (Object) : {\"likes\":1}\n}")) << text.toStdString();
}

TEST_F(ReflectUtilsTest, aCopyFillsTheRecordsThatTheOtherOneHolds) {
    LumoMe &me = store.create<LumoMe>("1");
    LumoProfile &mine = store.create<LumoProfile>("1");
    me.setProfile(mine);
    ReflectUtils::valueCopy(me, user);
    // The copy goes into the profile that me already has and does not take over the other's
    // pointer. Its way back to the user must also stay with me, or two users would share one
    // profile.
    EXPECT_EQ(me.profile(), &mine);
    EXPECT_EQ(mine.userName(), "Zoë");
    EXPECT_EQ(mine.apps(), profile.apps());
    EXPECT_EQ(mine.user(), &me);
    EXPECT_EQ(me.getData("likes"), 1);
}

TEST_F(ReflectUtilsTest, aSortedListTakesEachValueOnce) {
    std::vector<LumoApp *> apps;
    // The second b finds its id in the list and is not inserted again.
    for (const QString id : {"b", "d", "a", "c", "b"})
        ReflectUtils::binaryInsert(&store.create<LumoApp>(id), apps, &LumoApp::id);
    QStringList ids;
    for (const LumoApp *app : apps)
        ids << app->id();
    EXPECT_EQ(ids.join(' '), "a b c d");
}

/*
 * Follows records from a payload through the services into rows of an SQLite file, and from there
 * back into the store. Most tests feed a service and then look at the rows with row() or ids();
 * others call start() to see what a further run makes of the same folder. The folder outlives
 * every World made on it, so whatever is known after a restart has come from its files. The log is
 * watched as well, since lost or odd data is told there.
 */
#include "lumosdk/database/LocalDatabase.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/database/ModelDatabaseService.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/UserService.h"
#include "platform/data/Json.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

struct LocalDatabaseTest : testing::Test {
    LogLines logged;
    QTemporaryDir folder;
    // Declared after the folder and the log, so it is destroyed before them: the program ends
    // while its files are still there.
    std::unique_ptr<World> world;
    LocalDatabase *database = nullptr;

    LocalDatabaseTest() { start(); }
    // The program, again on the same data.
    void start() {
        // The old World has to go first: make_unique alone would build the new one while the old
        // one still lived on the same folder. The database pointer is fetched again for the new
        // World.
        world.reset();
        world = std::make_unique<World>(Clock::Mode::ByHand, folder.path());
        Lumo::config({"Trivella", "free_dev", "3.2", ""}, {});
        database = &LocalDatabase::instance();
    }
    static QJsonObject json(const QString &text) { return parseJson(text)->toObject(); }
    // Of one row: the columns that are not null.
    QString row(const QString &table, const QString &id) {
        // A failed query looks like a row that is not there: both give "".
        const auto rows = database->getEntriesWithValue(table, "id", id).value_or(SqlFile::Rows());
        QStringList columns;
        // QVariantMap sorts by key, which fixes the order in the expected texts: names with an
        // underscore come before those with a small letter.
        for (const QVariantMap &found : rows)
            for (auto column = found.begin(); column != found.end(); ++column)
                if (!column->isNull())
                    columns << column.key() + '=' + column->toString();
        return columns.join(' ');
    }
    static QString ids(const LocalDatabase::Answer &rows) {
        QStringList ids;
        // A failed query gives "failed", so that it can be told from one that found nothing.
        for (const QVariantMap &row : rows.value_or(SqlFile::Rows{{{"id", "failed"}}}))
            ids << row["id"].toString();
        return ids.join(' ');
    }
};

} // namespace

TEST_F(LocalDatabaseTest, aRecordIsARowOfItsClass) {
    UserService::instance().processUserData(
        json(R"({"userId": "5", "username": "Zoë|^", "appIds": ["A", "B"], "data": {"a": [1]}})"));
    // A reference is stored as table|id, a list as its kind, ^ and a JSON array. The name holds
    // both of these signs and is still stored as it is, because a column of plain text is not
    // split.
    EXPECT_EQ(row("table_LumoProfile", "5"),
              R"(_apps=model^["table_LumoApp|A","table_LumoApp|B"] _user=table_LumoUser|5 _userName=Zoë|^ )"
              "fullTypeName=com.orbwell.lumosdk.services.user::LumoProfile id=5");
    // The same payload has made a second row: user and profile are two records that refer to each
    // other.
    EXPECT_EQ(row("table_LumoUser", "5"),
              R"(_data={"a":[1]} _duos=empty^[] _hasVip=0 _profile=table_LumoProfile|5 deleted=0 )"
              "fullTypeName=com.orbwell.lumosdk.services.user::LumoUser id=5");
    Store::instance().getModel<LumoUser>("5")->remove();
    EXPECT_EQ(row("table_LumoUser", "5"), "");
    EXPECT_EQ(logged.lines.join('\n'), "");
}

TEST_F(LocalDatabaseTest, theNextRunFindsAllRecordsWithWhatTheyReferTo) {
    AccountService::instance().processMeData(json(
        R"({"userId": "1", "username": "me", "authToken": "t", "emails": ["\"a\"@b.c", "d@e.f"], "vip": {"isActive": 1},
            "purchasedItems": {"item": 1}})"));
    Lumo::setMeID("1");
    DuoService::instance().processDuoData(
        json(R"({"contactId": "c", "userId": "5", "chat": {"nbUnread": 2, "readTimes": {"1": 2.5}}})"));
    AccountService::instance().processReminderData(json(R"({"content": "x@y.z", "type": "email"})"));

    AccountService::instance().purgeMeData(); // only the database brings them back
    start();
    ASSERT_TRUE(ModelDatabaseService::loadModelsFromDatabase()) << logged.lines.join('\n').toStdString();
    const LumoMe *me = Store::instance().getModel<LumoMe>("1");
    ASSERT_TRUE(me);
    EXPECT_EQ(me->profile()->userName(), "me");
    // Compares addresses: the profile must lead back to this very record, not to a second one with
    // the same id.
    EXPECT_EQ(me->profile()->user(), me);
    EXPECT_EQ(me->account()->emails().join(' '), "\"a\"@b.c d@e.f");
    EXPECT_EQ(me->purchasedItems(), json(R"({"item": 1})"));
    const LumoUser *friendOfMine = Store::instance().getModel<LumoUser>("5");
    ASSERT_TRUE(friendOfMine && friendOfMine->chat());
    EXPECT_EQ(friendOfMine->chat()->connection(), friendOfMine->defaultDuo());
    EXPECT_EQ(friendOfMine->chat()->nbUnread(), 2);
    EXPECT_EQ(friendOfMine->chat()->readTimes()["1"], 2.5);
    // Loading must not count as a change, or a record would seem altered right after the start.
    EXPECT_EQ(friendOfMine->state(), LumoModel::STATE_IDLE);
    // The payload named no deadline, which stands as infinity in the record, and JSON has no
    // number for that. It has to survive the way through the database too.
    EXPECT_TRUE(std::isinf(AccountService::instance().getCachedReminders().at(0)->deadline()));
    EXPECT_EQ(logged.lines.join('\n'), "");
}

TEST_F(LocalDatabaseTest, freeDataComesBackAsItWas) {
    auto &store = Store::instance();
    const char *const cases[] = {R"("text")", R"("12")", R"("null")",     R"("")", "7",
                                 "true",      "{}",      R"({"a":null})", "[1]"};
    // The pairs that are easily mixed up are here: the text "12" must not return as a number, nor
    // the text "null" as null.
    for (const QString data : cases) {
        // The JSON text serves as the id too, so each row brings along what its content is
        // expected to be, in whatever order the rows come.
        auto &message = store.create<LumoTextMessage>(data);
        // content() gives read access to the field itself; without the cast there would be no way
        // to write to it from here.
        message.changeProperty(const_cast<QJsonValue &>(message.content()), *parseJson(data));
        database->insertModel(message);
    }
    const auto rows = database->getEntriesOfTable("table_Message").value_or(SqlFile::Rows());
    ASSERT_EQ(rows.size(), std::ssize(cases));
    for (const QVariantMap &row : rows) {
        const auto *message = dynamic_cast<LumoTextMessage *>(ModelDatabaseService::modelFromSqlResponse(row));
        ASSERT_TRUE(message);
        EXPECT_EQ(jsonText(message->content()), message->id());
    }
}

TEST_F(LocalDatabaseTest, whatIsNotWholeIsNotLoaded) {
    struct Case {
        const char *damage, *log;
    };
    // In turn: a reference to a row that is gone, a class that nobody knows, a table name that
    // holds SQL, and a table without rows. The third is split at the | into table and id, and its
    // name merely turns up in the message. The last expects no message of its own, as "" is
    // contained in any log.
    const Case cases[] = {
        {"DELETE FROM main.table_LumoProfile", "model table_LumoProfile(5) is not found!"},
        {"UPDATE main.table_LumoUser SET fullTypeName = 'former'", "could not find model type former"},
        {"UPDATE main.table_LumoUser SET _profile = 'x; DROP TABLE y|5'", "model x; DROP TABLE y(5) is not found!"},
        {"DELETE FROM main.table_LumoUser; ", ""},
    };
    for (const Case &each : cases) {
        UserService::instance().processUserData({{"userId", "5"}});
        database->executeStatement(each.damage);
        // Empties the store, so that a user found below could only have come from the rows.
        Store::instance().purgeStore();
        logged.lines.clear();
        EXPECT_FALSE(ModelDatabaseService::loadModelsFromDatabase()) << each.damage;
        EXPECT_TRUE(logged.lines.join('\n').contains(each.log)) << logged.lines.join('\n').toStdString();
        // One bad record spoils the whole load: no user stays in the store, and the tables are
        // dropped, so the next case begins with none.
        EXPECT_TRUE(Store::instance().getModelsOfType<LumoUser>().empty());
        EXPECT_TRUE(database->tableNames().isEmpty());
    }
}

TEST_F(LocalDatabaseTest, aTableGainsTheColumnsThatItLacks) {
    // A table as a run with fewer fields would have left it. start() follows because the columns
    // are to be added to a table that was there before the run.
    database->executeStatement("CREATE TABLE main.table_LumoApp (id TEXT PRIMARY KEY, fullTypeName TEXT, _host TEXT)");
    start();
    AppService::instance().processAppData(json(R"({"appId": "A", "iconUrl": "i", "nbPendingEvents": 3})"));
    // _host was there already but is null, so row() leaves it out; the other columns had to be
    // added.
    EXPECT_EQ(row("table_LumoApp", "A"), "_availableToUser=0 _iconURL=i _numEvents=3 _openURLs=empty^[] "
                                         "fullTypeName=com.orbwell.lumosdk.services.app::LumoApp id=A");
}

TEST_F(LocalDatabaseTest, anotherVersionAndALogOutBeginAnew) {
    const auto put = [&] {
        AppService::instance().processAppData({{"appId", "A"}, {"iconUrl", "i"}});
        EXPECT_EQ(database->tableNames().join(' '), "table_LumoApp");
    };
    put();
    start();
    EXPECT_EQ(database->tableNames().join(' '), "table_LumoApp");
    // A plain restart has kept the table. A version text that differs from the program's own makes
    // the next start drop it.
    StorageManager::instance().storeText("dataVersion.txt", "5");
    start();
    EXPECT_TRUE(database->tableNames().isEmpty());
    put();
    AppService::instance().processAppData({{"appId", "B"}, {"iconUrl", "i"}});
    // App B is taken in right before the reset; once the clock has settled, nothing of that work
    // may have brought the file back. The last put() shows that the same run can go on with a new
    // database.
    Lumo::reset();
    EXPECT_TRUE(world->clock.settle());
    EXPECT_FALSE(QFile::exists(folder.filePath("data.db")));
    EXPECT_FALSE(QFile::exists(folder.filePath("dataVersion.txt")));
    put();
}

TEST_F(LocalDatabaseTest, aDamagedFileIsMadeAnewAtOnce) {
    // With 0 the header of the SQLite file is lost too. With 5000 it survives, as it takes up the
    // first 100 bytes, and the damage begins further in.
    for (const qint64 intact : {0, 5000}) { // bytes at its beginning
        const auto meetPeople = [] {
            for (int i = 0; i < 50; ++i)
                UserService::instance().processUserData({{"userId", QString::number(i)}, {"username", "ann"}});
        };
        meetPeople();
        world.reset();
        QFile file(folder.filePath("data.db"));
        ASSERT_TRUE(file.open(QIODevice::ReadWrite));
        ASSERT_GT(file.size(), 2 * intact);
        // ReadWrite does not shorten the file, so it keeps its length and only what follows the
        // intact bytes is overwritten.
        file.seek(intact);
        file.write(QByteArray(file.size() - intact, 'x'));
        file.close();
        logged.lines.clear();
        start();
        meetPeople();
        // One more start, so that the user looked for below comes from the new file and not from
        // memory.
        start();
        EXPECT_NE(row("table_LumoUser", "49"), "");
        EXPECT_LE(logged.lines.size(), 1) << logged.lines.join('\n').toStdString();
    }
}

TEST_F(LocalDatabaseTest, rowsAreFoundByValueAndSorted) {
    for (int i = 1; i <= 4; ++i)
        AppService::instance().processAppData(
            {{"appId", QString::number(i)}, {"host", i % 2 ? "odd" : "even"}, {"nbPendingEvents", -i}});
    const QString table = "table_LumoApp";
    // The value with the quote is compared as text and finds nothing; it does not become part of
    // the condition.
    EXPECT_EQ(ids(database->getEntriesWithValues(table, "id", {"2", "' OR 1=1", "3"})), "2 3");
    // No values means no rows, neither all of them nor a failure.
    EXPECT_EQ(ids(database->getEntriesWithValues(table, "id", {})), "");
    EXPECT_EQ(ids(database->getSortedEntries(table, {"_numEvents"})), "4 3 2 1");
    // true sorts downwards: -1 comes before -3. The 3 in the next query is the greatest number of
    // rows, which cuts off id 1.
    EXPECT_EQ(ids(database->getSortedEntriesWithValue(table, "_host", "odd", {"_numEvents", true})), "1 3");
    EXPECT_EQ(ids(database->getSortedEntriesWithValues(table, "_host", {"odd", "even"}, {"_numEvents", false, 3})),
              "4 3 2");
    EXPECT_EQ(ids(database->getEntriesOfTable("table_none")), "");
    database->removeEntriesOfTableWithValue(table, "_host", "odd");
    // The query after it already sees what the queued statement has done. Rows 1 and 3 were
    // removed before, so 2 and 4 are left to be renamed.
    database->executeStatementInQueue("UPDATE main.table_LumoApp SET _host = :host", {{":host", "none"}});
    EXPECT_EQ(ids(database->getEntriesWithValue(table, "_host", "none")), "2 4");
}

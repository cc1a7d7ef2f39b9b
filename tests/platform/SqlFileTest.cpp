/*
 * Runs SQL against a database file in a temporary folder. queue() only notes a statement, which is
 * carried out when the clock advances or when run() needs the file, in the order of the calls;
 * run() answers at once with rows, or with nothing on failure. The captured log shows which
 * statements failed.
 */
#include "platform/files/SqlFile.h"

#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

class SqlFileTest : public testing::Test {
protected:
    QString names() {
        QStringList names;
        for (const QVariantMap &row : file.run("SELECT * FROM main.players ORDER BY rowid").value_or(SqlFile::Rows()))
            names << row["name"].toString();
        return names.join(',');
    }

    // Comes first because world, path and file are made from it, and members are destroyed in
    // reverse order, the folder last.
    QTemporaryDir folder;
    World world{Clock::Mode::ByHand, folder.path()};
    const QString path = folder.filePath("data.db");
    SqlFile file{path};
    LogLines log;
    const QString insert = "INSERT OR REPLACE INTO main.players (id, name) VALUES (:id, :name)";
};

} // namespace

TEST_F(SqlFileTest, writesInOrderAndReadsByName) {
    file.queue("CREATE TABLE main.players (id TEXT PRIMARY KEY, name TEXT)");
    file.queue(insert, {{":id", "0"}});
    file.queue(insert, {{":id", "1"}, {":name", "'); DROP TABLE players; --"}});
    file.queue(insert, {{":id", "2"}, {":name", "Zoë"}});
    // No name is bound here, so it must be NULL and not the Zoë of the statement before.
    file.queue(insert, {{":id", "3"}});
    EXPECT_FALSE(QFile::exists(path));
    world.clock.advance(0);
    EXPECT_TRUE(QFile::exists(path));
    EXPECT_EQ(names(), ",'); DROP TABLE players; --,Zoë,");
    file.queue(insert, {{":id", "1"}, {":name", "Bo"}});
    // The replacement deletes the old row and inserts one with a higher rowid, so Bo moves to the
    // end. It was still queued, so run() has to write it before reading.
    EXPECT_EQ(names(), ",Zoë,,Bo");
    EXPECT_EQ(log.lines.join('\n'), "");
}

TEST_F(SqlFileTest, aFailureHoldsUpNothing) {
    file.queue(insert, {{":id", "0"}});
    file.queue("CREATE TABLE main.players (id TEXT PRIMARY KEY)");
    file.queue(insert, {{":id", "1"}, {":name", "Bo"}});
    file.queue("ALTER TABLE main.players ADD name TEXT");
    file.queue(insert, {{":id", "2"}, {":name", "Zoë"}});
    EXPECT_EQ(names(), "Zoë");
    // One line for the missing table and one for the missing column; the statements after each
    // still ran.
    ASSERT_EQ(log.lines.size(), 2);
    EXPECT_TRUE(log.lines[0].contains("no such table: main.players")) << log.lines[0].toStdString();
    EXPECT_TRUE(log.lines[1].contains("no column named name")) << log.lines[1].toStdString();
}

TEST_F(SqlFileTest, beginsAnewAfterItsRemoval) {
    file.run("CREATE TABLE main.players (id TEXT PRIMARY KEY, name TEXT)");
    file.queue(insert, {{":id", "1"}});
    // Drops the queued insert too; otherwise the next advance would bring the file back.
    file.remove();
    EXPECT_FALSE(QFile::exists(path));
    world.clock.advance(0);
    EXPECT_FALSE(QFile::exists(path));
    EXPECT_TRUE(file.run("CREATE TABLE main.players (id TEXT PRIMARY KEY, name TEXT)"));
    EXPECT_EQ(QFile::permissions(path) & (QFile::ReadGroup | QFile::ReadOther), 0);
}

TEST_F(SqlFileTest, aFileThatCannotBeOpenedFailsItsStatements) {
    // The folder none does not exist, so SQLite cannot create the file. Three statements are
    // given, but only one line is logged.
    SqlFile none(folder.filePath("none/data.db"));
    none.queue(insert);
    EXPECT_FALSE(none.run("CREATE TABLE main.players (id TEXT)"));
    EXPECT_FALSE(none.run("SELECT 1"));
    EXPECT_EQ(log.lines.size(), 1) << log.lines.join('\n').toStdString();
}

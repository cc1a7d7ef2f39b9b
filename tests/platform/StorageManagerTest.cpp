/*
 * Stores values through the one StorageManager and checks what comes back, what lies on the disk
 * and what is logged. Each fixture test has a World on a fresh temporary folder, and the values
 * pass through real files there, so a test can also damage a file or change its permissions.
 * Failures are expected to show as null or false plus a log line. The claim tests build several
 * Worlds on one folder and ask for the instance again after each, as it is the latest World's
 * claim that they check.
 */
#include "platform/files/StorageManager.h"

#include "platform/World.h"
#include "support/FullDisk.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QJsonObject>
#include <QTemporaryDir>

namespace {

class StorageManagerTest : public testing::Test {
protected:
    QByteArray bytesOf(const QString &key) {
        QFile file(storage.resolvePath(key));
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }
    // A failed ASSERT leaves just this helper; the test that called it goes on.
    void write(const QString &key, const QByteArray &bytes) {
        QFile file(storage.resolvePath(key));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(bytes);
    }

    QTemporaryDir folder;
    // Members are built in this order and destroyed in reverse, so the folder is there before the
    // World takes its path and is deleted after the World has ended.
    World world{Clock::Mode::ByHand, folder.filePath("data")};
    StorageManager &storage = StorageManager::instance();
    LogLines log;
};

} // namespace

TEST_F(StorageManagerTest, keepsValuesUnderTheirKeys) {
    const QJsonObject player{{"id", "7"}, {"flags", QJsonObject{{"vip", true}}}};
    storage.storeObject("player.file", player);
    storage.storeText("version.txt", "5");
    storage.storeText("version.txt", "6");
    storage.storeBytes("picture", "\1\2");
    EXPECT_EQ(storage.loadObject("player.file").toJsonObject(), player);
    EXPECT_EQ(storage.loadText("version.txt"), "6");
    EXPECT_EQ(storage.loadObject("version.txt"), "6");
    // The last byte, 0x36, is the character 6. Two bytes stand before it, so the file is not the
    // bare text.
    EXPECT_EQ(bytesOf("version.txt").toHex(), "060336");
    EXPECT_EQ(storage.loadBytes("picture"), "\1\2");

    // Reading a value as another kind gives null instead of a conversion, and logs nothing.
    // loadObject is the wider one: it also took the text above.
    EXPECT_TRUE(storage.loadText("player.file").isNull());
    EXPECT_TRUE(storage.loadBytes("version.txt").isNull());
    EXPECT_TRUE(storage.loadObject("none").isNull());
    EXPECT_EQ(log.lines.join('\n'), "");
}

TEST_F(StorageManagerTest, removesFiles) {
    storage.storeText("a", "1");
    EXPECT_TRUE(storage.exists("a"));
    EXPECT_TRUE(storage.remove("a"));
    EXPECT_FALSE(storage.exists("a"));
    // True means that no such file is left, so removing a key twice succeeds twice.
    EXPECT_TRUE(storage.remove("a"));

    QDir(world.dataFolder).mkdir("folder"); // which isn't a file to delete
    EXPECT_FALSE(storage.remove("folder"));
    storage.removeFile(storage.resolvePath("folder"));
    EXPECT_TRUE(storage.exists("folder"));
}

TEST_F(StorageManagerTest, aDamagedFileCountsAsNone) {
    write("player.file", "\x0a\x0b nonsense");
    EXPECT_TRUE(storage.loadObject("player.file").isNull());
    EXPECT_EQ(log.lines.join('\n'), "[Error] - Failed to load local data - Cannot parse local file for key "
                                    "\"player.file\" (file corrupted).");
    // The damaged file is left in place, so exists() can be true where loadObject() gives null.
    EXPECT_TRUE(storage.exists("player.file"));
}

TEST_F(StorageManagerTest, aFullDiskKeepsTheValueBefore) {
    storage.storeText("a", "before");
    {
        // The inner scope ends the full disk before the value is read back.
        const FullDisk full;
        storage.storeText("a", "after");
    }
    EXPECT_EQ(storage.loadText("a"), "before");
    EXPECT_EQ(log.lines.join('\n'),
              "[Error] - Failed to store local data - Not enough space to store local file for key \"a\"");
    // The failed store must leave no second file either, such as a half-written one under another
    // name.
    EXPECT_EQ(QDir(world.dataFolder).entryList(QDir::Files), QStringList("a"));
}

TEST_F(StorageManagerTest, belongsToOneProgramAtATime) {
    // An optional, so that this World can be ended by reset() before the next one claims the same
    // folder.
    std::optional<World> first(std::in_place, Clock::Mode::ByHand, folder.filePath("game"));
    EXPECT_TRUE(StorageManager::instance().claimFolder());
    {
        const World second(Clock::Mode::ByHand, folder.filePath("game"));
        EXPECT_FALSE(StorageManager::instance().claimFolder());
    }
    first.reset();
    const World next(Clock::Mode::ByHand, folder.filePath("game"));
    const FullDisk full;
    EXPECT_TRUE(StorageManager::instance().claimFolder());
}

TEST_F(StorageManagerTest, aLockThatNoProgramHoldsKeepsNobodyOut) {
    for (const QByteArray left : {"", "nonsense", "1\ntrivella\nanother-computer\n"}) {
        const QTemporaryDir game;
        QFile lock(game.filePath("lock"));
        // For the empty content write() returns 0, which equals its size, so that case passes here
        // too.
        ASSERT_TRUE(lock.open(QIODevice::WriteOnly) && lock.write(left) == left.size());
        lock.close();
        const World first(Clock::Mode::ByHand, game.path());
        EXPECT_TRUE(StorageManager::instance().claimFolder()) << left.toStdString();
        // The refusal shows that the first World really took the leftover lock over and did not
        // just ignore it.
        const World second(Clock::Mode::ByHand, game.path());
        EXPECT_FALSE(StorageManager::instance().claimFolder()) << left.toStdString();
    }
}

TEST_F(StorageManagerTest, onlyTheOwnerReads) {
    write("a", {});
    // The file is readable by others beforehand, so storing has to narrow the permissions of an
    // existing file, not just create new ones well.
    QFile::setPermissions(storage.resolvePath("a"), QFile::ReadOwner | QFile::WriteOwner | QFile::ReadOther);
    storage.storeText("a", "token");
    constexpr auto OTHERS =
        QFile::ReadGroup | QFile::WriteGroup | QFile::ExeGroup | QFile::ReadOther | QFile::WriteOther | QFile::ExeOther;
    EXPECT_FALSE(QFile::permissions(world.dataFolder) & OTHERS);
    EXPECT_FALSE(QFile::permissions(storage.resolvePath("a")) & OTHERS);
}

TEST(StorageFolderTest, oneThatIsThereStaysOpenToOthers) {
    const QTemporaryDir folder;
    // A QTemporaryDir is made for its owner alone, so the rights of others are added here. A
    // folder that existed before the World keeps them, unlike the one in the fixture above.
    const auto open = QFile::permissions(folder.path()) | QFile::ReadOther | QFile::ExeOther;
    QFile::setPermissions(folder.path(), open);
    World world(Clock::Mode::ByHand, folder.path());
    StorageManager::instance().storeText("a", "token");
    EXPECT_EQ(QFile::permissions(folder.path()), open);
}

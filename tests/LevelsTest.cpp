/*
 * Checks the order of the source folders against the table in README.md. The test reads the levels
 * from the table, walks through the headers and sources, and compares the level of each quoted
 * include that has a folder with that of the file it stands in.
 */
#include <gtest/gtest.h>
#include <QDirIterator>
#include <QFile>
#include <QRegularExpression>

namespace {

const QString SOURCES = SOURCE_FOLDER;

// A file that cannot be opened reads as empty; for README.md this leaves no levels, and the test
// stops at its first assertion.
QString read(const QString &path) {
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
}

// The folders of the first table in README.md, lowest level first.
QStringList levels() {
    QStringList folders;
    // Blocks are parted by blank lines and counted from 0, so the table has to stay the third one.
    const QString table = read(SOURCES + "/README.md").section("\n\n", 2, 2);
    static const QRegularExpression row("^\\| `(.+?)/`", QRegularExpression::MultilineOption);
    for (auto match = row.globalMatch(table); match.hasNext();)
        folders << match.next().captured(1);
    return folders;
}

// The level of a file is that of the longest folder name that begins its path.
int levelOf(const QString &path, const QStringList &folders) {
    // With "logic" and "logic/texts" both listed, "logic/texts/A.h" belongs to the second. The
    // added slash keeps "logic" from claiming "logical/A.h".
    int level = -1;
    for (int i = 0; i < folders.size(); ++i)
        if (path.startsWith(folders[i] + '/') && (level < 0 || folders[i].size() > folders[level].size()))
            level = i;
    return level;
}

} // namespace

TEST(Levels, aLibraryIncludesOnlyWhatLiesBelowIt) {
    const QStringList folders = levels();
    ASSERT_GE(folders.size(), 4);
    int includes = 0;
    static const QRegularExpression include("^#include \"(.+?/.+?)\"", QRegularExpression::MultilineOption);
    for (QDirIterator files(SOURCES, {"*.h", "*.cpp"}, QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
        const QString path = files.next(), name = path.mid(SOURCES.size() + 1);
        for (auto match = include.globalMatch(read(path)); match.hasNext(); ++includes) {
            const QString used = match.next().captured(1);
            // Includes within one level are allowed. A path in no level counts as -1 and passes
            // here.
            EXPECT_LE(levelOf(used, folders), levelOf(name, folders))
                << qPrintable(name) << " includes " << qPrintable(used);
        }
        EXPECT_TRUE(!name.contains('/') || levelOf(name, folders) >= 0)
            << qPrintable(name) << " is in no level of README.md";
    }
    // Without this, a wrong folder or pattern that finds nothing would pass.
    EXPECT_GT(includes, 0);
}

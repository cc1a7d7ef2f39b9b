/*
 * Writes small XML files into a temporary folder and checks the key-to-text map that readTextFiles
 * makes of the whole folder. One test covers the forms an entry may take and a file that breaks
 * off in an error, the other the order in which several files are joined.
 */
#include "logic/texts/TextFiles.h"

#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QFile>
#include <QTemporaryDir>

namespace {

class TextFilesTest : public testing::Test {
protected:
    // Adds the XML frame, so callers pass only entries. Writing to a name again replaces that
    // file, which lets the cases below share "area.xml".
    void write(const QString &name, const QByteArray &entries) {
        QFile file(folder.filePath(name));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write("<?xml version=\"1.0\"?><entries>" + entries + "</entries>");
    }

    const QTemporaryDir folder;
    LogLines log;
    World world{Clock::Mode::ByHand, {}};
};

} // namespace

TEST_F(TextFilesTest, areReadAsTranslatorsWriteThem) {
    struct Case {
        const char *entries;
        Texts texts;
        bool isDamaged = false;
    };
    // Within an entry the order of the elements is free and a note is ignored; outer spaces are
    // trimmed and character codes decoded. A key given twice keeps its last text. The bare & in
    // the last case is not valid XML: the entries before it are kept.
    const Case cases[] = {
        {"<entry><key>A</key><translation>one</translation></entry>"
         "<entry><translation>two</translation><note>shown once</note><key>B</key></entry>",
         {{"A", "one"}, {"B", "two"}}},
        {"<entry>\n<key> A </key>\n<translation>\n  Popcorn &amp; more &#8211; h&#xE9;!\n</translation></entry>",
         {{"A", "Popcorn & more – hé!"}}},
        {"<entry><key>A</key><translation>old</translation></entry>"
         "<entry><key>A</key><translation>new</translation></entry>",
         {{"A", "new"}}},
        {"<entry><key>A</key><translation>whole</translation></entry>"
         "<entry><key>B</key><translation>cut & gone</translation></entry>",
         {{"A", "whole"}},
         true},
    };
    for (const auto &[entries, texts, isDamaged] : cases) {
        write("area.xml", entries);
        log.lines.clear();
        EXPECT_EQ(readTextFiles(folder.path()), texts) << entries;
        // The flag counts as 0 or 1 here, so a damaged file must log exactly one line and a sound
        // one none.
        EXPECT_EQ(log.lines.size(), isDamaged) << entries;
    }
}

TEST_F(TextFilesTest, ofOneLanguageAreJoinedInTheOrderOfTheirNames) {
    // Written first on purpose: "b" wins for BOTH because its name sorts later, not because its
    // file is newer.
    write("b.xml", "<entry><key>BOTH</key><translation>b</translation></entry>");
    write("a.xml", "<entry><key>BOTH</key><translation>a</translation></entry>"
                   "<entry><key>ONE</key><translation>a</translation></entry>");
    EXPECT_EQ(readTextFiles(folder.path()), (Texts{{"BOTH", "b"}, {"ONE", "a"}}));
}

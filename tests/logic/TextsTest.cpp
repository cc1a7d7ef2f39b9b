/*
 * Gathers text keys from the program's sources with regular expressions and checks them against
 * the English texts, which then serve as the measure for each other language. Most tests use the
 * joined map of a language. Joining hides a key that is written twice, so the last test collects
 * the keys from the raw XML instead.
 */
#include "logic/texts/TranslationManager.h"
#include "platform/Assets.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QDirIterator>
#include <QRegularExpression>

// Finds mistakes in assets/texts/ and in the keys that the program asks for.

namespace {

// A file that cannot be opened gives an empty text, in which no pattern finds anything.
QString read(const QString &path) {
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
}

// Returns the first captured group of each match, so a pattern needs one; further groups have to
// be written as (?:...).
QStringList all(const QString &pattern, const QString &text) {
    QStringList found;
    for (auto match = QRegularExpression(pattern).globalMatch(text); match.hasNext();)
        found << match.next().captured(1);
    return found;
}

// Sorted, because a translation may put its placeholders in another order. Repeated ones and
// closing ones such as {/b} must still match in number.
QStringList placeholders(const QString &text) {
    QStringList names = all("(\\{/?\\w+\\})", text);
    names.sort();
    return names;
}

class TextsTest : public testing::Test {
protected:
    static Texts textsOf(const QString &locale) { return readTextFiles(assetPath("texts/" + locale)); }

    World world{Clock::Mode::ByHand, {}};
    const Texts english = textsOf("en");
};

} // namespace

TEST_F(TextsTest, areThereForEveryKeyInTheCode) {
    // A name like NEXT_BTN is a key wherever it stands, any other one where a text is asked for.
    const QString key = "\"([A-Z][A-Z0-9_]+%1)\"", textual = "_(?:BTN|BUTTON|TITLE|HEADER|BODY|LABEL|DESC|DESCRIPTION)";
    int keys = 0;
    for (QDirIterator files(SOURCE_FOLDER, {"*.h", "*.cpp"}, QDir::Files, QDirIterator::Subdirectories);
         files.hasNext();) {
        const QString path = files.next(), code = read(path);
        // Takes everything from the opening bracket to the next semicolon, across line breaks, so
        // both keys of a conditional inside a call are found.
        const QString asking = all("\\b(?:getText|getEmailText|setText\\w*|fill)(\\([^;]*;)", code).join('\n');
        for (const QString &used : all(key.arg(""), asking) + all(key.arg(textual), code)) {
            const auto isMeant = [&](const QString &existing) {
                return used.endsWith('_') ? existing.startsWith(used) : existing == used; // the code adds the end
            };
            EXPECT_TRUE(std::any_of(english.keyBegin(), english.keyEnd(), isMeant))
                << qPrintable(path) << " asks for " << qPrintable(used);
            ++keys;
        }
    }
    RecordProperty("keys", keys);
}

TEST_F(TextsTest, areThereInEveryLanguageWithTheSamePlaceholders) {
    constexpr int SENTENCE = 4; // words; a shorter text may read the same in two languages
    for (const QString &locale : TranslationManager::SUPPORTED_LOCALE) {
        const Texts texts = textsOf(locale);
        // Equal sizes catch surplus keys and the loop below catches absent ones; together they
        // show that both languages have the same keys.
        EXPECT_EQ(texts.size(), english.size()) << qPrintable(locale) << " has texts that English lacks";
        for (auto text = english.begin(); text != english.end(); ++text) {
            // Only key is a reference; translation is a copy. The map is const, so looking up an
            // absent key gives an empty text and adds no entry.
            const QString &key = text.key(), translation = texts[key];
            EXPECT_FALSE(translation.isEmpty()) << qPrintable(locale) << " lacks " << qPrintable(key);
            EXPECT_EQ(placeholders(translation), placeholders(*text)) << qPrintable(locale + ' ' + key);
            // "Yes" or a name may be equal in both languages, but a text of four words or more
            // that equals the English one counts as untranslated.
            const bool isEnglish = translation == *text && text->split(' ').size() >= SENTENCE;
            EXPECT_FALSE(isEnglish && locale != "en")
                << qPrintable(locale) << " says it in English: " << qPrintable(key);
        }
    }
}

TEST_F(TextsTest, keepFrenchMarksBesideTheirWords) {
    // Finds a mark that follows neither a no-break space nor another mark and stands before a
    // space, a backslash or the end. "Quoi?" is caught; "12:30" passes because a digit follows the
    // colon, and in "?!" only the first mark needs the space.
    const QRegularExpression loose("[^\\x{A0}:!?][:!?](?=\\s|\\\\|$)");
    const Texts french = textsOf("fr");
    for (auto text = french.begin(); text != french.end(); ++text)
        EXPECT_FALSE(text->contains(loose))
            << qPrintable(text.key()) << " lacks a no-break space: " << qPrintable(*text);
}

TEST_F(TextsTest, standInOneFileOnly) {
    for (const QString &locale : TranslationManager::SUPPORTED_LOCALE) {
        QStringList keys;
        for (QDirIterator files(assetPath("texts/" + locale), {"*.xml"}); files.hasNext();)
            keys << all("<key>(.*?)</key>", read(files.next()));
        for (const QString &key : keys)
            EXPECT_EQ(keys.count(key), 1) << qPrintable(locale + ' ' + key);
    }
}

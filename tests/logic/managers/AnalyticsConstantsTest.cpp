/*
 * Compares the event names written in the game's sources with the table of known events. The table
 * is read as text, and each literal passed to a logging call in a .cpp file is looked up in it; a
 * name passed as a constant does not match the pattern.
 */
#include <gtest/gtest.h>
#include <QDirIterator>
#include <QRegularExpression>

namespace {

QString textOf(const QString &path) {
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
}

QStringList matches(const QString &text, const char *pattern) {
    QStringList found;
    for (auto all = QRegularExpression(pattern).globalMatch(text); all.hasNext();)
        found << all.next().captured(1);
    return found;
}

} // namespace

// A misspelt event would be lost without a word.
TEST(AnalyticsConstantsTest, theServiceKnowsEachEventThatTheGameLogs) {
    QStringList known =
        matches(textOf(SOURCE_FOLDER "/logic/managers/AnalyticsConstants.h"), R"rx(_EVENT =\s*"([^"]+)")rx");
    known << "Facebook playing friends - invite clicked"; // told without being in the table
    int logged = 0;
    for (QDirIterator files(SOURCE_FOLDER, {"*.cpp"}, QDir::Files, QDirIterator::Subdirectories); files.hasNext();)
        for (const QString &event : matches(textOf(files.next()), R"rx((?:logEvent|TimedEvent)\(\s*"([^"]+)")rx")) {
            ++logged;
            // A literal may be the beginning of a known name, or a known name followed by a space
            // and more. The space keeps "Quiz" from covering "Quizzes".
            const bool isKnown = std::ranges::any_of(
                known, [&](const QString &name) { return name.startsWith(event) || event.startsWith(name + ' '); });
            EXPECT_TRUE(isKnown) << qPrintable(event);
        }
    // Guards against a folder or pattern that no longer finds anything, since the loop would then
    // pass without a check.
    EXPECT_GT(logged, 20);
}

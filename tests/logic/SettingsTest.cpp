/*
 * Loads settings files written on the spot and checks how their lines are split, what happens to
 * damaged ones and how addresses get or lose their final slash. The last test searches the
 * program's sources for the names of settings and looks each of them up. Complaints are counted
 * through the recorded log lines, so an empty log means that every line or name was accepted.
 */
#include "logic/Settings.h"

#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QDirIterator>
#include <QRegularExpression>
#include <QTemporaryDir>

namespace {

struct SettingsTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    LogLines logged;
    QTemporaryDir folder;

    // Each call overwrites the same file. The QFile closes when it goes out of scope, so the text
    // is completely written before load() opens the returned path.
    QString file(const QByteArray &text) {
        QFile settings(folder.filePath("settings"));
        EXPECT_TRUE(settings.open(QIODevice::WriteOnly));
        settings.write(text);
        return settings.fileName();
    }
};

} // namespace

TEST_F(SettingsTest, aFileOfThePlayersOwnReplacesSomeValues) {
    const QString usual = Settings::instance().value("HELP_URL");
    ASSERT_TRUE(usual.startsWith("http"));
    // Only the first equals sign splits a line, and a # starts a comment only at the front, so the
    // value keeps both "#clips" and "= all". Spaces around name and value are dropped, and an
    // empty value still replaces the usual one.
    Settings::instance().load(file("# mine\n\n  CLIPS_URL = http://host/#clips = all \nFB_APP_ID=\n"));
    EXPECT_EQ(Settings::instance().value("CLIPS_URL"), "http://host/#clips = all");
    EXPECT_EQ(Settings::instance().value("FB_APP_ID"), "");
    EXPECT_EQ(Settings::instance().value("HELP_URL"), usual);
    EXPECT_TRUE(LogLines::lines.isEmpty());
}

TEST_F(SettingsTest, aDamagedFileIsToldAndTheUsualValuesServe) {
    const QString usual = Settings::instance().value("HELP_URL");
    // The first line has no equals sign and the second has unreadable bytes, so each logs one
    // complaint; the third still counts. The file that does not exist adds the third log line.
    Settings::instance().load(file("HELP_URL\n\x01\x02 = \xff\nCLIPS_URL=http://good\n"));
    EXPECT_EQ(Settings::instance().value("HELP_URL"), usual);
    EXPECT_EQ(Settings::instance().value("CLIPS_URL"), "http://good");
    ASSERT_EQ(LogLines::lines.size(), 2);
    EXPECT_TRUE(LogLines::lines[0].endsWith("line 1"));
    Settings::instance().load(folder.filePath("none"));
    EXPECT_EQ(LogLines::lines.size(), 3);
}

TEST_F(SettingsTest, pathsFitBehindAnAddressHoweverItEnds) {
    for (const char *address : {"http://host/clips", "http://host/clips/"}) {
        Settings::instance().set("CLIPS_URL", address);
        EXPECT_EQ(Setting("CLIPS_URL").value(), address);
        EXPECT_EQ(Setting("CLIPS_URL", Setting::WithSlash).value(), "http://host/clips/");
        EXPECT_EQ(Setting("CLIPS_URL", Setting::WithoutSlash).value(), "http://host/clips");
    }
    // An empty address stays empty, because a lone slash would look like an address that has been
    // set.
    Settings::instance().set("CLIPS_URL", "");
    EXPECT_EQ(Setting("CLIPS_URL", Setting::WithSlash).value(), "") << "it is not there";
}

TEST_F(SettingsTest, everySettingThatTheCodeNamesStandsInTheFile) {
    // Finds declarations with a round or curly bracket, such as Setting name("KEY"), and captures
    // the key.
    static const QRegularExpression setting("Setting \\w+[({]\"(\\w+)\"");
    int found = 0;
    for (QDirIterator files(SOURCE_FOLDER, {"*.h", "*.cpp"}, QDir::Files, QDirIterator::Subdirectories);
         files.hasNext();) {
        QFile file(files.next());
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        for (auto names = setting.globalMatch(QString::fromUtf8(file.readAll())); names.hasNext(); ++found)
            Settings::instance().value(names.next().captured(1));
    }
    // Without this bound a pattern that matches nothing would leave the log empty and let the test
    // pass.
    EXPECT_GT(found, 20);
    EXPECT_EQ(LogLines::lines.join('\n'), "");
}

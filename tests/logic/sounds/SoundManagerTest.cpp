/*
 * Checks that effects are heard only while they are switched on, and that each effect declared in
 * the bundler's header has its sound file.
 */
#include "logic/sounds/SoundManager.h"

#include "platform/Assets.h"
#include "support/HeardSounds.h"

#include <gtest/gtest.h>
#include <QFile>
#include <QRegularExpression>

TEST(SoundManager, playsEffectsUntilThePlayerSwitchesThemOff) {
    World world(Clock::Mode::ByHand, {});
    const HeardSounds &heard = HeardSounds::of(world);
    SoundManager::play(SoundBundler::SoundWin);
    SoundManager::instance().setSoundsFX(false);
    SoundManager::play(SoundBundler::SoundWin);
    EXPECT_EQ(heard.names, QStringList("win"));
}

TEST(SoundManager, eachEffectHasItsFile) {
    QFile header(SOURCE_FOLDER "/logic/sounds/SoundBundler.h");
    ASSERT_TRUE(header.open(QIODevice::ReadOnly));
    const QString text = header.readAll();
    // Reads the names from the source text, so a new effect is covered without touching this test
    // as long as it is declared in this form.
    auto effects = QRegularExpression("Sound Sound\\w+ = \"(\\w+)\"").globalMatch(text);
    // Without a match the loop would check nothing and the test would still pass.
    ASSERT_TRUE(effects.hasNext());
    while (effects.hasNext()) {
        const QString file = "sounds/" + effects.next().captured(1) + ".wav";
        EXPECT_TRUE(QFile::exists(assetPath(file))) << qPrintable(file) << " is missing";
    }
}

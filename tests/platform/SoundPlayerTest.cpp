/*
 * Plays the WAV files among the assets and then two files that cannot be played, and collects the
 * failures, which arrive through the clock and not inside play().
 */
#include "platform/media/SoundPlayer.h"
#include "platform/Assets.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QDir>

TEST(SoundPlayer, tellsOfFilesWithoutASound) {
    World world(Clock::Mode::ByHand, {});
    QStringList failures;
    const auto play = [&](const QString &file) {
        SoundPlayer::instance().play({.file = file, .onFailure = [&](const QString &error) { failures << error; }});
    };
    const QStringList sounds = QDir(assetPath("sounds")).entryList({"*.wav"});
    EXPECT_FALSE(sounds.isEmpty());
    for (const QString &name : sounds)
        play(assetPath("sounds/" + name));
    // Advancing by nothing runs what is already due, so a failure of the sounds above would be in
    // the list now.
    world.clock.advance(0);
    EXPECT_EQ(failures, QStringList());

    play("/none.wav");
    play(assetPath("sounds/compose"));
    EXPECT_TRUE(failures.isEmpty()) << "told inside the call";
    world.clock.advance(0);
    EXPECT_EQ(failures.size(), 2);
}

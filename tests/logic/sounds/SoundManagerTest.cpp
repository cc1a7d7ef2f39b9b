#include "logic/sounds/SoundManager.h"

#include "support/HeardSounds.h"

#include <gtest/gtest.h>

TEST(SoundManager, playsEffectsUntilThePlayerSwitchesThemOff) {
    World world(Clock::Mode::ByHand, {});
    const HeardSounds &heard = HeardSounds::of(world);
    SoundManager::play(SoundBundler::SoundWin);
    SoundManager::instance().setSoundsFX(false);
    SoundManager::play(SoundBundler::SoundWin);
    EXPECT_EQ(heard.names, QStringList("win"));
}

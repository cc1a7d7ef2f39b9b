#include "logic/sounds/SoundManager.h"

#include "support/HeardSounds.h"

#include <gtest/gtest.h>

TEST(SoundManager, playsEffectsUntilThePlayerSwitchesThemOff) {
    World world(Clock::Mode::ByHand, {});
    const HeardSounds &heard = HeardSounds::of(world);
    for (int rightAnswers = 0; rightAnswers <= 5; ++rightAnswers) {
        SoundManager::play(SoundBundler::ofCombo(rightAnswers));
        SoundManager::play(SoundBundler::ofEnding(rightAnswers));
    }
    EXPECT_EQ(heard.names.join(' '), "outroclap good endingoneCorrect great endingoneCorrect awesome "
                                     "endingtwothreeCorrect fantastic endingtwothreeCorrect legendary "
                                     "endingfourfiveCorrect");
    SoundManager::instance().setSoundsFX(false);
    SoundManager::play(SoundBundler::SoundWin);
    EXPECT_EQ(heard.names.size(), 11);
}

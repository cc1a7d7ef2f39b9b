#include "logic/sounds/SoundBundler.h"

SoundBundler::Sound SoundBundler::ofCombo(int combo) {
    constexpr Sound SOUNDS[] = {SoundGood, SoundGreat, SoundAwesome, SoundFantastic, SoundLegendary};
    return combo >= 1 && combo <= 5 ? SOUNDS[combo - 1] : nullptr;
}

SoundBundler::Sound SoundBundler::ofEnding(int rightAnswers) {
    return rightAnswers <= 0   ? SoundClap
           : rightAnswers <= 2 ? SoundEndingCorrect
           : rightAnswers <= 4 ? SoundEndingGood
                               : SoundEndingExceptional;
}

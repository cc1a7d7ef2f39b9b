#pragma once

// The sound effects: the names of their files in `assets/sounds/`.
namespace SoundBundler {

using Sound = const char *;

inline constexpr Sound SoundButtonClick = "buttonClick";
inline constexpr Sound SoundPurchase = "purchase";
inline constexpr Sound SoundCamera = "camera";
inline constexpr Sound SoundAchievement = "achievement";
inline constexpr Sound SoundPowerUpCrunch = "powerUpCrunch";

// A quiz
inline constexpr Sound SoundCountDown = "countDown";
inline constexpr Sound SoundWrongAnswer = "wrongAnswer";
inline constexpr Sound SoundGood = "good";
inline constexpr Sound SoundGreat = "great";
inline constexpr Sound SoundAwesome = "awesome";
inline constexpr Sound SoundFantastic = "fantastic";
inline constexpr Sound SoundLegendary = "legendary";
inline constexpr Sound SoundStar1 = "star1";
inline constexpr Sound SoundStar2 = "star2";
inline constexpr Sound SoundStar3 = "star3";
inline constexpr Sound SoundStarLevelUp = "level_up_final";

// Its result
inline constexpr Sound SoundClap = "outroclap";
inline constexpr Sound SoundEndingCorrect = "endingoneCorrect";
inline constexpr Sound SoundEndingGood = "endingtwothreeCorrect";
inline constexpr Sound SoundEndingExceptional = "endingfourfiveCorrect";
inline constexpr Sound SoundEndingSwoosh = "endingSwoosh";
inline constexpr Sound SoundHighScore = "highScore";
inline constexpr Sound SoundNumChange = "numChange";
inline constexpr Sound SoundWin = "win";
inline constexpr Sound SoundCoinDrop = "coinDrop";
inline constexpr Sound SoundLoseCoin = "one_coin_earned";

// The result of a week
inline constexpr Sound SoundFillDiagram = "diagramSound";
inline constexpr Sound SoundPowerUpsWon = "bonusWon";

} // namespace SoundBundler

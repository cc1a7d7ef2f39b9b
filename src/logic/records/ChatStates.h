#pragma once

// What the player may write in a chat, as the screens show it.
namespace ChatStates {

inline constexpr auto DAILY_FREE_MESSAGE = "dailyFreeMessage";
inline constexpr auto UNLIMITED_MESSAGES = "unlimitedMessage";
inline constexpr auto POWERUP_MESSAGE = "powerupMessage";
inline constexpr auto NEED_MORE_MATCHES = "needMoreMatches";
inline constexpr auto USER_BLOCKED = "userBlocked";
inline constexpr auto UNAVAILABLE_OPPONENT = "unavailableOpponent";
inline constexpr auto GAME_OVER = "GameOver";

} // namespace ChatStates

/*
 * String constants to compare with the `error` field of an answer from the server. They are plain
 * `const char *`, so one side of a comparison must be a Qt string or byte array; `==` between two
 * of these would compare addresses.
 */
#pragma once

// Codes with which the game server refuses a request, letter for letter as it sends them.
namespace Errors {

inline constexpr auto UNKNOWN_USER = "UnknownUser";
inline constexpr auto USER_NOT_AUTHENTICATED = "AuthenticationFailed";
// In the answer to the version check this is logged as a warning, any other answer without a
// `serverUrl` as an error.
inline constexpr auto DEPRECATED_VERSION = "DeprecatedVersion";
// The server client also looks for this text in the raw answer, to decide whether the request is
// worth repeating.
inline constexpr auto WRONG_ANSWERS_FORMAT = "WrongAnswersFormat";

inline constexpr auto INVALID_LOGIN = "InvalidLogin";
inline constexpr auto INVALID_EMAIL = "InvalidEmail";
inline constexpr auto WRONG_PASSWORD_HASH = "WrongPasswordHash";
inline constexpr auto LOGIN_ALREADY_EXIST = "LoginAlreadyExist";
inline constexpr auto EMAIL_ALREADY_EXIST = "EmailAlreadyExist";

inline constexpr auto NOT_ENOUGH_CASH = "NotEnoughCash";
inline constexpr auto GENRE_ALREADY_OWNED = "GenreAlreadyOwned";

inline constexpr auto TOO_MANY_TYPES_TO_CREATE_QUIZ = "TooManyTypesToCreateQuiz";
inline constexpr auto RANDOM_OPPONENT_FAILED = "RandomOpponentFailed";
// The spelling of this text and the next is part of the code that is compared, so it must stay as
// it is.
inline constexpr auto UNKNOWN_OPPONENT = "UnkownOpponent";
inline constexpr auto UNKNOWN_PLAYERS = "UnkownPlayers";
inline constexpr auto NOT_USER_TURNS = "NotUserTurn";
inline constexpr auto PVP_DELETED = "PvpDeleted";
inline constexpr auto MISSING_GENRE = "MissingGenre";
inline constexpr auto TOO_MANY_OPPONENTS = "TooManyOpponents";
inline constexpr auto OPPONENT_TOO_MANY_OPPONENTS = "OpponentTooManyOpponents";

// For these the player reads the same as for an unknown one.
inline constexpr auto NO_EMAIL = "NoEmail";
inline constexpr auto NO_DEVICE_TYPE = "NoDeviceType";
inline constexpr auto NO_FACEBOOK_ID = "NoFacebookId";
inline constexpr auto NO_FACEBOOK_NAME = "NoFacebookName";
inline constexpr auto NO_USER_ID = "NoUserId";
inline constexpr auto NO_PASSWORD_HASH = "NoPasswordHash";
inline constexpr auto USER_ALREADY_EXIST = "UserAlreadyExist";
inline constexpr auto EMAIL_AND_USER_ALREADY_EXIST = "EmailAndLoginAlreadyExist";
inline constexpr auto CREATION_ERROR = "CreationError";
inline constexpr auto INSERTION_ERROR = "InsertionError";
inline constexpr auto UPDATE_ERROR = "UpdateError";
inline constexpr auto NOT_ENOUGH_POWER_UP = "NotEnoughPowerUp";
inline constexpr auto NOT_ENOUGH_ANSWERS = "NotEnoughAnswers";
inline constexpr auto QUIZ_NOT_FOUND = "QuizNotFound";
inline constexpr auto WRONG_QUIZ_STATE = "WrongQuizState";
inline constexpr auto UNKNOWN_QUIZ_STATE = "UnknownQuizState";
// The client makes this one itself, too: an empty answer to `sendMessage` is handed over as this
// error.
inline constexpr auto WRONG_CHAT_STATUS = "WrongChatStatus";
inline constexpr auto INVALID_MESSAGE = "InvalidMessage";

} // namespace Errors

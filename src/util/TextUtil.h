#pragma once
#include <QString>

// What players may type as their names and addresses.
namespace TextUtil {

// As in `TypingRules::setCharacters`.
inline constexpr auto USERNAME_CHARACTERS = "a-zA-Z_0-9", EMAIL_CHARACTERS = "^ ,";
inline constexpr int USERNAME_MAX_CHARS = 12;

// Whether a field for names and addresses corrects what is typed: the keyboards of older systems put in capitals and
// blanks by themselves.
bool canForceLowerCase();

// Takes out what no name of a player may hold.
QString parseLogin(const QString &text);

} // namespace TextUtil

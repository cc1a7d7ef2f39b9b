#pragma once
#include "state/State.h"

// How the platform tells of its records.
namespace backend::shapes {

inline constexpr auto APP = "Trivella";

// A user as everybody sees them, and as they see themselves.
QJsonObject user(const Player &player);
QJsonObject me(const Player &player);

QJsonObject message(const Message &message);
// With the last message of its chat.
QJsonObject contact(const Contact &contact, const QString &viewer);

// Addresses that the player has not verified yet.
QJsonObject reminders(const Player &player);

} // namespace backend::shapes

#pragma once
#include <QString>

// Opens a page or an app outside the game. Without an address the player is told that this device has no such thing;
// the name is the one on its sign, the same in every language.
void openOutside(const QString &address, const QString &name);

#pragma once
#include <QString>

// Where players like somebody. Without an id there is no such page, and the player is told so.
void openFacebookPage(const QString &id);

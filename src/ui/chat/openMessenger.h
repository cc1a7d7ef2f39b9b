#pragma once
#include <QString>

class PvPStatus;

// The sibling messenger, where it knows this opponent on its conversation with them. The reference says in the
// analytics where the player came from.
void openMessenger(const PvPStatus &challenge, const QString &trackingRef);

#pragma once
#include <QString>

class PvPStatus;

// One of the `ChatStates`: whether the player may write to this opponent, and what it costs. The next message may be
// paid for already.
QString composerState(const PvPStatus &challenge, bool isUserVip, bool isPaid = false);

#pragma once
#include "logic/records/Lists.h"

// Players whom the game server suggests.
struct MatchProxy {
    OpponentList bestMatchesDetails = emptyList<OpponentDetails>();
    OpponentList newChallengesDetails = emptyList<OpponentDetails>();
};

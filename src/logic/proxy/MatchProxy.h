#pragma once
#include "logic/proxy/Watched.h"
#include "logic/records/Lists.h"

// Players whom the game server suggests.
struct MatchProxy {
    Watched<OpponentList> bestMatchesDetails = emptyList<OpponentDetails>();
    Watched<OpponentList> newChallengesDetails = emptyList<OpponentDetails>();
};

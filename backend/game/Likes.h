#pragma once
#include "Call.h"

namespace backend {

// The films that players like.
void addLikes(Operations &game, State &state);

} // namespace backend

#pragma once
#include "Call.h"
#include "facebook/Facebook.h"

namespace backend {

// The other users of the platform: looked up, searched for, suggested.
void addPeople(Operations &platform, State &state, const Facebook &facebook);

} // namespace backend

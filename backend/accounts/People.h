#pragma once
#include "Call.h"

namespace backend {

// The other users of the platform: looked up, searched for, suggested.
void addPeople(Operations &platform, State &state);

} // namespace backend

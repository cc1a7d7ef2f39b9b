#pragma once
#include "lumosdk/utils/Future.h"

// Works through a long list for the signed-in user without holding a frame back: a part of it at once, the others in
// later turns of the event loop. Succeeds after the last item. Stops, and fails, when that user logs out meanwhile.
Future<> inTurns(size_t count, std::function<void(size_t)> work);

#pragma once
#include "platform/display/Node.h"

// The name of the game in lights, as wide as the stage. The premium edition bears a badge.
NodePtr topBanner();

#pragma once
#include "platform/display/Node.h"

// The root of the display, and the picture of what it shows.
class Stage {
public:
    Stage();
    const NodePtr root;
};

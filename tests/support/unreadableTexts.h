#pragma once
#include "platform/display/Node.h"

#include <string>

// The texts below this node that a player could not read, a line each: keys and placeholders, letters that are too
// small, and what does not fit into its field.
std::string unreadableTexts(const Node &node);

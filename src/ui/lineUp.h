#pragma once
#include "platform/display/Node.h"

// Puts things side by side round a middle, such as a label and the arrow after it. Texts become as wide as their words.
void lineUp(const std::vector<Node *> &things, double gap, double middle);

#pragma once
#include "platform/display/Node.h"

class Text;

// Puts things side by side round a middle, such as a label and the arrow after it. Texts become as wide as their words.
void lineUp(const std::vector<Node *> &things, double gap, double middle);
// Puts texts one below the other round a middle, however many lines each of them needs.
void stackUp(const std::vector<Text *> &texts, double gap, double middle);

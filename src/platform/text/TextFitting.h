#pragma once
#include "platform/text/Text.h"

// Make the current text smaller in up to so many steps, until it fits into its box. Later texts begin at full size.
void reduceFontSizeIfWidthTooBig(Text &field, int maxIteration = 5);
void reduceFontSizeIfHeightTooBig(Text &field, int maxIteration = 5);

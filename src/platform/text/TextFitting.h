#pragma once
#include "platform/text/Text.h"

// Make the current text smaller in up to so many steps, until it fits into its box. Later texts begin at full size.
void reduceFontSizeIfWidthTooBig(Text &field, int maxIteration = 5);
void reduceFontSizeIfHeightTooBig(Text &field, int maxIteration = 5);

// Ends a text that is too wide with "...", in up to so many steps.
void cutTextAndAddSuspensionPointsIfWidthTooBig(Text &field, int maxIteration = 2);
// Moves the field so that its letters stand in the middle of where it was.
void verticalCenterTextfield(Text &field);
// Moves the field so that it ends where one of this height would.
void baseAlignTextfield(Text &field, double textfieldHeight);

#pragma once
#include "clips/ZefTextField.h"

// Shows what is known already, or else a hint, which goes as the player begins to type.
void showEntry(ZefTextField &field, const QString &known, const QString &hintKey);
// What the field says. A hint is nothing.
QString entryOf(const ZefTextField &field);

void prepareEmailEntry(ZefTextField &field);

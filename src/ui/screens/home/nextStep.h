#pragma once
#include "clips/PvpListElement.h"

class PvPStatus;

// What the player can do next in a game against somebody, or that there is nothing to do.
PvpListElement::State nextStep(const PvPStatus &challenge);
// Says it on the button of the cell.
void writeNextStep(PvpListElement &cell);

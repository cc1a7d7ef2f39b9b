#pragma once
#include "Sheets.h"

// Shows what another app would send, and notes it when the player does send it.
void offerToSend(const Sheet &sheet);

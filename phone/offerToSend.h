#pragma once
#include "Sheets.h"

// Shows what an app would send, and notes it when the player does send it.
void offerToSend(const Sheet &sheet);

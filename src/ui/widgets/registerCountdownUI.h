#pragma once
#include "util/Context.h"

class Clip;

// The panel shows how long the weekly tournament lasts, until the scope ends. It hides the numbers while nobody knows.
void registerCountdownUI(Context &scope, Clip &panel);
// The same for the time until the server suggests other opponents.
void registerBestMatchesClockUI(Context &scope, Clip &panel);

#pragma once

// Plays an evening of a new player and tells what its most expensive frame cost, mostly the first one of a new screen,
// and the frames that come again and again, by what moved in them: in plain copies of the window.
void measureEvening();

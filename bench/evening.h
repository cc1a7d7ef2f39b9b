#pragma once

// Plays an evening of a new player and tells which of its frames cost more than 10 plain copies of the window, by what
// moved in them.
void measureEvening();

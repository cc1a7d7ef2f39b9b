#pragma once

// What it takes to start the game, up to its first screen. 100 ms of the processor are the limit.
void measureStart();

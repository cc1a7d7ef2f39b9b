#pragma once

// Lists of 50 and of 5,000 friends, opponents and liked films: how long the processor takes to open them, and what
// scrolling costs.
void measurePeople();

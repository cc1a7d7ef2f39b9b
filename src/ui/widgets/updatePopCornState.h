#pragma once

class Clip;

// The bag of popcorn for so many power-ups: full from three on, and empty without any.
void updatePopCornState(Clip &icon, int count);

#pragma once
#include <array>

// Changes the colours of all that a node shows: each channel times a factor plus an offset, clamped at the end.
struct Tint {
    std::array<float, 3> factor = {1, 1, 1}; // red, green, blue
    std::array<float, 3> offset = {0, 0, 0}; // in steps of 1/255
    bool isGrey = false;                     // each colour is made the mean of all three before

    bool operator==(const Tint &) const = default;
    bool isPlain() const { return *this == Tint{}; }
};

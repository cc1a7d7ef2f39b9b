#pragma once
#include <array>

// Changes the colours of all that a node shows: each channel times a factor plus an offset, both clamped at the end.
struct Tint {
    std::array<float, 4> factor = {1, 1, 1, 1}; // red, green, blue, alpha
    std::array<float, 4> offset = {0, 0, 0, 0}; // in steps of 1/255

    bool operator==(const Tint &) const = default;
    bool isPlain() const { return *this == Tint{}; }
    // What a child with this tint looks like in a parent with the other one.
    Tint within(const Tint &outer) const {
        Tint both;
        for (size_t i = 0; i < 4; ++i) {
            both.factor[i] = factor[i] * outer.factor[i];
            both.offset[i] = offset[i] * outer.factor[i] + outer.offset[i];
        }
        return both;
    }
};

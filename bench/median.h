/*
 * Finds a median by partial sorting; an even count gives the upper middle value, and the list must
 * not be empty.
 */
#pragma once
#include <algorithm>
#include <vector>

inline double median(std::vector<double> values) {
    const auto middle = values.begin() + std::ptrdiff_t(values.size() / 2);
    std::ranges::nth_element(values, middle);
    return *middle;
}

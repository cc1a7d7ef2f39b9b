#pragma once
#include <ctime>

// In milliseconds, of this program with all its threads. Others use the processor as well.
inline double processorTime() {
    return 1e3 * double(std::clock()) / CLOCKS_PER_SEC;
}

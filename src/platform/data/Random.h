#pragma once
#include "platform/World.h"

#include <QRandomGenerator>
#include <vector>

// The world's one source of chance. A test that seeds it gets the same run each time.
class Random {
public:
    // Uniform in [0, 1).
    static double next() { return World::current().get<Random>()._generator.generateDouble(); }
    // From 0 on.
    static size_t below(size_t count) { return size_t(next() * double(count)); }
    // Each order is as likely as any other.
    template <class T> static std::vector<T> shuffleArray(std::vector<T> input) {
        for (size_t left = input.size(); left > 1; --left)
            std::swap(input[left - 1], input[below(left)]);
        return input;
    }
    static void seed(quint32 seed) { World::current().get<Random>()._generator.seed(seed); }

private:
    QRandomGenerator _generator = QRandomGenerator::securelySeeded();
};

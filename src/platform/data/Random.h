#pragma once
#include "platform/World.h"

#include <QRandomGenerator>

// The world's one source of chance. A test that seeds it gets the same run each time.
class Random {
public:
    // Uniform in [0, 1).
    static double next() { return World::current().get<Random>()._generator.generateDouble(); }
    static void seed(quint32 seed) { World::current().get<Random>()._generator.seed(seed); }

private:
    QRandomGenerator _generator = QRandomGenerator::securelySeeded();
};

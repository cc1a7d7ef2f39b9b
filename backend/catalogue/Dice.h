#pragma once
#include "platform/data/Random.h"

namespace backend {

// Chance for the algorithms of `std`; a test that seeds `Random` gets the same again.
inline QRandomGenerator dice() {
    return QRandomGenerator(quint32(Random::next() * std::numeric_limits<quint32>::max()));
}

template <class List> void shuffle(List &list) {
    std::shuffle(list.begin(), list.end(), dice());
}

} // namespace backend

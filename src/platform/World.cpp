/*
 * Keeps worlds as a chain: a new one becomes current and remembers the previous, which its
 * destructor restores. They must therefore end in reverse order.
 */
#include "platform/World.h"

namespace {
World *currentWorld = nullptr;
}

World::World(Clock::Mode mode, QString folder)
    : dataFolder(std::move(folder))
    , clock(mode)
    , frames(clock)
    , _outer(std::exchange(currentWorld, this)) {}

World::~World() {
    // A destructor may still ask for objects; one made then is ended by a later turn.
    while (!_objects.empty()) {
        const auto last = std::move(_objects.back().pointer);
        _objects.pop_back(); // before it ends, so that nobody finds it half destroyed
    }
    currentWorld = _outer;
}

World &World::current() {
    Q_ASSERT_X(currentWorld, "World", "nothing can run outside a world");
    return *currentWorld;
}

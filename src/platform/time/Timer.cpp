/*
 * Counts the ticks of a repeating clock task and ends it when the total is reached.
 */
#include "platform/time/Timer.h"

#include "platform/World.h"

void Timer::start() {
    if (!_slot)
        _slot = World::current().clock.every(_interval, [this] { tick(); });
}

void Timer::stop() {
    if (const auto slot = std::exchange(_slot, nullptr))
        slot->remove();
}

void Timer::reset() {
    stop();
    _count = 0;
}

void Timer::tick() {
    ++_count;
    // Outlives the timer, so that it can still be asked when a listener has destroyed that.
    const SlotPtr running = _slot;
    ticked.dispatch();
    if (running->isRemoved()) // a listener has stopped or destroyed the timer
        return;
    if (_total > 0 && _count >= _total) {
        // Stopped first, so that a listener of completed can start it anew.
        stop();
        completed.dispatch();
    }
}

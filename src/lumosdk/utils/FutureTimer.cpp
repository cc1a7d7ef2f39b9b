/*
 * Counts down on the clock of the current world and succeeds when no time is left. Copies share
 * the outcome and the remaining time.
 */
#include "lumosdk/utils/FutureTimer.h"

#include "platform/World.h"

FutureTimer::FutureTimer(double milliseconds)
    : _run(std::make_shared<Run>(Run{milliseconds})) {}

FutureTimer FutureTimer::delay(double milliseconds) {
    FutureTimer timer(milliseconds);
    timer.start();
    return timer;
}

void FutureTimer::start() {
    if (!_run->slot.expired() || isComplete())
        return;
    Clock &clock = World::current().clock;
    _run->startedAt = clock.now();
    _run->slot = clock.after(_run->remaining, [self = *this]() mutable { self.stop(); });
}

void FutureTimer::pause() {
    const SlotPtr slot = _run->slot.lock();
    if (!slot)
        return;
    // With 1000 to go and a pause after 300, the next start() asks the clock for 700.
    _run->remaining -= World::current().clock.now() - _run->startedAt;
    if (_run->remaining <= 0)
        return stop();
    _run->slot.reset();
    slot->remove();
}

// Does nothing to a paused timer, whose slot is already empty.
void FutureTimer::stop() {
    if (const SlotPtr slot = std::exchange(_run->slot, {}).lock()) {
        const FutureTimer keep = *this; // removing the slot lets go of the copy that it holds
        slot->remove();
        keep.complete();
    }
}

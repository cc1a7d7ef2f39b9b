#pragma once
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/events/Slot.h"

// Succeeds when its time has passed; while it is paused, the time stands still.
class FutureTimer final : public Future<> {
public:
    explicit FutureTimer(double milliseconds);
    // One that is running already.
    static FutureTimer delay(double milliseconds);

    void start();
    void pause();
    // Ends a running timer before its time.
    void stop();

private:
    struct Run {
        double remaining, startedAt = 0;
        std::weak_ptr<Slot> slot = {}; // the clock's, which holds the timer
    };
    std::shared_ptr<Run> _run;
};

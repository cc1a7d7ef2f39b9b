/*
 * Calls a function for the indexes from 0 to `count` - 1 in parts, the first at once and the
 * others from the clock. The shared `Work` carries the position from part to part.
 */
#include "lumosdk/services/client/inTurns.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "platform/World.h"

namespace {

constexpr size_t PART = 400; // some milliseconds for records

struct Work {
    const size_t count;
    const std::function<void(size_t)> work;
    const LumoMe *const me = Lumo::me();
    const TriggerFuture<> done = {};
    size_t next = 0;
};

// Checks the user before each part. 900 items take three parts: 400, 400 and 100.
void goOn(const std::shared_ptr<Work> &list) {
    if (Lumo::me() != list->me)
        return list->done.fail(LumoSdkErrors::REQUEST_PURGED);
    for (const size_t end = std::min(list->count, list->next + PART); list->next < end; ++list->next)
        list->work(list->next);
    // An empty list completes here in the first call.
    if (list->next == list->count)
        list->done.complete();
    else
        World::current().clock.after(0, [list] { goOn(list); });
}

} // namespace

Future<> inTurns(size_t count, std::function<void(size_t)> work) {
    const auto list = std::make_shared<Work>(Work{count, std::move(work)});
    goOn(list);
    return list->done;
}

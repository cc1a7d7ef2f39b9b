/*
 * Lets equal requests share one answer by keeping a list of those that have not ended.
 */
#include "lumosdk/server/RequestQueue.h"

LumoURLRequest RequestQueue::send(const LumoURLRequest &request, double timeout) {
    for (const LumoURLRequest &other : _underWay)
        if (!other.hasEnded() && other.isLike(request))
            return other;
    _underWay.push_back(request);
    // Registered before the sending, so that a request which ends at once also leaves the list.
    // The queue must outlive its requests, as the callback holds `this`.
    request.onResult([this] { std::erase_if(_underWay, std::mem_fn(&LumoURLRequest::hasEnded)); });
    request.send(timeout);
    return request;
}

void RequestQueue::purge() {
    // The list is emptied, so an equal call after the log-out is sent anew and does not join a
    // purged one.
    for (const LumoURLRequest &request : std::exchange(_underWay, {}))
        request.purge();
}

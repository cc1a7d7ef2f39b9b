#pragma once
#include "lumosdk/server/LumoURLRequest.h"

#include <vector>

// Requests of a signed-in user that are under way.
class RequestQueue {
public:
    // Sends it, unless an equal one is under way, whose answer then serves both. Gives the one that was sent.
    LumoURLRequest send(const LumoURLRequest &request, double timeout);
    // For a log-out: what is under way still reaches the server, but its answers count for nothing.
    void purge();

private:
    std::vector<LumoURLRequest> _underWay;
};

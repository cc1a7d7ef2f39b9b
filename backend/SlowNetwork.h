#pragma once
#include "support/HttpServer.h"

namespace backend {

// The way from the servers to a phone that is out and about: answers take their time, and some are lost after their
// request took effect. The same seed brings the same again.
class SlowNetwork {
public:
    explicit SlowNetwork(quint32 seed = 1)
        : _seed(seed) {}

    using Answer = HttpServer::Answer;
    Answer carry(const HttpServer::Request &request, const Answer &answer);

private:
    bool isLost(const HttpServer::Request &request, double chance);

    const quint32 _seed;
    std::map<QString, int> _asked; // how often, by path
    std::vector<HttpServer::Request> _lostAgain;
};

} // namespace backend

#include "SlowNetwork.h"

#include "accounts/LiveChannels.h"
#include "logic/records/quizSize.h"

#include <QRandomGenerator>

namespace backend {

HttpServer::Answer SlowNetwork::carry(const HttpServer::Request &request, const Answer &answer) {
    constexpr double LIVE = 400, SHORTEST = 800, LONGEST = 3000, HITCH = 8000; // milliseconds
    constexpr double HITCHES = 0.05, SILENCES = 0.5;
    if (request.path == LiveChannels::PATH)
        return answer.changed([](const Answer &made) { return made.late(LIVE); });

    // Requests that are sent together arrive in any order, so chance goes by what is asked for, and how often.
    const QString turn = request.path + QString::number(++_asked[request.path]);
    QRandomGenerator chance(_seed + qChecksum(turn.toUtf8()));
    const double time = chance.generateDouble() < HITCHES ? HITCH : SHORTEST + chance.bounded(LONGEST - SHORTEST);
    const bool isSilent = chance.generateDouble() < SILENCES; // otherwise the connection ends
    const bool isGone = isLost(request, chance.generateDouble());
    // The films of a quiz are loaded together and share the line.
    const double perByte = request.path.startsWith("/clips/") ? QUESTIONS_OF_QUIZ / 300. : 0;
    // Qt by itself sends a GET again whose answer has not begun.
    const int end = request.method == "GET" ? 0 : Answer::FIRST;
    return answer.changed([=](const Answer &made) {
        const Answer late = made.late(time + perByte * double(made.size()));
        return !isGone ? late : isSilent ? late.stalledAt(Answer::FIRST) : late.cutAt(end);
    });
}

bool SlowNetwork::isLost(const HttpServer::Request &request, double chance) {
    constexpr double LOSSES = 1. / 40;
    const auto isSame = [&](const HttpServer::Request &one) {
        return one.method == request.method && one.path == request.path && one.fields == request.fields;
    };
    if (std::erase_if(_lostAgain, isSame) > 0)
        return true;
    // The client sends a request once more by itself, and would notice nothing if that were always answered. Only films
    // and pictures, which have no fields, it leaves to the player.
    if (chance < LOSSES / 2 && !request.fields.isEmpty())
        _lostAgain.push_back(request);
    return chance < LOSSES;
}

} // namespace backend

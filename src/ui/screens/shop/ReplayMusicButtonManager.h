#pragma once
#include "platform/World.h"

#include <QJsonArray>

class Clip;

// Samples of the films on the page of a playlist. No film comes with one yet: the keys stay hidden, and what was heard
// is an empty list.
class ReplayMusicButtonManager {
public:
    static ReplayMusicButtonManager &instance() { return World::current().get<ReplayMusicButtonManager>(); }

    void onPlayMusicButtonClick(Clip &) {}
    void stopSongPlayback() {}
    // What was heard since the last call, for the game server.
    QJsonArray getPlayBackTrackingInfo() { return std::exchange(_heard, {}); }

private:
    QJsonArray _heard;
};

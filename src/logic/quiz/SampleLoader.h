#pragma once
#include "util/Context.h"

class Game;
class Quiz;

// Loads the clips of a quiz ahead, and asks the player when that takes long. The loading screen counts along.
class SampleLoader final {
public:
    explicit SampleLoader(Game &game)
        : _game(game) {}

    void loadSamples(const Quiz &quiz);
    // The loading screen has just come, and counts from the beginning. What has failed meanwhile is loaded anew.
    void refreshLoadingCount() const;

    Signal<> loaded; // all of them

private:
    void onVideoLoaded();
    void onFailed();
    void onTakingTooLong();
    void waitForSongsDL();
    bool hasLoadedEverything() const { return _videoCount > 0 && _videoLoadedCount == _videoCount; }

    Game &_game;
    int _videoCount = 0, _videoLoadedCount = 0;
    double _startedAt = 0; // by the clock
    bool _isAsking = false, _hasFailed = false;
    SlotPtr _patience;
    Context _life;
};

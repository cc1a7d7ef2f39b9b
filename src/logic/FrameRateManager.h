#pragma once
#include "platform/clips/Clip.h"

// Plays clips more slowly than drawn: one frame of theirs takes so many frames of the stage.
class FrameRateManager {
public:
    explicit FrameRateManager(int framesToSkip = 2)
        : _framesToSkip(framesToSkip) {}
    ~FrameRateManager() { destroy(); }
    FrameRateManager(const FrameRateManager &) = delete;

    void init();
    void destroy();
    void setFramesToSkip(int skip) { _framesToSkip = skip; }
    // From its first frame on, and over and over again.
    void add(const std::shared_ptr<Clip> &clip);

private:
    void step();

    int _framesToSkip, _count = 0;
    std::vector<std::weak_ptr<Clip>> _clips;
    SlotPtr _frames;
};

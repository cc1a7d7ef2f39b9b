/*
 * Moves its clips on by hand, counting the frames of the stage. It holds them weakly, so a clip
 * can go away at any time and is then passed over.
 */
#include "logic/FrameRateManager.h"

#include "logic/Logger.h"
#include "platform/World.h"

void FrameRateManager::init() {
    // A repeated `init` also drops the clips, which must then be added again.
    destroy();
    _frames = World::current().frames.onFrame([this] { step(); });
    Logger::info("FrameRateManager created");
}

void FrameRateManager::destroy() {
    if (!_frames)
        return;
    std::exchange(_frames, nullptr)->remove();
    _clips.clear();
    _count = 0;
    Logger::info("FrameRateManager destroyed");
}

void FrameRateManager::add(const std::shared_ptr<Clip> &clip) {
    clip->gotoAndStop(1);
    _clips.push_back(clip);
}

void FrameRateManager::step() {
    if (_count == 0)
        for (const auto &each : _clips)
            if (const auto clip = each.lock())
                clip->gotoAndStop(clip->currentFrame() % clip->totalFrames() + 1);
    // With 2, the count goes 0, 1, 0, and the clips move on every second frame. The `max` prevents
    // a division by zero.
    _count = (_count + 1) % std::max(_framesToSkip, 1);
}

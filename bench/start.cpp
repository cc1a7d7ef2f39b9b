/*
 * Measures the processor time from an empty folder and a new world to the first drawn frame, and
 * prints it before anything is torn down.
 */
#include "start.h"

#include "main/Main.h"
#include "processorTime.h"

#include <cstdio>
#include <QTemporaryDir>

void measureStart() {
    const double begin = processorTime();
    {
        const QTemporaryDir folder;
        World world(Clock::Mode::ByHand, folder.path());
        Stage stage;
        Main main(stage);
        world.frames.setRate(Frames::USUAL_RATE);
        // One millisecond more than a frame, so that rounding down cannot leave the clock short of
        // it: a rate of 60 would give 17 and not 16.
        world.clock.advance(1000 / Frames::USUAL_RATE + 1);
        stage.draw();
        std::printf("start %.0f ms\n", processorTime() - begin);
    }
}

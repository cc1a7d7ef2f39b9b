#include "start.h"

#include "main/Main.h"

#include <cstdio>
#include <ctime>
#include <QTemporaryDir>

void measureStart() {
    const auto former = qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &) {});
    const std::clock_t begin = std::clock(); // of the processor, which others use as well
    {
        const QTemporaryDir folder;
        World world(Clock::Mode::ByHand, folder.path());
        Stage stage;
        Main main(stage);
        world.frames.setRate(Frames::USUAL_RATE);
        world.clock.advance(1000 / Frames::USUAL_RATE + 1);
        stage.draw();
        std::printf("start %.0f ms\n", 1e3 * double(std::clock() - begin) / CLOCKS_PER_SEC);
    }
    qInstallMessageHandler(former);
}

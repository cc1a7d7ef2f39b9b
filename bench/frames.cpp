/*
 * Times a step together with the drawing of the stage and divides that by the time of one plain
 * copy of the finished frame, so the results are ratios and not milliseconds. The table of scenes
 * and the dragged list both end in the same function on a Stage and differ in the step they hand
 * in. Both reach for World::current(), so the caller must have made a World before.
 */
#include "frames.h"

#include "median.h"
#include "platform/display/Stage.h"
#include "platform/input/Touches.h"
#include "platform/World.h"
#include "processorTime.h"
#include "Scenes.h"
#include "util/UIUtils.h"

#include <cstdio>

namespace {

// Takes 300 samples, so that a few frames that are slow by chance do not move the result. The
// index lets the work start over at intervals, as the dragging does.
double medianTime(const std::function<void(int)> &work) {
    std::vector<double> times;
    for (int i = 0; i < 300; ++i) {
        const double start = processorTime();
        work(i);
        times.push_back(processorTime() - start);
    }
    return median(std::move(times));
}

double copiesPerFrame(const Scene &scene, QSize size) {
    Stage stage(size);
    UIUtils::setStage(stage.root, size);
    Node &screen = *stage.root->addNew<Node>();
    screen.scaleX = screen.scaleY = UIUtils::widthRatio();
    // The scene is given the height in its own units, hence the division by the scale.
    const auto step = scene.build(screen, size.height() / screen.scaleY);
    return copiesPerFrame(stage, [&](int i) {
        step(i);
        World::current().frames.ended.dispatch();
    });
}

} // namespace

double copiesPerFrame(Stage &stage, const std::function<void(int)> &step) {
    const double frame = medianTime([&](int i) {
        step(i);
        stage.draw();
    });
    // The memcpy below reads as many bytes as this image has, so the frame of the stage must have
    // the same size and as many bytes a pixel.
    QImage copy(stage.size(), QImage::Format_RGB32);
    return frame /
           medianTime([&](int) { std::memcpy(copy.bits(), stage.frame().constBits(), size_t(copy.sizeInBytes())); });
}

double copiesPerDraggedFrame(Stage &stage, double way) {
    constexpr int FRAMES = 30;
    Touches touches(stage.root, stage.size().width());
    World &world = World::current();
    const double unit = stage.size().width() / 640.;
    return copiesPerFrame(stage, [&](int frame) {
        // With a way of -17 the finger starts at 780, stands at 780 - 29 * 17 = 287 in frame 29,
        // and is pressed anew at 780 in frame 30.
        const double moved = frame % FRAMES * way;
        const QPointF finger(200 * unit, ((way < 0 ? 780 : 200) + moved) * unit);
        if (frame % FRAMES == 0) {
            touches.cancel();
            touches.press(finger);
        }
        touches.move(finger);
        world.clock.advance(1000 / world.frames.displayRate);
    });
}

void measureFrames() {
    for (const QSize size : {QSize(640, 960), QSize(1536, 2048)})
        for (const Scene &scene : Scene::ALL)
            std::printf("%s %dx%d %.1f\n", scene.name, size.width(), size.height(), copiesPerFrame(scene, size));
}

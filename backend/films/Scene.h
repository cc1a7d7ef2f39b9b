#pragma once
#include "catalogue/Film.h"
#include "films/Drawing.h"

namespace backend {

// What is seen of a film: its setting at its hour and in its weather, with the things that its title speaks of.
class Scene {
public:
    static constexpr int FRAMES = 240;
    static constexpr QSize SIZE{596, 446};

    enum Credits { WithCredits, WithoutCredits };
    Scene(const Film &film, Credits credits);

    const QImage &nextFrame() { return _drawing.next(); }
    // One picture that stands for the film, with its hero in the middle: a poster, or the cover of a playlist.
    enum Shape { Upright, Square };
    QImage poster(Shape shape);

private:
    // How far right the film's hero is: its extras, or what the setting points out.
    int hero() const;

    Drawing _drawing;
};

} // namespace backend

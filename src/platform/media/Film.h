#pragma once
#include "platform/events/Signal.h"

#include <QImage>

// One film, opened at its first picture, and silent until somebody wants to hear it.
// Its signals come from the event loop. Whoever hears them keeps it until they are over.
class Film {
public:
    Film() = default;
    virtual ~Film() = default;
    Film(const Film &) = delete;

    // Beyond its end it shows its last picture.
    virtual void playFrom(double milliseconds) = 0;
    virtual void pause() = 0;
    virtual void setSilent(bool silent) = 0;

    Signal<const QImage &> picture;
    Signal<> ended, failed;
};

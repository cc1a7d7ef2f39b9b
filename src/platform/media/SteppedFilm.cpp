/*
 * Acts out a film with two timers of the clock, one for its only picture or its failure, the other
 * for its end.
 */
#include "platform/media/SteppedFilm.h"

#include "platform/World.h"

SteppedFilm::SteppedFilm(const QByteArray &bytes) {
    _opening = World::current().clock.after(0, [this, isThere = !bytes.isEmpty()] {
        if (!isThere)
            return failed.dispatch();
        QImage still(596, 446, QImage::Format_RGB32); // as large as those of real films
        still.fill(QColor("#2B4C5E"));
        picture.dispatch(still);
    });
}

SteppedFilm::~SteppedFilm() {
    // Both callbacks hold this, so neither may outlive the film.
    _opening->remove();
    pause();
}

// Starting at 4000 sets the end 6000 milliseconds ahead. The former end is dropped first, or ended
// would come twice.
void SteppedFilm::playFrom(double milliseconds) {
    pause();
    _end = World::current().clock.after(LENGTH - milliseconds, [this] { ended.dispatch(); });
}

void SteppedFilm::pause() {
    if (_end)
        _end->remove();
}

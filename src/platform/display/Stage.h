#pragma once
#include "platform/display/Arrivals.h"
#include "platform/display/PictureAlbum.h"
#include "platform/events/Slot.h"

// The root of the display, and the picture of what it shows. Its units are the pixels that the game counts in.
class Stage {
public:
    explicit Stage(QSize size = {640, 960});
    ~Stage();
    Stage(const Stage &) = delete;

    const NodePtr root;

    QSize size() const { return _size; }
    const QImage &frame() const { return _frame; }
    // For a window that has more or fewer pixels than the stage has units.
    void setFrameSize(QSize pixels);
    enum class Pace { AtOnce, InSteps };
    // Brings the picture up to date and tells which parts of it have changed. In steps, a new screen takes a few
    // frames, since none has time for all of it, and is told of once it is whole.
    std::vector<QRect> draw(Pace pace = Pace::AtOnce);

private:
    const QSize _size;
    QImage _frame;
    bool _isBlank = true;
    DrawList _shown; // its nodes may be gone
    PictureAlbum _album;
    Arrivals _arrivals;
    QRegion _untold;
    SlotPtr _catchingUp;
};

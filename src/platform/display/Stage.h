#pragma once
#include "platform/display/DrawList.h"

// The root of the display, and the picture of what it shows. Its units are the pixels that the game counts in.
class Stage {
public:
    explicit Stage(QSize size = {640, 960});
    Stage(const Stage &) = delete;

    const NodePtr root;

    QSize size() const { return _size; }
    const QImage &frame() const { return _frame; }
    // For a window that has more or fewer pixels than the stage has units.
    void setFrameSize(QSize pixels);
    // Brings the picture up to date and tells which parts of it have changed.
    std::vector<QRect> draw();

private:
    const QSize _size;
    QImage _frame;
    bool _isBlank = true;
    DrawList _shown; // its nodes may be gone
};

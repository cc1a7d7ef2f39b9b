#pragma once
#include "platform/display/DrawList.h"

#include <QRegion>

// The root of the display, and the picture of what it shows. Its units are pixels.
class Stage {
public:
    explicit Stage(QSize size = {640, 960});
    Stage(const Stage &) = delete;

    const NodePtr root;

    QSize size() const { return _frame.size(); }
    const QImage &frame() const { return _frame; }

    // Brings the picture up to date and tells what has changed in it.
    QRegion draw();

private:
    QRegion changedParts(const DrawList &now) const;
    void remember(DrawList now);

    QImage _frame;
    DrawList _shown; // its nodes may be gone
    std::vector<std::shared_ptr<NodePicture>> _pictures;
    quint64 _frameNumber = 0;
};

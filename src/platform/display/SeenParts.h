#pragma once
#include <QImage>
#include <QRegion>

// Where a picture has anything to copy, and where it hides all behind it.
struct SeenParts {
    QRegion seen, solid;
};

// In large blocks, so that there are few rectangles.
SeenParts seenParts(const QImage &picture);

#pragma once
#include <QImage>
#include <QRegion>

// A picture, with what has to be known each time that it is copied.
struct KeptPicture {
    explicit KeptPicture(QImage picture);

    const QImage image;
    // Where it has anything to copy, and where it hides all behind it: in large blocks, so that there are few of them.
    QRegion seen, solid;
};

#include "platform/display/SeenParts.h"

#include <gtest/gtest.h>
#include <QPainter>

// Otherwise all that lies behind a ground would be painted for the sake of its outermost pixels.
TEST(SeenParts, aPictureIsSolidUpToItsLastLine) {
    const QRect ground(1, 1, 318, 478); // pictures have an empty line around them
    QImage picture(320, 480, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    QPainter(&picture).fillRect(ground, Qt::darkRed);
    EXPECT_EQ(seenParts(picture).solid, QRegion(ground));
    EXPECT_EQ(seenParts(picture).seen, QRegion(ground));
}

#include "platform/display/KeptPicture.h"

#include <gtest/gtest.h>
#include <QPainter>

// Otherwise all that lies behind a ground would be painted for the sake of its outermost pixels.
TEST(KeptPictureTest, isSolidUpToItsLastLine) {
    const QRect ground(1, 1, 318, 478); // pictures have an empty line around them
    QImage picture(320, 480, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    QPainter(&picture).fillRect(ground, Qt::darkRed);
    const KeptPicture kept(picture);
    EXPECT_EQ(kept.solid, QRegion(ground));
    EXPECT_EQ(kept.seen, QRegion(ground));
}

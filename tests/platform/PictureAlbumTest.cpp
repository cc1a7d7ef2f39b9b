/*
 * Checks when a PictureAlbum lends a picture, expects to need one again and drops one. Draw
 * entries are made from shapes at a chosen scale or angle, given an empty picture of the right
 * size and passed to keep(); find() then fills in the picture of a fresh entry if the drawing and
 * its transform match. The album's limit is a number of pixels.
 */
#include "platform/display/PictureAlbum.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"

#include <gtest/gtest.h>

namespace {

// As it is drawn at this size, with a picture.
DrawEntry entryOf(const Node &node, double scale) {
    DrawEntry entry = drawList(node, QTransform::fromScale(scale, scale), {0, 0, 100, 100}).front();
    entry.picture = std::make_shared<KeptPicture>(QImage(entry.covered.size(), QImage::Format_ARGB32_Premultiplied));
    return entry;
}

// Each call makes a drawing of its own: two results look alike but do not count as the same, while
// copies of one do.
Drawing redSquare() {
    Drawing drawing;
    drawing.add(rectangle({0, 0, 10, 10}), Qt::red);
    return drawing;
}

} // namespace

TEST(PictureAlbumTest, lendsPicturesToNodesWithTheSameDrawing) {
    const Drawing drawing = redSquare();
    const auto first = std::make_shared<Shape>(drawing), second = std::make_shared<Shape>(drawing),
               other = std::make_shared<Shape>(redSquare());
    PictureAlbum album(10'000);
    const DrawEntry kept = entryOf(*first, 1);
    album.keep(kept);
    DrawEntry same = entryOf(*second, 1), larger = entryOf(*second, 2), stranger = entryOf(*other, 1);
    EXPECT_TRUE(album.find(same));
    EXPECT_EQ(same.picture, kept.picture);
    EXPECT_FALSE(album.find(larger));
    EXPECT_FALSE(album.find(stranger));
    album.keep(stranger);
    EXPECT_FALSE(album.find(stranger)) << "nobody else could use it";
}

TEST(PictureAlbumTest, expectsWhatOthersShowToo) {
    const Drawing drawing = redSquare();
    // The local drawing stays alive beside the shape's copy, which is enough to count as shared;
    // the temporary behind own is gone.
    const auto shared = std::make_shared<Shape>(drawing), own = std::make_shared<Shape>(redSquare());
    const PictureAlbum album(10'000);
    EXPECT_TRUE(album.expectsAgain(entryOf(*shared, 1)));
    EXPECT_FALSE(album.expectsAgain(entryOf(*own, 1)));
    EXPECT_FALSE(album.expectsAgain(entryOf(*shared, 3))) << "too large to be kept on a guess";
    DrawEntry known = entryOf(*shared, 1);
    known.isNew = false;
    EXPECT_FALSE(album.expectsAgain(known)) << "it moves between two pixels";
}

TEST(PictureAlbumTest, forgetsWhatWasNotUsedForLongest) {
    const Drawing drawing = redSquare();
    const auto shape = std::make_shared<Shape>(drawing);
    PictureAlbum album(1000);
    // A successful find() counts as a use, so asking has() changes what is dropped next.
    const auto has = [&](double scale) {
        DrawEntry entry = entryOf(*shape, scale);
        return album.find(entry);
    };
    album.keep(entryOf(*shape, 1)); // 12 x 12 pixels
    album.keep(entryOf(*shape, 2)); // 22 x 22
    EXPECT_TRUE(has(1));
    // 144 + 484 + 400 = 1028 pixels exceed the 1000, so one must go: scale 2, because scale 1 has
    // just been looked up.
    album.keep(entryOf(*shape, 1.8)); // 20 x 20
    EXPECT_FALSE(has(2));
    EXPECT_TRUE(has(1));
    EXPECT_TRUE(has(1.8));
    album.keep(entryOf(*shape, 9));
    EXPECT_FALSE(has(9)) << "larger than the album";
}

TEST(PictureAlbumTest, keepsEachStepOfWhatTurns) {
    const Drawing drawing = redSquare();
    const auto wheel = std::make_shared<Shape>(drawing);
    PictureAlbum album(100'000);
    const auto turned = [&](double angle) {
        DrawEntry entry = drawList(*wheel, QTransform().rotate(angle), {-50, -50, 100, 100}).front();
        entry.transformsFor = 1;
        return entry;
    };
    for (const double angle : {30, 60}) {
        DrawEntry entry = turned(angle);
        ASSERT_TRUE(album.expectsAgain(entry));
        entry.picture =
            std::make_shared<KeptPicture>(QImage(entry.covered.size(), QImage::Format_ARGB32_Premultiplied));
        album.keep(entry);
    }
    // 45 degrees was not kept, and a picture turned by another angle must not stand in for it.
    for (const auto &[angle, isKnown] : {std::pair(30, true), {60, true}, {45, false}}) {
        DrawEntry entry = turned(angle);
        EXPECT_EQ(album.find(entry), isKnown) << angle;
    }
    // Changes its transform as the wheel does, but by scaling, and a size that has passed is not
    // expected to return.
    DrawEntry growing = entryOf(*wheel, 2);
    growing.transformsFor = 1;
    growing.isNew = false;
    EXPECT_FALSE(album.expectsAgain(growing)) << "it will have another size in the next frame";
}

/*
 * Draws node trees and checks the pixels, and also how much is painted again from one frame to the
 * next. A Stage builds a draw list from its tree, compares it with that of the frame before and
 * repaints only the areas that differ, which draw() returns. The random test compares this with a
 * frame painted from nothing; the others look at single effects, kept pictures, the order of
 * siblings, frame sizes and bitmaps drawn smaller or larger.
 */
#include "platform/display/Stage.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Changes.h"
#include "platform/display/Painter.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QPainter>
#include <random>

namespace {

std::shared_ptr<Shape> rect(QRectF place, QColor colour) {
    auto shape = std::make_shared<Shape>();
    shape->draw(rectangle(place), colour);
    return shape;
}

// A tree of all kinds of nodes, and random changes to any of them.
class RandomTree {
public:
    // The root stays at index 0 and is used as a parent or mask but is not changed itself. The
    // list is filled up to 50 nodes here and after each change.
    explicit RandomTree(const NodePtr &root)
        : _nodes{root} {
        while (_nodes.size() < 50)
            add();
    }

    void change() {
        // A copy and not a reference, since case 13 erases this element from the list while still
        // comparing with it. Starting at 1 leaves out the root.
        const NodePtr node = _nodes[1 + pick(_nodes.size() - 1)];
        // The 14 cases take 0 to 13, so the default gets 14, 15 and 16: new content is three times
        // as likely as each other change.
        switch (pick(17)) {
        case 0:
            // Sevenths put most nodes between two pixels, where edges are blended.
            node->x = double(pick(800)) / 7;
            break;
        case 1:
            node->y = double(pick(800)) / 7;
            break;
        case 2:
            node->scaleX = node->scaleY = (2. + double(pick(8))) / 5;
            break;
        case 3:
            // Runs from 0 to 1.25, so it also covers values above one.
            node->alpha = double(pick(6)) / 4;
            break;
        case 4:
            node->visible = pick(4) > 0;
            break;
        case 5:
            node->tint = pick(2) ? Tint() : Tint{.factor = {.5, 2, 1}, .offset = {float(pick(200)), -40, 0}};
            break;
        case 6:
            node->blend = pick(3) ? Node::Blend::Normal : Node::Blend::Add;
            break;
        case 7:
            node->window = pick(2) ? std::optional(QRectF(double(pick(20)), 5, 30, 20.5)) : std::nullopt;
            break;
        case 8:
            node->glow = pick(3) ? std::nullopt : std::optional(Glow{Qt::yellow, double(pick(12)), 2, {3, 0}});
            break;
        case 9:
            node->rotation = double(pick(8)) * 15;
            break;
        case 10:
            node->keptAsPicture = pick(2);
            break;
        case 11:
            // The mask can be any node of the tree, even the node itself or one of its parents,
            // and drawing has to cope with that.
            node->mask = pick(3) ? nullptr : _nodes[pick(_nodes.size())];
            break;
        case 12:
            // Adding a child again to its own parent only changes its place among the siblings.
            node->parent()->add(node, int(pick(4)));
            break;
        case 13: // a new one may get the memory of this one
            // Only a node without children goes; otherwise its descendants would stay in the list
            // though they are no longer on the stage.
            if (node->children().empty()) {
                node->removeFromParent();
                std::erase(_nodes, node);
            }
            break;
        default:
            // A plain Node is neither of the two and stays as it is.
            if (const auto shape = std::dynamic_pointer_cast<Shape>(node))
                shape->draw(path(), colour());
            else if (const auto bitmap = std::dynamic_pointer_cast<Bitmap>(node))
                bitmap->setPicture(photo(), {30, 20 + double(pick(20))});
        }
        while (_nodes.size() < 50)
            add();
    }

private:
    void add() {
        // Refers to the node and not to the list element, so it stays valid when push_back() moves
        // the elements.
        Node &parent = *_nodes[pick(_nodes.size())];
        switch (pick(3)) {
        case 0:
            _nodes.push_back(parent.addNew<Node>());
            break;
        case 1:
            _nodes.push_back(parent.addNew<Bitmap>(photo()));
            break;
        default:
            _nodes.push_back(parent.addNew<Shape>());
            static_cast<Shape &>(*_nodes.back()).draw(path(), colour(), QPen(colour(), 3));
        }
    }
    // The count must not be zero, as it is the divisor.
    size_t pick(size_t count) { return _random() % count; }
    QColor colour() { return QColor::fromHsv(int(pick(360)), 200, 200); }
    QPainterPath path() {
        QPainterPath path;
        path.addEllipse(double(pick(20)), 0, 40, 20 + double(pick(20)));
        return path;
    }
    QImage photo() {
        QImage photo(80, 60, QImage::Format_RGB32);
        photo.fill(colour());
        return photo;
    }

    std::vector<NodePtr> _nodes;
    // The fixed seed makes a failing step come back when the same build runs again.
    std::mt19937 _random{7};
};

// Without anything that is known from earlier frames.
QImage drawnAnew(const Stage &stage) {
    QImage picture(stage.frame().size(), QImage::Format_RGB32);
    DrawList list = drawList(*stage.root, {}, picture.rect());
    // The ground has to be the colour that the stage itself uses, or each bare pixel would count
    // as a difference.
    Painter(picture).paint(list, picture.rect(), QColor(0x33, 0x33, 0x33));
    return picture;
}

// Compares the raw bytes of the lines, so both pictures must have the same size and format. The
// result is the largest difference in a single channel, from 0 to 255.
int greatestDifference(const QImage &a, const QImage &b) {
    int greatest = 0;
    for (int y = 0; y < a.height(); ++y)
        for (qsizetype i = 0; i < a.bytesPerLine(); ++i)
            greatest = std::max(greatest, std::abs(a.constScanLine(y)[i] - b.constScanLine(y)[i]));
    return greatest;
}

} // namespace

TEST(Stage, whatHasChangedLooksAsIfAllWereDrawnAnew) {
    Stage stage({200, 200});
    RandomTree tree(stage.root);
    for (int step = 0; step < 300; ++step) {
        tree.change();
        for (int i = 0; i < 3; ++i) // what has jumped is drawn anew once it rests
            stage.draw();
        // Stops at the first step that differs, because the next ones build on the same tree and
        // frame. Differences of up to 16 in a channel are accepted.
        ASSERT_LE(greatestDifference(stage.frame(), drawnAnew(stage)), 16) << "in step " << step;
    }
}

TEST(Stage, aVeilShowsWhileItGrows) {
    Stage stage({50, 50});
    stage.root->add(rect({0, 0, 50, 50}, Qt::black));
    const auto veil = rect({0, 0, 10, 10}, QColor(255, 255, 255, 128));
    stage.root->add(veil);
    stage.draw();
    veil->scaleX = veil->scaleY = 2;
    stage.draw();
    // Half white on black gives 128, or 80 in hex. The point lies just outside the old square and
    // inside the new one; a veil painted twice there would give about #c0c0c0.
    EXPECT_EQ(stage.frame().pixelColor(10, 10).name(), "#808080");
}

TEST(Stage, nothingIsDrawnWhenNothingChanges) {
    Stage stage({200, 200});
    RandomTree tree(stage.root);
    // The first frame has nothing to compare with, so the whole of it is painted.
    EXPECT_EQ(stage.draw(), std::vector{QRect(0, 0, 200, 200)});
    EXPECT_TRUE(stage.draw().empty());
}

// Each is drawn on black: a square from 10, 10 to 20, 20 in a group.
TEST(Stage, effectsChangeWhatShows) {
    // The square's colour is 128, 64, 32. With both alphas at .5 a quarter is left: 32, 16, 8, or
    // #201008. The window also moves what it shows: its corner 10, 10 comes to the group's origin,
    // so the point 2, 2 shows the content at 12, 12, while 7, 7 would be 17, 17 and lies outside.
    const struct {
        const char *name;
        std::function<void(Node &group, Node &square)> change;
        QPoint at;
        const char *colour;
    } cases[] = {
        {"nothing", [](Node &, Node &) {}, {15, 15}, "#ff804020"},
        {"alpha of both", [](Node &group, Node &square) { group.alpha = square.alpha = .5; }, {15, 15}, "#ff201008"},
        {"two that fade as one",
         [](Node &group, Node &) {
             // The second square covers the first exactly. Faded as one, the group gives half the
             // colour, #402010; faded one by one, the two would add up to #603018.
             group.add(rect({10, 10, 10, 10}, "#804020"));
             group.alpha = .5;
         },
         {15, 15},
         "#ff402010"},
        {"alpha above one", [](Node &, Node &square) { square.alpha = 3; }, {15, 15}, "#ff804020"},
        {"white",
         [](Node &, Node &square) {
             square.tint = {{0, 0, 0}, {255, 255, 255}};
         },
         {15, 15},
         "#ffffffff"},
        {"brighter and darker",
         [](Node &group, Node &square) {
             // Red becomes 128 * 3.23 = 413 and is held at 255; green becomes 64 - 32 = 32, or 20
             // in hex.
             group.tint.factor = {3.23f, 1, 1};
             square.tint.offset = {0, -32, 0};
         },
         {15, 15},
         "#ffff2020"},
        {"grey", [](Node &group, Node &) { group.tint.isGrey = true; }, {15, 15}, "#ff4a4a4a"},
        {"window", [](Node &group, Node &) { group.window = QRectF(10, 10, 5, 5); }, {2, 2}, "#ff804020"},
        {"outside the window", [](Node &group, Node &) { group.window = QRectF(10, 10, 5, 5); }, {7, 7}, "#ff000000"},
        {"outside the mask",
         [](Node &group, Node &square) {
             const auto limit = rect({0, 0, 15, 15}, Qt::white);
             // Hidden, so it paints no white of its own and serves only as a mask. It ends at 15,
             // which leaves the point at x = 17 inside the square but outside the mask.
             limit->visible = false;
             group.add(limit);
             square.mask = limit;
         },
         {17, 15},
         "#ff000000"},
        {"drop shadow",
         [](Node &group, Node &) {
             // Moved 20 to the right, the shadow covers 30 to 40, where the square itself does not
             // reach.
             group.glow = Glow{Qt::blue, 0, 1, {20, 0}};
         },
         {35, 15},
         "#ff0000ff"},
        {"turned", [](Node &group, Node &) { group.rotation = 180, group.x = group.y = 40; }, {25, 25}, "#ff804020"},
    };
    for (const auto &test : cases) {
        // A new stage for each case, so no effect or kept picture carries over to the next.
        Stage stage({50, 50});
        stage.root->add(rect({0, 0, 50, 50}, Qt::black));
        const auto group = stage.root->addNew<Node>();
        const auto square = rect({10, 10, 10, 10}, "#804020");
        group->add(square);
        test.change(*group, *square);
        stage.draw();
        EXPECT_EQ(stage.frame().pixelColor(test.at).name(QColor::HexArgb), test.colour) << test.name;
    }
}

TEST(Stage, lightAddsUp) {
    Stage stage({50, 50});
    stage.root->add(rect({0, 0, 50, 50}, "#404040"));
    const auto light = rect({0, 0, 50, 50}, "#804020");
    light->blend = Node::Blend::Add;
    // Half of 128, 64, 32 is added to 64 in each channel: 128, 96, 80, or #806050.
    light->alpha = .5;
    stage.root->add(light);
    stage.draw();
    EXPECT_EQ(stage.frame().pixelColor(20, 20).name(), "#806050");
}

TEST(Stage, picturesAreKeptOnlyWhileTheyPayOff) {
    Node root;
    const auto row = root.addNew<Node>();
    row->keptAsPicture = true;
    row->add(rect({0, 0, 20, 20}, Qt::red));
    row->add(rect({20, 0, 20, 20}, Qt::blue));
    root.add(rect({0, 50, 20, 20}, Qt::green));

    QImage frame(100, 100, QImage::Format_RGB32);
    DrawList shown;
    // Counts pictures inside groups too. It is a std::function because a lambda held by auto
    // cannot name itself.
    const std::function<int(const DrawList &)> picturesIn = [&](const DrawList &list) {
        return std::accumulate(list.begin(), list.end(), 0, [&](int count, const DrawEntry &entry) {
            return count + (entry.picture != nullptr) + (entry.group ? picturesIn(entry.group->content) : 0);
        });
    };
    const auto picturesOfNextFrame = [&] {
        DrawList list = drawList(root, {}, frame.rect());
        // Has to come before shown is replaced, since it compares the new list with that of the
        // last frame. Painting follows, and the pictures are counted after it.
        changes(list, shown);
        shown = std::move(list);
        Painter(frame).paint(shown, frame.rect(), Qt::black);
        return picturesIn(shown);
    };
    EXPECT_EQ(picturesOfNextFrame(), 0) << "new things may change again at once, as a film does";
    // One picture for the row with both its squares and one for the green square.
    EXPECT_EQ(picturesOfNextFrame(), 2) << "one of the whole row";
    row->x = 10;
    // A move by whole pixels leaves the row's picture usable.
    EXPECT_EQ(picturesOfNextFrame(), 2);
    row->visible = false;
    EXPECT_EQ(picturesOfNextFrame(), 1);
}

TEST(Stage, onlyWhatComesToTheFrontOrGoesBackIsPaintedAgain) {
    Stage stage({1000, 200});
    std::vector<NodePtr> squares;
    for (int i = 0; i < 5; ++i)
        stage.root->add(squares.emplace_back(rect({200. * i, 0, 20, 20}, Qt::red)));
    stage.draw();
    // One pixel of margin to the left, right and below; above, the frame ends at 0.
    const QRect second = QRect(200, 0, 20, 20).adjusted(-1, 0, 1, 1);
    // Without an index the child goes to the end, in front of the others. The squares do not
    // overlap, yet only the one that moved is painted; index 1 below takes it back.
    stage.root->add(squares[1]);
    EXPECT_EQ(stage.draw(), std::vector{second});
    stage.root->add(squares[1], 1);
    EXPECT_EQ(stage.draw(), std::vector{second});
}

TEST(Stage, showsTheSameInAFrameOfAnotherSize) {
    Stage stage({50, 50});
    stage.root->add(rect({10, 10, 10, 10}, "#804020"));
    stage.draw();
    stage.setFrameSize({200, 150});
    EXPECT_EQ(stage.draw(), std::vector{QRect(0, 0, 200, 150)});
    // The frame is 4 times as wide and 3 times as high as the stage, so 10 to 20 becomes 40 to 80
    // across and 30 to 60 down.
    const QRect square(40, 30, 40, 30);
    for (int y = 0; y < 150; ++y)
        for (int x = 0; x < 200; ++x)
            ASSERT_EQ(stage.frame().pixelColor(x, y) == QColor("#804020"), square.contains(x, y)) << x << ", " << y;
}

TEST(Node, isDrawnIntoAPictureAlsoOffTheStage) {
    Node node;
    // Position, visibility and tint belong to the node itself. Content leaves out all three; Own
    // applies the tint, but the square still shows at 15, 15 despite x = 500 and visible = false.
    node.x = 500;
    node.visible = false;
    node.tint.isGrey = true;
    node.add(rect({10, 10, 10, 10}, "#804020"));
    const auto colour = [&](const QTransform &transform, Node::Look look, int x, int y) {
        return node.picture(transform, {40, 40}, look).pixelColor(x, y).name(QColor::HexArgb);
    };
    EXPECT_EQ(colour({}, Node::Look::Content, 15, 15), "#ff804020");
    EXPECT_EQ(colour({}, Node::Look::Content, 5, 5), "#00000000");
    // Grey is the plain mean of the channels: (128 + 64 + 32) / 3 is 74 when cut, or 4a in hex.
    EXPECT_EQ(colour({}, Node::Look::Own, 15, 15), "#ff4a4a4a");
    // Doubled and moved by -20, the square from 10 to 20 comes to lie from 0 to 20.
    EXPECT_EQ(colour(QTransform(2, 0, 0, 2, -20, -20), Node::Look::Content, 1, 18), "#ff804020");
}

TEST(Bitmap, showsAPhotoMuchSmallerWithoutLosingItsLines) {
    QImage photo(400, 400, QImage::Format_RGB32);
    photo.fill(Qt::black);
    for (int x = 0; x < 400; x += 10)
        QPainter(&photo).fillRect(x, 0, 1, 400, Qt::white);
    Bitmap view;
    view.setPicture(photo, {40, 40});
    const QImage small = view.picture(QTransform(), {40, 40});
    // Each pixel stands for 10 columns of the photo, one of them white, so the mean is about 25.
    // Taking single columns instead would give pure black or white.
    for (int x = 2; x < 38; ++x)
        EXPECT_NEAR(small.pixelColor(x, 20).red(), 255 / 10, 8) << x;
}

TEST(Bitmap, showsAPhotoLargerWithoutSteps) {
    QImage photo(20, 10, QImage::Format_RGB32);
    for (int y = 0; y < 10; ++y)
        for (int x = 0; x < 20; ++x)
            photo.setPixelColor(x, y, {10 * x, 20 * y, 7});
    Bitmap view;
    view.setPicture(photo, {60, 40});
    const QImage large = view.picture(QTransform(), {60, 40});
    for (int y = 0; y < 40; ++y)
        for (int x = 0; x < 60; ++x) {
            const QColor colour = large.pixelColor(x, y);
            // Goes from the centre of the pixel back to the photo, 3 times smaller across and 4
            // times down: x = 5 gives 5.5 / 3 - 0.5 = 1.33, so red is about 13. Beyond the
            // outermost centres the edge colour holds, hence the clamp to 0 and 19.
            EXPECT_NEAR(colour.red(), 10 * std::clamp((x + 0.5) / 3 - 0.5, 0., 19.), 2) << x << ' ' << y;
            EXPECT_NEAR(colour.green(), 20 * std::clamp((y + 0.5) / 4 - 0.5, 0., 9.), 2) << x << ' ' << y;
            EXPECT_EQ(colour.blue(), 7);
        }
}

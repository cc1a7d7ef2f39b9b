#include "platform/display/Stage.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Painter.h"
#include "platform/display/Shape.h"
#include "platform/text/Text.h"

#include <gtest/gtest.h>
#include <random>

namespace {

std::shared_ptr<Shape> rect(QRectF place, QColor colour) {
    auto shape = std::make_shared<Shape>();
    QPainterPath path;
    path.addRect(place);
    shape->draw(path, colour);
    return shape;
}

// A tree of all kinds of nodes, and random changes to any of them.
class RandomTree {
public:
    explicit RandomTree(Node &root) {
        for (int i = 0; i < 12; ++i) {
            const auto group = root.addNew<Node>();
            group->keptAsPicture = i % 3 == 0;
            nodes.push_back(group);
            group->add(rect({0, 0, 40, 30}, QColor::fromHsv(i * 30, 200, 200)));
            const auto text = group->addNew<Text>();
            text->setText("Text " + QString::number(i));
            for (const NodePtr &child : group->children())
                nodes.push_back(child);
        }
        for (int i = 0; i < 500; ++i)
            change();
    }
    void change() {
        Node &node = *nodes[size_t(pick(int(nodes.size())))];
        switch (pick(12)) {
        case 0:
            node.x = pick(800) / 4.;
            break;
        case 1:
            node.y = pick(800) / 4.;
            break;
        case 2:
            node.scaleX = node.scaleY = (2 + pick(8)) / 5.;
            break;
        case 3:
            node.alpha = pick(5) / 4.;
            break;
        case 4:
            node.visible = pick(4) > 0;
            break;
        case 5:
            node.tint.offset[size_t(pick(3))] = float(pick(3) * 60);
            break;
        case 6:
            node.blend = pick(3) == 0 ? Node::Blend::Add : Node::Blend::Normal;
            break;
        case 7:
            node.window = pick(2) ? std::optional(QRectF(5, 5, 10 + pick(30), 20)) : std::nullopt;
            break;
        case 8:
            node.glow = pick(3) == 0 ? std::optional(Glow{Qt::yellow, 1. + pick(6)}) : std::nullopt;
            break;
        case 9:
            node.parent()->add(node.shared_from_this(), pick(4));
            break;
        case 10:
            node.rotation = pick(4) * 15;
            break;
        default:
            if (auto *text = dynamic_cast<Text *>(&node))
                text->setText(QString::number(pick(100)));
        }
    }

    // Drawn from nothing, without any picture that was kept.
    QImage drawnAnew(const Stage &stage) const {
        std::vector<Node::Drawn> kept;
        for (const NodePtr &node : nodes)
            kept.push_back(std::exchange(node->drawn, {}));
        QImage picture(stage.size(), QImage::Format_RGB32);
        Painter painter(picture);
        painter.fill(picture.rect(), QColor(0x33, 0x33, 0x33));
        painter.draw(flatten(*stage.root, {}, picture.rect()), picture.rect());
        for (size_t i = 0; i < nodes.size(); ++i)
            nodes[i]->drawn = kept[i];
        return picture;
    }

private:
    int pick(int count) { return int(_random() % unsigned(count)); }
    std::vector<NodePtr> nodes;
    std::mt19937 _random{7};
};

} // namespace

TEST(Stage, whatIsDrawnAnewLooksLikeAWholeNewPicture) {
    Stage stage({200, 200});
    RandomTree tree(*stage.root);
    stage.draw();
    for (int step = 0; step < 150; ++step) {
        for (int i = 0; i < 3; ++i)
            tree.change();
        stage.draw();
        const QImage whole = tree.drawnAnew(stage);
        int wrong = 0;
        for (int y = 0; y < 200; ++y)
            for (int x = 0; x < 200; ++x) {
                const QColor a = stage.frame().pixelColor(x, y), b = whole.pixelColor(x, y);
                wrong +=
                    std::abs(a.red() - b.red()) + std::abs(a.green() - b.green()) + std::abs(a.blue() - b.blue()) > 24;
            }
        ASSERT_LT(wrong, 20) << "step " << step;
    }
}

TEST(Stage, nothingIsDrawnWhenNothingChanges) {
    Stage stage({200, 200});
    RandomTree tree(*stage.root);
    EXPECT_EQ(stage.draw(), QRegion(0, 0, 200, 200));
    EXPECT_TRUE(stage.draw().isEmpty());
}

TEST(Stage, picturesGoWithTheNodesThatShowThem) {
    Stage stage({200, 200});
    const auto shape = rect({0, 0, 50, 50}, Qt::red);
    shape->alpha = .5;
    stage.root->add(shape);
    stage.draw();
    EXPECT_FALSE(shape->drawn.picture->image.isNull());
    shape->visible = false;
    stage.draw();
    EXPECT_TRUE(shape->drawn.picture->image.isNull());
}

// Each is drawn on black: a square from 10, 10 to 20, 20 in a group.
TEST(Stage, effectsChangeWhatShows) {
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
             group.add(rect({10, 10, 10, 10}, "#804020"));
             group.alpha = .5;
         },
         {15, 15},
         "#ff402010"},
        {"alpha above one", [](Node &, Node &square) { square.alpha = 3; }, {15, 15}, "#ff804020"},
        {"white",
         [](Node &, Node &square) {
             square.tint = {{0, 0, 0, 1}, {255, 255, 255, 0}};
         },
         {15, 15},
         "#ffffffff"},
        {"brighter and darker",
         [](Node &group, Node &square) {
             group.tint.factor = {3.23f, 1, 1, 1};
             square.tint.offset = {0, -32, 0, 0};
         },
         {15, 15},
         "#ffff2020"},
        {"window", [](Node &group, Node &) { group.window = QRectF(10, 10, 5, 5); }, {2, 2}, "#ff804020"},
        {"outside the window", [](Node &group, Node &) { group.window = QRectF(10, 10, 5, 5); }, {7, 7}, "#ff000000"},
        {"outside the mask",
         [](Node &group, Node &square) {
             const auto limit = rect({0, 0, 15, 15}, Qt::white);
             limit->visible = false;
             group.add(limit);
             square.mask = limit;
         },
         {17, 15},
         "#ff000000"},
        {"drop shadow",
         [](Node &group, Node &) {
             group.glow = Glow{Qt::blue, 0, 1, {20, 0}};
         },
         {35, 15},
         "#ff0000ff"},
        {"turned", [](Node &group, Node &) { group.rotation = 180, group.x = group.y = 40; }, {25, 25}, "#ff804020"},
    };
    for (const auto &test : cases) {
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
    light->alpha = .5;
    stage.root->add(light);
    stage.draw();
    EXPECT_EQ(stage.frame().pixelColor(20, 20).name(), "#806050");
}

/*
 * Builds small node trees on a Stage and checks how events travel through them and which node a
 * touch reaches. Handlers change the tree while an event is still under way, so the tests fix who
 * is told, in which order and how often. The last test checks the outline that rectangle() gives.
 */
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"

#include <gtest/gtest.h>

namespace {

// Drawn transparent, because a touch goes by the drawn outline and not by what can be seen.
NodePtr box(const QByteArray &name, QRectF rect) {
    auto node = std::make_shared<Node>();
    node->name = name;
    node->addNew<Shape>()->draw(rectangle(rect), Qt::transparent);
    return node;
}

} // namespace

TEST(Node, everyoneIsToldOnceOfEachArrivalAlsoWhenHandlersChangeTheTree) {
    Stage stage;
    QByteArrayList log;
    const auto screen = std::make_shared<Node>(), child = std::make_shared<Node>(), late = std::make_shared<Node>();
    screen->add(child);
    child->on(Event::ADDED, [&] { log << "child"; });
    late->on(Event::ADDED, [&] { log << "late"; });
    // Runs while the arrival is still being passed on: late is told at once by its own add(),
    // child after it, and late must not be told again.
    screen->on(Event::ADDED, [&] {
        log << "screen";
        screen->add(late);
    });
    screen->on(Event::REMOVED, [&] { log << "gone"; });
    stage.root->add(screen);
    EXPECT_EQ(log.join(' '), "screen late child");
    stage.root->add(screen, 0);
    EXPECT_EQ(log.size(), 3) << "a child that is only raised is told nothing";
    screen->removeFromParent();
    EXPECT_EQ(log.last(), "gone");
}

TEST(Node, aListenerMayRemoveTheTreeItsEventComesFrom) {
    Stage stage;
    int heard = 0;
    stage.root->addNew<Node>()->addNew<Node>()->name = "button";
    // A plain pointer that the test does not use after the click, since the button's handler
    // empties the root.
    Node *screen = stage.root->children().front().get();
    screen->on(Event::CLICK, [&] { ++heard; });
    screen->child("button")->on(Event::CLICK, [&] { stage.root->removeChildren(); });
    // The true lets the event rise to the parents, so screen hears it although it has just been
    // removed.
    screen->child("button")->send(Event(Event::CLICK, true));
    EXPECT_EQ(heard, 1);
    EXPECT_TRUE(stage.root->children().empty());
}

TEST(Node, aTouchGoesToWhatTakesIt) {
    Stage stage;
    const NodePtr behind = box("behind", {0, 0, 100, 100}), front = box("front", {0, 0, 100, 100});
    const NodePtr button = box("button", {10, 10, 20, 20});
    front->add(button);
    stage.root->add(behind);
    stage.root->add(front);
    const auto touched = [&](double x, double y) {
        const NodePtr node = stage.root->hit({x, y});
        return node ? node->name : QByteArray("nothing");
    };
    EXPECT_EQ(touched(15, 15), "button");
    EXPECT_EQ(touched(50, 50), "front") << "what a container draws counts for it, transparent or not";
    EXPECT_EQ(touched(150, 50), "nothing");
    front->childrenTakeTouches = false;
    EXPECT_EQ(touched(15, 15), "front");
    front->takesTouches = false;
    EXPECT_EQ(touched(15, 15), "behind");
    front->childrenTakeTouches = true;
    EXPECT_EQ(touched(15, 15), "button");
    // The point 15, 15 lies outside this 12 x 12 window, which cuts off the button as well.
    front->window = QRectF(0, 0, 12, 12);
    EXPECT_EQ(touched(15, 15), "behind");
    behind->visible = false;
    EXPECT_EQ(touched(50, 50), "nothing");
}

TEST(Rectangle, hasRoundCornersWhereTheyAreWanted) {
    const QRectF place(10, 20, 100, 50);
    const QPainterPath sheet = rectangle(place, 20, 0), foot = rectangle(place, 0, 20);
    // Both lie one unit inside the sides. The arc near 11, 21 has its centre at 30, 40, about 27
    // away and so beyond the radius of 20.
    for (const double x : {11, 109}) {
        EXPECT_FALSE(sheet.contains({x, 21}));
        EXPECT_TRUE(sheet.contains({x, 69}));
        EXPECT_TRUE(foot.contains({x, 21}));
        EXPECT_FALSE(foot.contains({x, 69}));
    }
    EXPECT_EQ(sheet.boundingRect(), place);
    EXPECT_EQ(foot.boundingRect(), place);
}

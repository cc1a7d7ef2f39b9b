/*
 * Feeds presses, moves and releases to a Touches object and compares the events that nodes on a
 * stage receive. Listeners on the stage root, the rows and their buttons append each event to one
 * log, and taken() hands it over and empties it, so each step sees just its own events. In the
 * full sequences an event reaches the innermost node first and the stage last. The clock stands
 * still unless a test advances it, which matters where one touch follows another quickly.
 */
#include "platform/input/Touches.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"
#include "platform/text/Text.h"
#include "platform/World.h"

#include <gtest/gtest.h>

namespace {

// A list with two rows of 100 x 50, each with a button of 40 x 50 at its right end that has a label,
// and the record of all touch events on them.
class TouchesTest : public testing::Test {
protected:
    TouchesTest() {
        stage.root->name = "stage";
        listen(*stage.root);
        stage.root->add(list);
        for (const QByteArray row : {"A", "B"}) {
            Node &node = add(*list, row, 100);
            node.y = row == "A" ? 0 : 50;
            Node &button = add(node, row.toLower(), 40);
            button.x = 60;
            // The label has no listeners, so a touch on it shows in the log as one on its button.
            // It covers the upper 20 of the button's 50.
            button.addNew<Text>()->setSize({40, 20});
        }
    }

    Node &add(Node &parent, const QByteArray &name, double width) {
        Node &node = *parent.addNew<Node>();
        node.name = name;
        // The shape can't be seen, but it gives the node an area that touches can hit.
        node.addNew<Shape>()->draw(rectangle({0, 0, width, 50}), Qt::transparent);
        listen(node);
        return node;
    }

    void listen(Node &node) {
        // The event name is copied into the listener, because the list of this loop is gone when
        // the listener is called.
        for (const QByteArray &event : {Event::OVER, Event::DOWN, Event::MOVE, Event::UP, Event::OUT, Event::CLICK})
            node.on(event, [this, event, &node] { log += event + ' ' + node.name + ", "; });
        node.on(Event::SWIPE, [this, &node](const Event &swipe) {
            log += "swipe" + QByteArray::number(swipe.swipeOffset) + ' ' + node.name + ", ";
        });
    }

    QByteArray taken() {
        // Each entry ends in a comma and a blank, so two characters go; an empty log stays empty.
        log.chop(2);
        return std::exchange(log, {});
    }

    World world{Clock::Mode::ByHand, {}};
    Stage stage;
    NodePtr list = std::make_shared<Node>();
    Touches touches{stage.root, 640};
    QByteArray log;
};

} // namespace

TEST_F(TouchesTest, sendEventsInAFixedOrder) {
    struct Case {
        const char *what;
        std::vector<QPointF> way; // pressed at the first point, lifted at the last one
        QByteArray events;
    };
    for (const auto &[what, way, events] : std::vector<Case>{
             {"a tap",
              {{10, 10}},
              "over A, over stage, down A, down stage, up A, up stage, click A, click stage, out A, out stage"},
             {"a tap beside everything", {{300, 300}}, "over stage, down stage, up stage, click stage, out stage"},
             {"a finger that trembles over an edge",
              {{10, 48}, {10, 52}},
              "over A, over stage, down A, down stage, up A, up stage, click A, click stage, out A, out stage"},
             {"a finger that goes on to the next row",
              {{10, 30}, {10, 60}},
              "over A, over stage, down A, down stage, out A, over B, move B, move stage, up B, up stage, out B, out "
              "stage"},
             {"from the label of a button to its ground",
              {{80, 10}, {80, 40}},
              "over a, over A, over stage, down a, down A, down stage, move a, move A, move stage, "
              "up a, up A, up stage, click a, click A, click stage, out a, out A, out stage"},
             {"a swipe to the left",
              {{90, 70}, {20, 72}},
              "over b, over B, over stage, down b, down B, down stage, out b, move B, move stage, "
              "swipe-1 b, swipe-1 B, swipe-1 stage, up B, up stage, out B, out stage"},
             {"a swipe down",
              {{10, 10}, {12, 90}},
              "over A, over stage, down A, down stage, out A, over B, move B, move stage, "
              "swipe0 A, swipe0 stage, up B, up stage, out B, out stage"},
         }) {
        touches.press(way.front());
        // The first move goes to the point of the press and must add nothing, as the tap shows. A
        // tremble from 48 to 52 still counts for row A although it crosses the edge at 50, whereas
        // 30 to 60 leaves A and gives no click. A swipe is told to what was pressed, not to what
        // lies under the finger at the end: the one down goes to A, the up to B.
        for (const QPointF point : way)
            touches.move(point);
        touches.release(way.back());
        EXPECT_EQ(taken(), events) << what;
    }
}

TEST_F(TouchesTest, aRowThatWasDraggedIsNotTapped) {
    touches.press({10, 10});
    touches.move({10, 40});
    // The list moves along by 30, so the finger at 40 is still at 10 within row A. It must not be
    // a click even though the same row lies under it.
    list->y = 30;
    touches.release({10, 40});
    EXPECT_FALSE(taken().contains("click"));

    touches.press({10, 40});
    // Row A now covers 30 to 80, so the press was on it. Once its list no longer takes touches,
    // the release must not click it.
    list->childrenTakeTouches = false; // it moves by itself
    touches.release({10, 40});
    EXPECT_FALSE(taken().contains("click A"));
}

// A node above the rows is tapped and removes itself, and a second press follows at the same clock
// time and place. Row A hears nothing of that press at first. Moving by 30 makes up for it with
// down and move, while a finger that stays gets neither, and no click comes in both cases.
TEST_F(TouchesTest, whatComesUnderAQuickFingerIsDraggedAtOnceButNotTapped) {
    for (const double way : {0, 30}) {
        const NodePtr former = stage.root->addNew<Node>();
        former->addNew<Shape>()->draw(rectangle({0, 0, 100, 100}), Qt::transparent);
        const SlotPtr open = former->on(Event::CLICK, [&] { former->removeFromParent(); });
        touches.press({10, 10});
        touches.release({10, 10});
        taken();
        touches.press({10, 10});
        EXPECT_FALSE(taken().contains("down A"));
        touches.move({10, 10 + way});
        touches.release({10, 10 + way});
        const QByteArray told = taken();
        EXPECT_EQ(told.contains("down A") && told.contains("move A"), way > 0) << told.toStdString();
        EXPECT_FALSE(told.contains("click A")) << told.toStdString();
        // Without this pause the first press of the next turn would itself be a quick one.
        world.clock.advance(1000);
    }
}

TEST_F(TouchesTest, aButtonIsTappedAlsoWhereItsIconMoves) {
    Node &button = *list->child("A")->child("a");
    Node &icon = *button.addNew<Node>();
    icon.addNew<Shape>()->draw(rectangle({0, 0, 20, 20}), Qt::white);
    icon.y = 25;
    button.on(Event::DOWN, [&] { icon.y = 30; });
    button.on(Event::OUT, [&] { icon.y = 25; });
    // The icon covers 25 to 45 and moves to 30 to 50 on the press. So 27 is on the icon just
    // before, 40 before and after, and 47 just after; all three must click the button.
    for (const double y : {27, 40, 47}) { // its upper edge, its middle, and what it moves over
        touches.press({70, y});
        touches.release({70, y});
        EXPECT_TRUE(taken().contains("click a, click A")) << y;
    }
}

TEST_F(TouchesTest, aListenerMayRemoveWhatIsTouched) {
    for (const QByteArray &event : {Event::OVER, Event::DOWN, Event::UP, Event::CLICK}) {
        for (const bool returns : {false, true}) {
            world.clock.advance(1000);
            // Held weakly, so that expired() tells whether Touches still keeps the removed node
            // once the touch is over. backStack is the one strong hold in the turns where the
            // screen returns.
            std::weak_ptr<Node> screen = stage.root->addNew<Node>();
            const NodePtr backStack = returns ? screen.lock() : nullptr;
            add(*screen.lock(), "button", 200).on(event, [this] { stage.root->removeChildren(); });
            touches.press({10, 10});
            touches.release({10, 10});
            EXPECT_EQ(screen.expired(), !returns);
            const QByteArray events = taken();
            // Removal at over, down or up comes before the click, so none may follow; at the click
            // itself it has already been told.
            EXPECT_EQ(events.contains("click button"), event == Event::CLICK) << events.constData();
            EXPECT_TRUE(!returns || events.contains("out button")) << "it would still look pressed";
        }
    }
}

TEST_F(TouchesTest, eachFingerIsFollowedByItself) {
    touches.press({10, 10}, 1);
    touches.press({10, 60}, 2);
    taken();
    // A cancelled finger gets up and out like a lifted one, but no click.
    touches.cancel(1);
    EXPECT_EQ(taken(), "up A, up stage, out A, out stage");
    // Finger 1 is no longer known, so its release does nothing, and it must not end finger 2 at
    // the same point.
    touches.release({10, 60}, 1);
    EXPECT_EQ(taken(), "");
    touches.release({10, 60}, 2);
    EXPECT_EQ(taken(), "up B, up stage, click B, click stage, out B, out stage");
}

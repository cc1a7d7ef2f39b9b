/*
 * Sends touches, drags and wheel notches to a real stage and checks how a ScrollController moves,
 * stops and limits its content. A test fills the content first and then attaches the controller,
 * which takes over the touches on the screen; game.tick lets the frames pass in which it glides or
 * springs back. The later tests change or destroy the controller, or remove its screen, from
 * inside the events it sends, so it has to survive its own listeners.
 */
#include "ui/scroll/ScrollController.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "support/GameStage.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>

namespace {

// A screen of 640 x 960 with a content of rows, 100 high each, 2 units to a pixel.
struct Scrolling : testing::Test {
    GameStage game;
    NodePtr screen = game.stage.root->addNew<Node>(), content = screen->addNew<Node>();
    // Held by a pointer so that a test can destroy or replace it in the middle of an event.
    // Declared after the nodes, it is also destroyed before them.
    std::unique_ptr<ScrollController> scroller = std::make_unique<ScrollController>();
    int taps = 0;

    Scrolling() {
        addBox(*screen, {0, 0, 640, 960});
        screen->add(content); // above its ground
    }
    void addBox(Node &to, QRectF rect) { to.addNew<Shape>()->draw(rectangle(rect), Qt::gray); }
    void fill(int rows) {
        for (int i = 0; i < rows; ++i) {
            const auto row = content->addNew<Node>();
            addBox(*row, {0, 0, 640, 100});
            row->y = i * 100;
            row->on(Event::CLICK, [this] { ++taps; });
        }
    }
    // Without a contentRect the controller has to find the extent of the content itself. It has to
    // be called after fill and after any switch such as displayVerticalScrollbar.
    void start(std::optional<QRectF> contentRect = {}) {
        scroller->horizontalScrollingEnabled = false;
        scroller->addScrollControll(content, screen, QRectF(0, 0, 640, 960), contentRect);
    }
    double top() const { return scroller->scrollPosition().y(); }
    void rest() { game.tick(100); }
};

} // namespace

TEST_F(Scrolling, aFlingGlidesOnAndKeepsRowsFromBeingTapped) {
    fill(80);
    start();
    int steps = 0;
    scroller->scrollPositionChange.add([&] { ++steps; });
    // The finger goes up by 400, so the scroll position grows by 400.
    game.drag({300, 800}, {300, 400}, 5);
    const double released = top();
    EXPECT_NEAR(released, 400, 1);
    EXPECT_EQ(taps, 0);
    game.tick(2);
    EXPECT_GT(top(), released + 50);
    game.touches.press({300, 500}); // stops it, and taps nothing
    game.touches.release({300, 500});
    EXPECT_EQ(taps, 0);
    const double stopped = top();
    rest();
    EXPECT_EQ(top(), stopped);
    // Five moves of the finger and two frames of gliding make seven changes.
    EXPECT_GE(steps, 7);
    game.touches.press({300, 500});
    game.touches.release({300, 500});
    EXPECT_EQ(taps, 1);
}

TEST_F(Scrolling, notchesOfTheWheelAddUpAndEndAtTheEnds) {
    fill(80);
    start();
    for (int notch = 0; notch < 3; ++notch) {
        game.touches.wheel({300, 500}, {0, 1});
        game.tick();
    }
    rest();
    EXPECT_NEAR(top(), 320, 1) << "half the width of the stage";
    // Three notches were worth 320, so nine back would ask for 960, far past the top, and the
    // position has to end at exactly 0.
    game.touches.wheel({300, 500}, {0, -9});
    rest();
    EXPECT_EQ(top(), 0);
}

TEST_F(Scrolling, aPullBeyondTheTopSpringsBackToIt) {
    fill(80);
    start();
    game.drag({300, 200}, {300, 600}, 8);
    // A pull of 400 beyond the end is followed only in part, but by more than 100.
    EXPECT_LT(top(), -100);
    rest();
    EXPECT_EQ(top(), 0);
}

TEST_F(Scrolling, aShortListStaysAtItsTop) {
    fill(3);
    start();
    // Three rows are 300 high in a window of 960, so bottom and top are the same position.
    scroller->scrollToBottom();
    EXPECT_EQ(top(), 0);
    game.drag({300, 250}, {300, 50}, 4);
    rest();
    EXPECT_EQ(top(), 0);
}

TEST_F(Scrolling, theWindowEndsWhereTheScreenDoes) {
    fill(12);
    content->scaleX = content->scaleY = 485 / 640.;
    // The window starts at 72.7 and is 655.3 high on the screen, so it ends at 728. The content is
    // scaled, so its own window has other numbers, and mapping the window's size back to the
    // screen has to give 728 again.
    const QRectF shown(0, 72.7, 485, 728 - 72.7);
    content->y = shown.top();
    scroller->addScrollControll(content, screen, shown);
    EXPECT_NEAR(content->mapTo(screen.get(), content->window->bottomRight() - content->window->topLeft()).y(), 728,
                0.001);
}

TEST_F(Scrolling, aContentThatHasGrownCanBeReadToItsEnd) {
    fill(12);
    start();
    fill(0);
    const auto more = content->addNew<Node>();
    more->y = 1200;
    // The content now ends at 1200 + 800 = 2000, although the controller was attached when it
    // ended at 1200. Two drags of 800 are more than enough to reach the last position, 1040.
    addBox(*more, {0, 0, 640, 800});
    game.drag({300, 900}, {300, 100}, 3);
    game.drag({300, 900}, {300, 100}, 3);
    rest();
    EXPECT_EQ(top(), 2000 - 960);
}

TEST_F(Scrolling, aBarTellsWhereTheWindowLiesWhileAFingerMovesIt) {
    fill(40);
    scroller->displayVerticalScrollbar = true;
    start();
    // Attaching the controller has put the bar on top of the screen's other children.
    const Node &bar = *screen->children().back();
    EXPECT_EQ(bar.alpha, 0);
    game.touches.press({300, 800});
    game.touches.move({300, 700});
    game.tick(4);
    EXPECT_EQ(bar.alpha, 1);
    // The bar is to the window as the window is to the content: 230.4 of 960. The remaining 729.6
    // are spread over 3040 units of scrolling, so the bar moves 0.24 for each unit.
    const double length = 960. * 960 / 4000, way = (960 - length) / (4000 - 960);
    EXPECT_NEAR(bar.height(), length, 1);
    EXPECT_NEAR(bar.y, way * top(), 1);
    EXPECT_EQ(bar.bounds(screen.get()).right(), 638);
    game.savePicture("ScrollBar");
    game.touches.release({300, 700});
    // After the release the bar stays for at least 200 ms, is half faded at 400 and gone by 600.
    game.wait(200);
    EXPECT_EQ(bar.alpha, 1);
    game.wait(200);
    EXPECT_GT(bar.alpha, 0);
    EXPECT_LT(bar.alpha, 1);
    game.wait(200);
    EXPECT_EQ(bar.alpha, 0);
    game.drag({300, 100}, {300, 900}, 8);
    EXPECT_EQ(bar.y, 0);
    EXPECT_LT(bar.height(), length) << "pressed together beyond the end";
}

TEST_F(Scrolling, jumpsAndTravels) {
    fill(80);
    start();
    scroller->scrollTo({0, 3000}, true);
    game.tick(4);
    EXPECT_GT(top(), 1000);
    EXPECT_LT(top(), 3000);
    rest();
    EXPECT_EQ(top(), 3000);
    // The last position is now 2000 - 960 = 1040, and a position of 3000 lies outside, so the view
    // goes back to the start and not to the new end.
    scroller->setContentRect(QRectF(0, 0, 640, 2000));
    EXPECT_EQ(top(), 0) << "beyond the new end";
}

TEST_F(Scrolling, pagesComeToRestOneByOne) {
    addBox(*content, {0, 0, 640 * 3, 500});
    scroller->horizontalScrollingEnabled = true;
    scroller->verticalScrollingEnabled = false;
    scroller->pagingEnabled = true;
    scroller->addScrollControll(content, screen, QRectF(0, 0, 640, 500));
    QList<int> pages;
    scroller->pageChange.add([&] { pages << scroller->currentPage().x(); });
    // Swipes around the middle of the page; a negative way leads to the next page. 200 units are
    // less than half of a page, yet they turn it.
    const auto swipe = [&](double way) {
        game.drag({320 - way / 2, 250}, {320 + way / 2, 250}, 4);
        rest();
        return scroller->scrollPosition().x();
    };
    EXPECT_EQ(swipe(-200), 640);
    EXPECT_EQ(swipe(-200), 1280);
    EXPECT_EQ(swipe(-200), 1280) << "there is no fourth one";
    EXPECT_EQ(swipe(200), 640);
    // The swipe that found no fourth page has sent no event.
    EXPECT_EQ(pages, QList<int>({1, 2, 1}));
    scroller->scrollToPage(0);
    rest();
    EXPECT_EQ(scroller->scrollPosition().x(), 0);
}

TEST_F(Scrolling, aListenerMayChooseAnotherPageOrEndItAll) {
    addBox(*content, {0, 0, 640 * 4, 500});
    scroller->addScrollControll(content, screen, QRectF(0, 0, 640, 500));
    // It chooses page 1 from inside the event that reports page 3, and this must neither go round
    // in circles nor be overwritten when the outer call ends.
    const SlotPtr carousel = scroller->pageChange.add([&] { scroller->setCurrentPage({1, 0}, false, false); });
    scroller->setCurrentPage({3, 0});
    rest();
    EXPECT_EQ(scroller->scrollPosition().x(), 640);
    carousel->remove();
    // The controller is destroyed while its own setCurrentPage is still running. Its end also
    // takes the window off the content.
    scroller->pageChange.add([&] { scroller.reset(); });
    scroller->setCurrentPage({2, 0});
    EXPECT_FALSE(content->window);
}

TEST_F(Scrolling, survivesItsScreenLeavingUnderTheFinger) {
    fill(80);
    start();
    const SlotPtr leaving = scroller->scrollPositionChange.add([&] {
        // Six moves cover 500, about 83 each, so the screen leaves at the second one and the rest
        // of the drag goes on without it.
        if (top() > 150)
            screen->removeFromParent();
    });
    game.drag({300, 800}, {300, 300}, 6);
    game.tick(3);
    EXPECT_TRUE(scroller->mouvementStopped());
    // Without this the next move would send the screen away again, as the position is still above
    // 150.
    leaving->remove();
    game.stage.root->add(screen);
    const double left = top();
    game.drag({300, 400}, {300, 500}, 6);
    rest();
    EXPECT_LT(top(), left) << "it works again";
}

TEST_F(Scrolling, isReplacedFromInsideItsOwnEvent) {
    fill(80);
    start();
    // The assignment destroys the controller that is sending this event. The new one has no
    // listener, so the swap happens once, and the rest of the drag must not move it.
    scroller->scrollPositionChange.add([&] {
        scroller = std::make_unique<ScrollController>();
        start();
    });
    game.drag({300, 800}, {300, 300}, 6);
    rest();
    EXPECT_EQ(top(), 0) << "the new one knows nothing of this finger";
}

TEST_F(Scrolling, refusesASecondContent) {
    LogLines log;
    fill(3);
    start();
    // The second call finds the content taken and reports that in the log.
    start();
    EXPECT_TRUE(log.lines.join('\n').contains("already in use"));
}

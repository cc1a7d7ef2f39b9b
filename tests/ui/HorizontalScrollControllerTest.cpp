/*
 * Checks how the controller moves a strip behind a view 640 wide: by itself, under a finger, after
 * the finger has left and at the ends. start() draws the strip and hands it over, once for each
 * test and before anything moves. place() then tells how far the strip has gone; it grows as the
 * finger goes left.
 */
#include "ui/scroll/HorizontalScrollController.h"

#include "platform/display/Shape.h"
#include "support/GameStage.h"
#include "util/UIUtils.h"

#include <gtest/gtest.h>

namespace {

using Controller = HorizontalScrollController;

struct Strip : testing::Test {
    GameStage game;
    NodePtr screen = game.stage.root->addNew<Node>(), strip = screen->addNew<Node>();
    Controller scroller;

    Strip() { UIUtils::setStage(game.stage.root, {640, 960}); }
    void start(double width) {
        QPainterPath area;
        area.addRect(0, 0, width, 136);
        // Drawn before it is handed over, as its width decides whether there is anything to
        // scroll.
        strip->addNew<Shape>()->draw(area, Qt::gray);
        scroller.addScrollControll(strip, screen, {0, 0, 640, 136});
    }
    // Only for strips wider than the view: one that fits gets no window.
    double place() const { return strip->window->x(); }
};

} // namespace

TEST_F(Strip, slidesByUntilItIsTouched) {
    start(1350);
    for (int i = 0; i < 100; ++i)
        scroller.autoSlide();
    EXPECT_EQ(place(), 100);
    // The finger's 200 come on top of the 100 slid so far. Once touched, the strip coasts on but
    // no longer slides by itself.
    game.drag({400, 60}, {200, 60}, 4);
    EXPECT_EQ(place(), 300);
    game.tick(40);
    const double rest = place();
    EXPECT_GT(rest, 350);
    scroller.autoSlide();
    EXPECT_EQ(place(), rest);
}

TEST_F(Strip, coastsEverSlowerFromASpeedAtWhichItsPicturesCanBeSeen) {
    start(9000);
    for (const auto &[most, ways] : {std::pair(2., "142 114 91"), {1., "70 55 43"}}) {
        // The limit is shared by all controllers, so each round puts the usual one back.
        const double usual = std::exchange(Controller::MAX_SPEED_ALLOWED_WHEN_RUNNING_FREE, most);
        game.drag({600, 60}, {100, 60}, 3);
        QStringList gone;
        // Each step is the way of two ticks, about four fifths of the one before. Half the limit
        // gives about half the way.
        for (int i = 0; i < 3; ++i) {
            const double from = std::round(place());
            game.tick(2);
            gone << QString::number(std::round(place()) - from);
        }
        EXPECT_EQ(gone.join(' '), ways);
        Controller::MAX_SPEED_ALLOWED_WHEN_RUNNING_FREE = usual;
    }
}

TEST_F(Strip, comesBackToItsEnds) {
    start(1350);
    game.drag({100, 60}, {500, 60}, 5);
    EXPECT_LT(place(), -50);
    game.tick(60);
    EXPECT_EQ(place(), 0);
    // Four drags of 500 are far more than the 720 there are, so the strip is pulled against its
    // end.
    for (int i = 0; i < 4; ++i)
        game.drag({600, 60}, {100, 60}, 3);
    game.tick(60);
    EXPECT_EQ(place(), 1350 + 10 - 640);
}

TEST_F(Strip, followsTheFirstOfTwoFingers) {
    start(1350);
    // Now the strip is at 1 and not at its end, hence the 1 + way below. The second finger goes
    // the opposite way and must change nothing.
    scroller.autoSlide(); // at an end it follows less
    game.touches.press({500, 60}, 1);
    game.touches.press({100, 60}, 2);
    for (int way = 40; way <= 120; way += 40) {
        game.touches.move({500. - way, 60}, 1);
        game.touches.move({100. + way, 60}, 2);
        game.tick();
        EXPECT_EQ(place(), 1 + way);
    }
}

TEST_F(Strip, thatFitsStandsStill) {
    start(500);
    scroller.autoSlide();
    game.drag({400, 60}, {200, 60}, 4);
    EXPECT_FALSE(strip->window);
    // A controller takes one strip only, even if that one never moves.
    EXPECT_THROW(scroller.addScrollControll(strip, screen, {0, 0, 640, 136}), std::logic_error);
}

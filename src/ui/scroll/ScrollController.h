#pragma once
#include "platform/display/Node.h"
#include "ui/scroll/ScrollAxis.h"
#include "ui/scroll/ScrollBar.h"
#include "util/Context.h"

#include <QPoint>

// Lets the player move a content behind a window with a finger: it follows, glides on, springs back from beyond an
// end, and comes to rest on whole pages when asked to. The mouse wheel moves it, too. Nothing in the content takes taps
// while it moves.
//
// The window is the `window` of the content, in the content's units, and so are all positions, lengths and speeds.
class ScrollController {
public:
    ScrollController() = default;
    ~ScrollController() { removeScrollControll(); }
    ScrollController(const ScrollController &) = delete;

    bool verticalScrollingEnabled = true, horizontalScrollingEnabled = true;
    // In a direction that is enabled, on a content that is longer than the window.
    bool displayVerticalScrollbar = false, displayHorizontalScrollbar = true;
    // Pages are as large as the window.
    bool pagingEnabled = false;
    // Below a content whose size nobody gives.
    double paddingBottom = 0;

    // Touches on the container move the content, which shows in the viewport: a part of the container, in its units.
    // Without a viewport that is all of the container. Without a content rectangle the content is measured, anew at
    // each touch.
    void addScrollControll(const NodePtr &content, const NodePtr &container, std::optional<QRectF> viewport = {},
                           std::optional<QRectF> contentRect = {});
    void removeScrollControll();

    // An animated one lets the window spring back when the content has become too short for it.
    void setContentRect(std::optional<QRectF> rect, bool animated = false);
    QRectF contentRect() const { return _contentRect; }
    // As it is measured, whatever rectangle was given.
    QRectF contentBounds() const;
    // Another viewport begins at the top again.
    QRectF containerViewport() const { return _shownIn; }
    void setContainerViewport(std::optional<QRectF> viewport);

    void scrollTo(QPointF position, bool animated = false);
    void scrollToOrigin(bool animated = false) { scrollTo({_x.first, _y.first}, animated); }
    void scrollToTop(bool animated = false) { scrollTo({_x.position, _y.first}, animated); }
    void scrollToBottom(bool animated = false);
    void scrollToLeft(bool animated = false) { scrollTo({_x.first, _y.position}, animated); }
    void scrollToRight(bool animated = false) { scrollTo({_x.last, _y.position}, animated); }

    QPoint currentPage() const { return _page; }
    void setCurrentPage(QPoint page, bool animated = true, bool doDispatch = true);
    // In the one direction that is enabled.
    void scrollToPage(int index, bool animated = true);

    // New touches are not taken meanwhile.
    void pauseScrolling() { _isPaused = true; }
    void resumeScrolling() { _isPaused = false; }
    // Also under a finger. The window rests within the content then.
    void stopMovement();

    QPointF scrollPosition() const { return {_x.position, _y.position}; }
    QPointF speed() const { return {_x.speed, _y.speed}; }
    bool touchingScreen() const { return _finger && _finger->isDown; }
    bool mouvementStopped() const { return _y.speed == 0; }

    // After each step of a movement, and when another page is chosen.
    Signal<> scrollPositionChange, pageChange;

private:
    struct Finger {
        int id;
        QPointF applied, point; // on the stage
        bool isDown = true;
    };
    struct Forced {
        QPointF target, topSpeed;
    };

    void measure();
    void showWindow();
    bool isStill() const { return _x.speed == 0 && _y.speed == 0; }

    void press(const Event &touch);
    void release();
    void turnWheel(const Event &wheel);
    void run();
    void step();
    void move(double time);
    void drag(double time);
    void choosePage();

    std::weak_ptr<Node> _content, _container;
    std::optional<QRectF> _viewport, _givenRect;
    QRectF _contentRect, _shownIn;
    QSizeF _window;
    ScrollAxis _x, _y;
    ScrollBar _horizontalBar{Qt::Horizontal}, _verticalBar{Qt::Vertical};

    std::optional<Finger> _finger;
    std::optional<Forced> _forced;
    QPoint _page;
    bool _isPaused = false, _isTurningPage = false;
    double _lastStep = 0;
    std::unique_ptr<Context> _context; // of this registration
    std::unique_ptr<Context> _touch;   // while a finger is down
    SlotPtr _frames;
};

#pragma once
#include "ui/scroll/ScrollController.h"

// Lets a strip that is wider than its window slide by, until the player takes it in hand or its end has come.
class HorizontalScrollController {
public:
    HorizontalScrollController();

    // Touches on the container move the strip behind the viewport, a part of the container. A strip that fits stands
    // still. Throws when there is nothing to show, or when it has a strip already.
    void addScrollControll(const NodePtr &strip, const NodePtr &container, QRectF viewport);
    void removeScrollControll();

    // One step by itself. The owner calls it each frame.
    void autoSlide();
    // Nothing moves it any more.
    void pause();

private:
    std::weak_ptr<Node> _strip;
    ScrollController _scroller;
    bool _slides = false;
};

#pragma once
#include "platform/clips/Clip.h"
#include "ui/scroll/ScrollController.h"

// Pages as wide as the stage, side by side, and below them a dot for each. The player draws them along with a finger
// anywhere on the screen that the strip lies on.
class PageStrip final : public Node {
public:
    // The drawing of a dot, and the page to begin with.
    explicit PageStrip(QByteArray dot, int page = 0);

    // Takes the place of the pages before, and stays where the player was. Each drawing, as large as it fits on the
    // stage, stands in the middle of its page. The top is in pixels of the stage.
    void show(const std::vector<std::shared_ptr<Clip>> &drawings, double top);
    void clear();

    int currentPage() const { return _page; }
    // While something covers it.
    void pause() { _scroller.pauseScrolling(); }
    void resume() { _scroller.resumeScrolling(); }

protected:
    void departed() override { _scroller.removeScrollControll(); }

private:
    void addDots(int count, double bottomOfPages);
    void showCurrentDot();

    const QByteArray _dot;
    int _page;
    const NodePtr _pages = std::make_shared<Node>(), _dots = std::make_shared<Node>();
    ScrollController _scroller;
};

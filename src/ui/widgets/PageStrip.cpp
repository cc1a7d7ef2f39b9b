/*
 * Lays drawings side by side on pages as wide as the stage and lets a paging scroller move them.
 * The scroller reports a new page, which lights its dot and is remembered, so that the next set of
 * drawings opens there. Showing a set clears the previous one first.
 */
#include "ui/widgets/PageStrip.h"

#include "clips/Clips.h"
#include "util/UIUtils.h"

PageStrip::PageStrip(QByteArray dot, int page)
    : _dot(std::move(dot))
    , _page(page) {
    _pages->scaleX = _pages->scaleY = UIUtils::scaleRatio();
    add(_pages);
    _dots->name = "dots";
    add(_dots);
    _scroller.verticalScrollingEnabled = _scroller.displayHorizontalScrollbar = false;
    _scroller.pagingEnabled = true;
    _scroller.pageChange.add([this] { showCurrentDot(); });
}

void PageStrip::clear() {
    _scroller.removeScrollControll();
    _pages->removeChildren();
    _dots->removeChildren();
}

void PageStrip::show(const std::vector<std::shared_ptr<Clip>> &drawings, double top) {
    clear();
    if (drawings.empty())
        return;
    // In units of the scaled pages: a stage of 1000 at a ratio of 2 gives pages of 500.
    const double pageWidth = UIUtils::stageWidth() / UIUtils::scaleRatio();
    const int count = int(drawings.size());
    double height = 0;
    for (int i = 0; i < count; ++i) {
        const auto &drawing = drawings[size_t(i)];
        // A drawing of 400 on the second page of 500 stands at 500 + 50 = 550.
        drawing->x = i * pageWidth + (pageWidth - drawing->canvas().width()) / 2;
        height = drawing->canvas().height();
        _pages->add(drawing);
    }
    _pages->y = top;
    if (count > 1)
        addDots(count, top + height * UIUtils::scaleRatio());
    // Touches are taken on the parent, so the strip must have been added to one before this.
    _scroller.addScrollControll(_pages, parent()->shared_from_this(),
                                QRectF(0, top, UIUtils::stageWidth(), UIUtils::stageHeight() - top),
                                QRectF(0, 0, count * pageWidth, height));
    // The remembered page may be beyond the new end: page 4 of 3 pages becomes 2. No page change
    // is sent, which is why the dot is lit by hand below.
    _scroller.setCurrentPage({std::clamp(_page, 0, count - 1), 0}, false, false);
    showCurrentDot();
}

void PageStrip::addDots(int count, double bottomOfPages) {
    constexpr double DISTANCE = 30;
    const double scale = UIUtils::scaleRatio();
    for (int i = 0; i < count; ++i) {
        const auto dot = Clips::make(_dot);
        dot->scaleX = dot->scaleY = scale;
        // Spreads the dots evenly around the middle: three lie at -30, 0 and 30, four at -45, -15,
        // 15 and 45, times the scale.
        dot->x = UIUtils::stageWidth() / 2. + (i - (count - 1) / 2.) * DISTANCE * scale - dot->width() / 2;
        // Halfway between the end of the pages and the bottom of the stage.
        dot->y = (bottomOfPages + UIUtils::stageHeight() - dot->height()) / 2;
        _dots->add(dot);
    }
}

void PageStrip::showCurrentDot() {
    _page = _scroller.currentPage().x();
    for (int i = 0; const NodePtr &dot : _dots->children())
        dot->alpha = i++ == _page ? 1 : 0.5;
}

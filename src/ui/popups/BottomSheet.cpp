/*
 * Runs a popup from its entry to its exit: the frame brings the animation, the panel within it the
 * content. close plays the exit, removes the popup when the frame reports its end, and then runs
 * what it was given. A popup that is removed before that runs onDropped instead, unless answer has
 * emptied it.
 */
#include "ui/popups/BottomSheet.h"

#include "clips/Clips.h"
#include "ui/backKey.h"
#include "util/UIUtils.h"

namespace {

// The content is the first of three parts that the frame has. With a name, a new clip is put into
// it as the panel.
std::shared_ptr<Clip> panelOf(const Clip &frame, const QByteArray &name) {
    const auto places = {frame.child("content"), frame.child("popup"), frame.child("popupParent")};
    Node *const content = *std::ranges::find_if(places, [](const Node *place) { return place; });
    if (name.isEmpty())
        return std::dynamic_pointer_cast<Clip>(content->shared_from_this());
    const auto panel = Clips::make(name);
    content->add(panel);
    return panel;
}

} // namespace

BottomSheet::BottomSheet(const QByteArray &panel, const QByteArray &frame)
    : _frame(Clips::make(frame))
    , _panel(panelOf(*_frame, panel)) {
    _frame->x = UIUtils::stageWidth() / 2.;
    _frame->y = UIUtils::stageHeight();
    _frame->scaleX = _frame->scaleY = UIUtils::widthRatio();
    if (!_frame->isPlaying()) // some wait to be sent in
        _frame->gotoAndPlay(2);
    add(_frame);
}

// With a panel 500 high, 100 hidden and a scale of 2, the frame goes up by 800. It moves from its
// present place, so a second call would lift it again.
void BottomSheet::placeByCorner(double hidden) {
    _frame->x = 0;
    _frame->y -= (_panel->canvas().height() - hidden) * _frame->scaleY;
}

void BottomSheet::close(std::function<void()> then) {
    if (std::exchange(_isClosing, true))
        return;
    _frame->childrenTakeTouches = false;
    _frame->on("ExitAnimationCompleted", [this, then = std::move(then)] {
        if (std::exchange(_isClosed, true))
            return;
        removeFromParent();
        if (then)
            then();
    });
    _frame->gotoAndPlay(_frame->hasLabel("exit") ? "exit" : "Exit");
}

void BottomSheet::answer(const std::function<void()> &callback) {
    // Emptied first, as a removal during the exit would otherwise count as dropped. The callback
    // runs at once, not after the exit.
    onDropped = {};
    close();
    if (callback)
        callback();
}

// The Back key says no, or "OK" where there is nothing to choose.
void BottomSheet::arrived() {
    registerBackButtonForAndroid(_context, [this] {
        for (const char *way : {"closeButton", "slideDown", "noButton", "button", "okButton"})
            if (const auto button = _panel->child(way); button && button->isShown() && !_isClosing)
                return button->send(Event::CLICK);
    });
}

void BottomSheet::departed() {
    _context.renew();
    if (!std::exchange(_isClosed, true) && onDropped)
        std::exchange(onDropped, {})();
}

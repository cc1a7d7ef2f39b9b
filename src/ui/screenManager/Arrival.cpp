#include "ui/screenManager/Arrival.h"

#include "platform/text/Text.h"
#include "util/UIUtils.h"

#include <algorithm>

namespace {

// What is painted as one, so that there is nothing to gain from its parts.
bool isWhole(const Node &node) {
    return node.children().empty() || node.keptAsPicture || node.glow || !node.tint.isPlain() || node.alpha < 1;
}

// How dear it is to paint something for the first time, in this part of the stage.
double costOf(const Node &node, const QRectF &place) {
    constexpr double TEXT = 1, DRAWING = 0.3, WINDOW = 10, MOST = 3.5;
    if (dynamic_cast<const Text *>(&node))
        return TEXT;
    const double share = place.width() * place.height() / UIUtils::stageWidth() / UIUtils::stageHeight();
    return std::min(DRAWING + WINDOW * share, MOST);
}

} // namespace

void Arrival::begin(const NodePtr &screen) {
    for (const Part &part : std::exchange(_awaited, {}))
        show(part);
    _frames.renew();
    _frames.glide([](double) {}); // so that each frame comes as soon as the display can show it
    Signal<> &beforeDrawing = World::current().frames.ended;
    _frames.addOnce(beforeDrawing, [this, screen] { // with all that has been added to it meanwhile
        gather(*screen);
        std::ranges::stable_sort(_awaited, {}, &Part::top);
    });
    _frames.add(beforeDrawing, [this] { showNext(); });
}

void Arrival::gather(Node &node) {
    if (!node.isShown())
        return;
    if (!isWhole(node)) {
        for (const NodePtr &child : node.children())
            gather(*child);
        return;
    }
    const QRectF stage(0, 0, UIUtils::stageWidth(), UIUtils::stageHeight());
    const QRectF place = node.bounds(UIUtils::stage().get()) & stage;
    if (place.isEmpty())
        return;
    node.isAwaited = true;
    _awaited.push_back({node.weak_from_this(), place.top(), costOf(node, place)});
}

void Arrival::showNext() {
    constexpr double MOST = 4.2;
    for (double cost = 0; !_awaited.empty(); _awaited.pop_front()) {
        cost += _awaited.front().cost;
        if (cost > MOST)
            return;
        show(_awaited.front());
    }
    _frames.renew();
}

void Arrival::show(const Part &part) {
    if (const NodePtr node = part.node.lock())
        node->isAwaited = false;
}

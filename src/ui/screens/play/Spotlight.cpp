#include "ui/screens/play/Spotlight.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "util/UIUtils.h"

#include <ranges>

namespace {

// Where the films run, seen from the middle. It is black by itself once a question is answered.
constexpr QRectF FILM(-300, -460, 596, 447);

} // namespace

Spotlight::Spotlight(Node &area)
    : _area(area)
    , _dark(std::make_shared<Shape>()) {}

void Spotlight::dim() {
    QPainterPath aroundFilm =
        rectangle(_area.toStage().inverted().mapRect(QRectF(0, 0, UIUtils::stageWidth(), UIUtils::stageHeight())));
    aroundFilm.addRect(FILM);
    _dark->clear();
    _dark->draw(aroundFilm, QColor(0, 0, 0, 128));
    _dark->visible = false;
    _area.add(_dark);
    _context.renew();
    _context.frame([this, frame = 0]() mutable {
        constexpr int DARK = 3; // what was lifted shines a moment earlier, so that not all is painted at once
        if (++frame < DARK)
            return;
        _context.renew();
        _dark->visible = true;
    });
}

void Spotlight::lift(Node &node) {
    if (node.parent() == &_area)
        return;
    const auto &siblings = node.parent()->children();
    const auto place = std::ranges::find(siblings, &node, &NodePtr::get) - siblings.begin();
    _lifted.push_back({node.shared_from_this(), node.parent()->weak_from_this(), int(place), node.x, node.y,
                       node.scaleX, node.scaleY});
    const QTransform inArea = node.toStage() * _area.toStage().inverted();
    _area.add(node.shared_from_this());
    node.x = inArea.dx();
    node.y = inArea.dy();
    node.scaleX = inArea.m11();
    node.scaleY = inArea.m22();
}

void Spotlight::end(std::function<void()> then) {
    _context.renew();
    _context.frame([this, then = std::move(then), frame = 0]() mutable {
        constexpr int BRIGHT = 2; // what shone in the dark goes before
        if (++frame < BRIGHT)
            return;
        _context.renew();
        _dark->removeFromParent();
        putBack();
        if (_area.isOnStage()) // or the player has gone elsewhere meanwhile
            then();
    });
}

// The last one first, so that the places among their siblings fit.
void Spotlight::putBack() {
    for (const auto lifted = std::exchange(_lifted, {}); const Lifted &one : std::views::reverse(lifted)) {
        one.node->removeFromParent();
        const NodePtr home = one.home.lock();
        if (!home)
            continue;
        one.node->x = one.x;
        one.node->y = one.y;
        one.node->scaleX = one.scaleX;
        one.node->scaleY = one.scaleY;
        home->add(one.node, one.place);
    }
}

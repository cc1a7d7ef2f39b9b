#include "ui/screens/play/Spotlight.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "util/UIUtils.h"

#include <ranges>

namespace {

// Where the films run, seen from the middle. It is black by itself once a question is answered.
constexpr QRectF FILM(-300, -460, 596, 447);
constexpr double BETWEEN_ANSWERS = 180; // below the second one

} // namespace

Spotlight::Spotlight(Node &area)
    : _area(area)
    , _dark(std::make_shared<Node>()) {}

void Spotlight::dim() {
    const QRectF stage =
        _area.toStage().inverted().mapRect(QRectF(0, 0, UIUtils::stageWidth(), UIUtils::stageHeight()));
    const auto darken = [&](QPointF from, QPointF to) {
        const auto part = _dark->addNew<Shape>();
        part->draw(rectangle(stage), QColor(0, 0, 0, 128));
        part->visible = false;
        part->window = QRectF(from, to); // so that neighbours meet between two pixels
        part->x = from.x();
        part->y = from.y();
    };
    _dark->removeChildren();
    darken(stage.topLeft(), {stage.right(), FILM.top()});
    darken({stage.left(), FILM.top()}, FILM.bottomLeft());
    darken(FILM.topRight(), {stage.right(), FILM.bottom()});
    darken({stage.left(), FILM.bottom()}, {stage.right(), BETWEEN_ANSWERS});
    darken({stage.left(), BETWEEN_ANSWERS}, stage.bottomRight());
    _area.add(_dark);
    // What was lifted shines a moment earlier, and the lowest part follows last, so that not all is painted at once.
    _context.renew();
    _context.frame([this, frame = 0]() mutable {
        constexpr int FIRST = 3, LAST = 4;
        ++frame;
        for (const NodePtr &part : _dark->children())
            part->visible = frame >= (part == _dark->children().back() ? LAST : FIRST);
        if (frame == LAST)
            _context.renew();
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
        constexpr int FIRST = 2, LAST = 3; // what shone in the dark goes before
        if (++frame == FIRST)
            for (const NodePtr &part : _dark->children())
                part->visible = part == _dark->children().back();
        if (frame < LAST)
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

#include "ui/screens/play/Spotlight.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "util/UIUtils.h"

#include <ranges>

Spotlight::Spotlight(Node &area)
    : _area(area)
    , _dark(std::make_shared<Shape>()) {}

void Spotlight::dim() {
    const QRectF stage(0, 0, UIUtils::stageWidth(), UIUtils::stageHeight());
    _dark->clear();
    _dark->draw(rectangle(_area.toStage().inverted().mapRect(stage)), QColor(0, 0, 0, 128));
    _area.add(_dark);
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

void Spotlight::end() {
    _dark->removeFromParent();
    putBack();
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

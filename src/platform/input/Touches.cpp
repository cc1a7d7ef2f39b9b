#include "platform/input/Touches.h"

#include "platform/World.h"

#include <QLineF>

namespace {

double distance(QPointF from, QPointF to) {
    return QLineF(from, to).length();
}

QPointF placeOnStage(const Node &node) {
    return node.toStage().map(QPointF());
}

// To the finger, a button and all that is drawn in it are one thing, also when a part gives way as it is pressed.
const Node *control(const Node &node) {
    return node.hears(Event::CLICK) || !node.parent() ? &node : control(*node.parent());
}

template <class Touch> Event event(const QByteArray &name, const Touch &touch, bool goesUp = true) {
    Event event(name, goesUp);
    event.stagePosition = touch.point;
    event.touchId = touch.id;
    event.pressed = touch.pressed.lock();
    return event;
}

// A listener before may have taken the node away.
void sendIfShown(const NodePtr &node, const Event &event) {
    if (node && node->isOnStage())
        node->send(event);
}

} // namespace

Touches::Touches(NodePtr stage, double stageWidth)
    : _stage(std::move(stage))
    , _tremble(stageWidth / 64) // a resting finger is not quite still
    , _swipeLength(stageWidth / 10)
    , _notch(stageWidth / 6) {} // about a row of a list

void Touches::press(QPointF point, int id) {
    cancel(id); // one whose end got lost
    const auto touch = std::make_shared<Touch>(Touch{id, point, point, isSecondTap(point)});
    _touches[id] = touch;
    put(*touch, touch->isSecondTap ? _stage : hit(point));
}

void Touches::put(Touch &touch, const NodePtr &target) const {
    touch.pressed = target;
    touch.pressedPlace = placeOnStage(*target);
    reach(touch, target);
    sendIfShown(target, event(Event::DOWN, touch));
}

bool Touches::isSecondTap(QPointF point) const {
    constexpr double QUICK = 500; // milliseconds
    if (!_lastClick || World::current().clock.now() - _lastClick->time > QUICK ||
        distance(_lastClick->point, point) > _swipeLength)
        return false;
    const NodePtr target = _lastClick->target.lock();
    return !target || !target->isOnStage();
}

void Touches::move(QPointF point, int id) {
    const auto found = _touches.find(id);
    if (found == _touches.end() || point == found->second->point)
        return;
    const auto touch = found->second;
    const bool hadMoved = touch->moved;
    touch->moved |= distance(touch->start, point) > _tremble;
    if (!touch->moved)
        return;
    if (touch->isSecondTap && !hadMoved)
        put(*touch, hit(touch->start));
    touch->point = point;
    const NodePtr target = hit(point);
    reach(*touch, target);
    sendIfShown(target, event(Event::MOVE, *touch));
    swipe(*touch);
}

void Touches::release(QPointF point, int id) {
    move(point, id);
    end(id, true);
}

void Touches::cancel(int id) {
    end(id, false);
}

void Touches::cancelAll() {
    while (!_touches.empty())
        cancel(_touches.begin()->first);
}

void Touches::wheel(QPointF point, QPointF notches) {
    Event wheel(Event::WHEEL, true);
    wheel.stagePosition = point;
    wheel.way = notches * _notch;
    hit(point)->send(wheel);
}

void Touches::end(int id, bool mayClick) {
    const auto held = _touches.extract(id);
    if (held.empty())
        return;
    Touch &touch = *held.mapped();
    const NodePtr target = hit(touch.point), pressed = touch.pressed.lock();
    // A row that has gone along with the finger was dragged, also when it rests again.
    const bool dragged = touch.moved && pressed && distance(placeOnStage(*pressed), touch.pressedPlace) > _tremble;
    reach(touch, target);
    sendIfShown(target, event(Event::UP, touch));
    if (mayClick && !(touch.isSecondTap && touch.moved) && pressed && control(*pressed) == control(*target) &&
        !touch.swiped && !dragged) {
        _lastClick = Click{touch.point, World::current().clock.now(), pressed};
        sendIfShown(pressed, event(Event::CLICK, touch));
    }
    reach(touch, {});
}

NodePtr Touches::hit(QPointF point) const {
    const NodePtr target = _stage->hit(point);
    return target ? target : _stage;
}

// Tells the nodes that are no longer under the finger, and those that have come under it.
void Touches::reach(Touch &touch, const NodePtr &target) const {
    std::vector<NodePtr> before, now;
    for (const auto &node : touch.under)
        if (const NodePtr known = node.lock())
            before.push_back(known);
    for (Node *node = target.get(); node; node = node->parent())
        now.push_back(node->shared_from_this());
    touch.under.assign(now.begin(), now.end());

    const auto tell = [&](const QByteArray &name, const std::vector<NodePtr> &nodes,
                          const std::vector<NodePtr> &others) {
        for (const NodePtr &node : nodes)
            if (std::find(others.begin(), others.end(), node) == others.end())
                node->send(event(name, touch, false));
    };
    tell(Event::OUT, before, now);
    tell(Event::OVER, now, before);
}

// Reported while the finger still moves, to what it was put on: a list that moves along takes no touches.
void Touches::swipe(Touch &touch) const {
    const QPointF way = touch.point - touch.start;
    if (touch.swiped || distance({}, way) < _swipeLength)
        return;
    touch.swiped = true;
    Event swipe = event(Event::SWIPE, touch);
    if (std::abs(way.x()) > std::abs(way.y()))
        swipe.swipeOffset = way.x() < 0 ? -1 : 1;
    sendIfShown(touch.pressed.lock(), swipe);
}

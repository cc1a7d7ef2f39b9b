/*
 * Keeps the tree of nodes, tells them when they reach or leave the stage, and carries events and
 * touches through them. add() and remove() are where a child and its parent are linked and
 * unlinked, and they pass changes of the stage down through setOnStage(). Places are worked out
 * from toParent(), which toStage(), the bounds and hit() all build on. A node has to be owned by a
 * shared_ptr, since events, hits and arrivals take a NodePtr of it.
 */
#include "platform/display/Node.h"

#include "platform/display/Painter.h"

#include <algorithm>

// A child that somebody else still holds outlives its parent, so its plain pointer must not be
// left dangling.
Node::~Node() {
    for (const auto &child : _children)
        child->_parent = nullptr;
}

// A negative index, or one past the end, means on top. For a child that is here already the index
// counts without it: with A, B, C, add(A, 1) first leaves B, C and then gives B, A, C.
void Node::add(const NodePtr &child, int index) {
    // The argument may be a reference into `_children` itself, which erasing would change.
    const NodePtr keep = child;
    const auto insert = [&] {
        const bool last = index < 0 || index > int(_children.size());
        _children.insert(last ? _children.end() : _children.begin() + index, keep);
    };
    if (keep->_parent == this) { // only raised, so nobody is told
        std::erase(_children, keep);
        insert();
        return;
    }
    // Between two parents on the stage the child is told of its departure and then of its arrival.
    keep->removeFromParent();
    insert();
    keep->_parent = this;
    if (_onStage)
        keep->setOnStage(true);
}

void Node::remove(Node *child) {
    const auto found =
        std::find_if(_children.begin(), _children.end(), [&](const auto &c) { return c.get() == child; });
    if (found == _children.end())
        return;
    // The list may have held the last pointer to the child, which still has to be told that it
    // leaves.
    const NodePtr keep = *found;
    _children.erase(found);
    keep->_parent = nullptr;
    if (_onStage)
        keep->setOnStage(false);
}

void Node::removeChildren() {
    // Looks at the front anew each time, as handlers may change the list meanwhile.
    while (!_children.empty())
        remove(_children.front().get());
}

void Node::removeFromParent() {
    if (_parent)
        _parent->remove(this);
}

Node *Node::child(QByteArrayView childName) const {
    for (const auto &child : _children) {
        if (child->name == childName)
            return child.get();
        if (Node *inner = child->isMereGroup() ? child->child(childName) : nullptr)
            return inner;
    }
    return nullptr;
}

// Handlers may add and remove nodes meanwhile: each node is told once, and only while it is still so.
void Node::setOnStage(bool onStage) {
    if (_onStage == onStage)
        return;
    const NodePtr keep = shared_from_this();
    _onStage = onStage;
    onStage ? arrived() : departed();
    // arrived() or departed() may already have turned the state round again; the inner call has
    // then sent its own event, and this one would come too late.
    if (_onStage == onStage)
        send(onStage ? Event::ADDED : Event::REMOVED);
    // Goes through a copy, as handlers may change the list. A child that they add is told by
    // add(), because `_onStage` is set already.
    for (const auto children = _children; const auto &child : children)
        if (_onStage == onStage && child->_parent == this)
            child->setOnStage(onStage);
}

// A point goes through these steps from the last to the first. With x = 10, scaleX = 2 and a
// window from 5, the point 7 comes to (7 - 5) * 2 + 10 = 14.
QTransform Node::toParent() const {
    QTransform transform = QTransform::fromTranslate(x, y);
    if (rotation != 0)
        transform.rotate(rotation);
    if (scaleX != 1 || scaleY != 1)
        transform.scale(scaleX, scaleY);
    if (window)
        transform.translate(-window->x(), -window->y());
    return transform;
}

// The topmost node's own place is left out, so the result is in that node's units, on the stage or
// not.
QTransform Node::toStage() const {
    QTransform transform;
    for (const Node *node = this; node->_parent; node = node->_parent)
        transform *= node->toParent();
    return transform;
}

QPointF Node::mapTo(const Node *other, QPointF point) const {
    return other->toStage().inverted().map(toStage().map(point));
}

// Each box is mapped by the whole transform at once; mapping the finished bounds of a turned child
// again would make them too large. Windows and masks don't cut anything off.
QRectF Node::boundsUnder(const QTransform &transform) const {
    const QRectF own = box();
    QRectF all = own.isNull() ? QRectF() : transform.mapRect(own);
    for (const auto &child : _children)
        all |= child->boundsUnder(child->toParent() * transform);
    return all;
}

QRectF Node::bounds(const Node *in) const {
    return boundsUnder(in == this ? QTransform() : toStage() * in->toStage().inverted());
}

double Node::width() const {
    return boundsUnder(toParent()).width();
}
double Node::height() const {
    return boundsUnder(toParent()).height();
}

// Measured without the node's own scale, so the former one doesn't matter: content 50 wide set to
// 100 gets scaleX 2. Empty content keeps its scale, as there is nothing to divide by.
void Node::setWidth(double width) {
    if (const double own = bounds().width(); own > 0)
        scaleX = width / own;
}

void Node::setHeight(double height) {
    if (const double own = bounds().height(); own > 0)
        scaleY = height / own;
}

// Asks the children from the highest down, and the own drawing last, as it lies behind them. A
// child that is no touch target, such as a Shape, makes this node the answer; if this node takes
// no touches either, the search goes on with what lies behind.
NodePtr Node::hit(QPointF point) {
    if (!isShown() || (window && !window->contains(point)))
        return {};
    if (const NodePtr limit = mask.lock(); limit && !limit->bounds(this).contains(point))
        return {};
    const NodePtr self = takesTouches ? shared_from_this() : NodePtr();
    for (auto i = _children.rbegin(); i != _children.rend(); ++i) {
        const NodePtr child = *i, touched = child->hit(child->toParent().inverted().map(point));
        if (!touched)
            continue;
        if (childrenTakeTouches && touched->isTouchTarget())
            return touched;
        if (self)
            return self;
    }
    return self && covers(point) ? self : NodePtr();
}

// Makes the signal when it is first asked for. The reference holds only until another name is
// added, as the vector may then move its signals.
Signal<Event &> &Node::listeners(const QByteArray &event) {
    for (auto &[known, signal] : _listeners)
        if (known == event)
            return signal;
    return _listeners.emplace_back(event, Signal<Event &>()).second;
}

bool Node::hears(const QByteArray &event) const {
    return std::any_of(_listeners.begin(), _listeners.end(),
                       [&](const auto &known) { return known.first == event && known.second.isHeard(); });
}

// The way up is fixed before the first listener is called, so those who move nodes don't change
// who gets the event. All share one copy of it: what a listener sets, the next one sees.
void Node::send(Event event) {
    event.target = shared_from_this();
    std::vector<NodePtr> way; // everybody on it stays alive until the event has ended
    for (Node *node = this; node; node = event.bubbles ? node->_parent : nullptr)
        way.push_back(node->shared_from_this());
    for (const auto &node : way) {
        for (const auto &listener : node->listeners(event.name).slots()) {
            listener->call(event);
            if (event.isStoppedAtOnce())
                return;
        }
        if (event.isStopped())
            return;
    }
}

QImage Node::picture(const QTransform &transform, QSize size, Look look) const {
    QImage image(size, QImage::Format_ARGB32_Premultiplied);
    // A new QImage has undefined pixels.
    image.fill(Qt::transparent);
    DrawList list = drawList(*this, transform, image.rect(), look);
    Painter(image).paint(list, image.rect());
    return image;
}

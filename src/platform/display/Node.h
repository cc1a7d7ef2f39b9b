#pragma once
#include "platform/display/Drawable.h"
#include "platform/display/Event.h"
#include "platform/display/Glow.h"
#include "platform/display/Tint.h"
#include "platform/events/Signal.h"

#include <optional>
#include <QImage>
#include <QTransform>
#include <vector>

class Node;
using NodePtr = std::shared_ptr<Node>;

// One object of the display and all that lies in it. Its fields can be set at any time:
// once a frame the display compares the tree with what it showed before.
//
// A parent holds its children; who else needs a node keeps a NodePtr. Listeners on an own node capture `this`.
class Node : public Drawable, public std::enable_shared_from_this<Node> {
public:
    enum class Blend : quint8 { Normal, Add };

    Node() = default;
    ~Node() override;

    QByteArray name;
    double x = 0, y = 0, scaleX = 1, scaleY = 1;
    double rotation = 0; // degrees
    double alpha = 1;
    bool visible = true;
    // Off while the frame of its clip leaves it out, whatever `visible` says.
    bool present = true;
    bool isShown() const { return visible && present; }
    Tint tint;
    std::optional<Glow> glow;
    Blend blend = Blend::Normal;
    // Shows only this part of the content, its top left corner at the node's place.
    std::optional<QRectF> window;
    // Shows the content only within the bounds of this node, which should be hidden.
    std::weak_ptr<Node> mask;
    // A hint that the content rarely changes and is expensive to draw.
    bool keptAsPicture = false;
    // With only the children off, the node itself is what was touched; with both off, a touch goes to what lies behind.
    bool takesTouches = true, childrenTakeTouches = true;

    // Adding moves a child from its former parent; a child that is here already is only put in its new place.
    void add(const NodePtr &child, int index = -1);
    template <class T, class... Args> std::shared_ptr<T> addNew(Args &&...args) {
        auto child = std::make_shared<T>(std::forward<Args>(args)...);
        add(child);
        return child;
    }
    void remove(Node *child);
    void removeChildren();
    void removeFromParent();
    Node *parent() const { return _parent; }
    const std::vector<NodePtr> &children() const { return _children; }
    // The direct child of this name, or none. What lies in a mere group counts as direct.
    Node *child(QByteArrayView childName) const;
    template <class T> T *child(QByteArrayView childName) const { return dynamic_cast<T *>(child(childName)); }
    bool isOnStage() const { return _onStage; }

    // All that is drawn in the node, hidden things included, in the units of another node.
    QRectF bounds(const Node *in) const;
    QRectF bounds() const { return bounds(this); }
    // The drawn size in the parent's units. Setting it changes the scale.
    virtual double width() const;
    virtual double height() const;
    virtual void setWidth(double width);
    virtual void setHeight(double height);
    QTransform toParent() const;
    QTransform toStage() const;
    QPointF mapTo(const Node *other, QPointF point) const;

    // What a touch at this point of the node's own units is meant for.
    NodePtr hit(QPointF point);

    template <class F> SlotPtr on(const QByteArray &event, F callback) {
        return listeners(event).add(std::move(callback));
    }
    // Whether the node itself listens, whoever lies around it.
    bool hears(const QByteArray &event) const;
    void send(Event event);
    void send(const QByteArray &event) { send(Event(event)); }

    // What a picture of the node shows: only what is in it, or also its own alpha, tint and glow.
    enum class Look { Content, Own };
    // Drawn into a new, transparent picture. The transform takes the place of the node's own place and size.
    QImage picture(const QTransform &transform, QSize size, Look look = Look::Content) const;

    // Whether the own drawing covers this point; a transparent fill counts.
    virtual bool covers(QPointF point) const { return box().contains(point); }
    // Whether a touch on the own content is one on this node, and not on the parent that it decorates.
    virtual bool isTouchTarget() const { return true; }
    // Whether it only holds together what belongs to its parent.
    virtual bool isMereGroup() const { return false; }

protected:
    // Told once for each arrival on the stage and each departure, before the children and the listeners.
    virtual void arrived() {}
    virtual void departed() {}

private:
    friend class Stage;

    Signal<Event &> &listeners(const QByteArray &event);
    QRectF boundsUnder(const QTransform &transform) const;
    void setOnStage(bool onStage);

    Node *_parent = nullptr;
    bool _onStage = false;
    std::vector<NodePtr> _children;
    std::vector<std::pair<QByteArray, Signal<Event &>>> _listeners;
};

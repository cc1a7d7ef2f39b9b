#pragma once
#include "platform/display/Node.h"

#include <map>

// Turns what fingers or the mouse do into events of the display. Points are in pixels of the stage.
//
// A tap gives over, down, up, click, out; where nothing is hit, the stage itself is touched.
// Down, move, up, click, swipe and wheel go up through the parents; over and out are told to each node
// that the finger comes upon or leaves.
//
// The second of two quick taps was meant for what the first one has hit. When that has made room for something else,
// such as the next screen, it hits nothing. A finger that moves on from there drags what lies under it.
class Touches {
public:
    Touches(NodePtr stage, double stageWidth);

    void press(QPointF point, int id = 0);
    void move(QPointF point, int id = 0);
    void release(QPointF point, int id = 0);
    // The system has taken the touch away: it ends without a click.
    void cancel(int id = 0);
    void cancelAll();

    // Notches of the mouse wheel, downwards and to the right.
    void wheel(QPointF point, QPointF notches);

private:
    struct Touch {
        int id;
        QPointF start, point;
        bool isSecondTap;
        std::weak_ptr<Node> pressed = {};
        QPointF pressedPlace = {};                   // of that node on the stage, at the press
        std::vector<std::weak_ptr<Node>> under = {}; // the finger: the touched node and its parents
        bool moved = false, swiped = false;
    };

    struct Click {
        QPointF point;
        double time = 0; // by the clock
        std::weak_ptr<Node> target;
    };

    NodePtr hit(QPointF point) const;
    bool isSecondTap(QPointF point) const;
    void put(Touch &touch, const NodePtr &target) const;
    void end(int id, bool mayClick);
    void reach(Touch &touch, const NodePtr &target) const;
    void swipe(Touch &touch) const;

    const NodePtr _stage;
    const double _tremble, _swipeLength, _notch;
    // Shared, as a listener may end the touch that it is told of.
    std::map<int, std::shared_ptr<Touch>> _touches;
    std::optional<Click> _lastClick;
};

/*
 * Draws a score as a disc or ring round the node's own origin, and can add a transparent rectangle
 * that widens the touch area.
 */
#include "ui/chat/stats/GraphPoint.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/chat/stats/graphPlaces.h"

GraphPoint::GraphPoint(int score, QPointF center, bool isUser, bool isFull)
    : _score(score)
    , _isUser(isUser) {
    constexpr double LINE = 3;
    x = center.x();
    y = center.y();
    // Half of the ring's line lies outside its path, so a radius smaller by 1.5 makes it as large
    // as a disc.
    const double radius = isFull ? GraphPlaces::RADIUS : GraphPlaces::RADIUS - LINE / 2;
    QPainterPath disc;
    disc.addEllipse(QPointF(), radius, radius);
    const auto shape = addNew<Shape>();
    isFull ? shape->draw(disc, color(isUser)) : shape->draw(disc, Qt::transparent, QPen(color(isUser), LINE));
}

void GraphPoint::setReach(double above, double below) {
    constexpr double WIDTH = 72;
    addNew<Shape>()->draw(rectangle({-WIDTH / 2, -above, WIDTH, above + below}), Qt::transparent);
}

#pragma once
#include <QPainterPath>
#include <QPolygonF>

// The outline of what somebody says: a box with round corners, and the tail that points at the speaker.
QPainterPath speechBubble(const QRectF &box, double corner, const QPolygonF &tail);

#pragma once
#include <QPainterPath>

// With round corners where a radius is given. The lower ones are like the upper ones, or have their own.
QPainterPath rectangle(const QRectF &rect, double radius = 0);
QPainterPath rectangle(const QRectF &rect, double upperRadius, double lowerRadius);

#pragma once
#include <optional>
#include <QPainterPath>
#include <QXmlStreamAttributes>

// The outline of a <rect>, <path> or the like; none for an element that is no shape.
std::optional<QPainterPath> readShapePath(QStringView element, const QXmlStreamAttributes &attributes);
// A length among the attributes, or this one when it is not given.
double readLength(const QXmlStreamAttributes &attributes, const char *name, double usual = 0);

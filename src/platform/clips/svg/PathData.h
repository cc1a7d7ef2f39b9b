#pragma once
#include <QPainterPath>
#include <QStringView>

// The path that the `d` of an SVG <path> describes.
QPainterPath readPathData(QStringView data);

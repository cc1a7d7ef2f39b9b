#pragma once
#include <optional>
#include <QPainterPath>

class QTextLayout;

// The outlines of all letters of a layout. Nothing where that is not all there is to see of it, as with pictures and
// lines below the letters.
std::optional<QPainterPath> letterShapes(const QTextLayout &layout);

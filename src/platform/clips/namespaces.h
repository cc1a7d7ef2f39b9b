#pragma once
#include <QString>

// Of the attributes and elements in a drawing.
inline const QString CLIP = "urn:clip", SVG = "http://www.w3.org/2000/svg", XLINK = "http://www.w3.org/1999/xlink";

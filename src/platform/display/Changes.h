#pragma once
#include "platform/display/DrawList.h"

// Where the display looks different from the last frame: few rectangles that hardly overlap.
// What looks as before takes its picture over from the former list.
std::vector<QRect> changes(DrawList &now, DrawList &former);

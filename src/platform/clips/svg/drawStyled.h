#pragma once
#include "platform/clips/svg/Gradients.h"
#include "platform/clips/svg/Style.h"
#include "platform/display/Drawing.h"

// Adds a path in its style to a drawing in which it has this place.
void drawStyled(Drawing &drawing, QPainterPath path, const Style &style, const Gradients &gradients,
                const QTransform &place);

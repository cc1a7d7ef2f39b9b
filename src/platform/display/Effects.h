#pragma once
#include "platform/display/Glow.h"
#include "platform/display/Tint.h"

#include <QImage>

// Effects on pictures of the format ARGB32_Premultiplied.
namespace Effects {

void apply(const Tint &tint, QImage &picture);
// The scale is the number of pixels to a unit of the glow.
void apply(const Glow &glow, QImage &picture, double scale);
// Adds the light of a part of a picture to what is there.
void addLight(QImage &to, QPoint place, const QImage &light, QRect part, float alpha);

} // namespace Effects

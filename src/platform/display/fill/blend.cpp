/*
 * Paints one colour or a row of colours over pixels, with shortcuts where nothing needs to be
 * mixed.
 */
#include "platform/display/fill/blend.h"

#include "platform/display/fill/manyAtOnce.h"

#include <algorithm>

namespace {

MANY_AT_ONCE void blendMany(QRgb *to, int length, QRgb color) {
    for (int i = 0; i < length; ++i)
        blend(to[i], color);
}

MANY_AT_ONCE void blendMany(QRgb *to, int length, const QRgb *colors) {
    constexpr int SOME = 64;
    for (int count; length > 0; length -= count, colors += count, to += count) {
        count = std::min(length, SOME);
        // Premultiplied colours of 0 leave a pixel exactly as it was, so a block of them can be
        // skipped.
        QRgb any = 0;
        for (int i = 0; i < count; ++i)
            any |= colors[i];
        for (int i = 0; any != 0 && i < count; ++i) // most of a picture around something small has nothing to show
            blend(to[i], colors[i]);
    }
}

} // namespace

void blend(QRgb *to, int length, QRgb color) {
    if (qAlpha(color) == 255)
        std::fill_n(to, length, color);
    else
        blendMany(to, length, color);
}

void blend(QRgb *to, int length, const QRgb *colors, quint8 share) {
    // A full share would not change the colours, so fading is left out.
    if (share == 255)
        return blendMany(to, length, colors);
    for (int i = 0; i < length; ++i)
        blend(to[i], faded(colors[i], share));
}

#include "platform/display/fill/blend.h"

#include "platform/display/fill/manyAtOnce.h"

#include <algorithm>

namespace {

// The loops go over single channels and need no more than 16 bits for each.
inline quint8 share(quint8 value, quint8 of255) {
    const auto product = quint16(value * of255 + 128);
    return quint8(quint16(product + (product >> 8)) >> 8);
}

MANY_AT_ONCE void blendMany(quint8 *to, int length, QRgb color) {
    constexpr int SOME = 32; // channels
    quint8 own[SOME];
    for (int i = 0; i < SOME; ++i)
        own[i] = quint8(color >> (i % 4 * 8));
    const auto rest = quint8(255 - qAlpha(color));
    for (; length > 0; length -= SOME, to += SOME)
        for (int i = 0; i < SOME; ++i)
            to[i] = quint8(own[i] + share(to[i], rest));
}

MANY_AT_ONCE void blendMany(quint8 *to, int length, const QRgb *colors) {
    const auto *from = reinterpret_cast<const quint8 *>(colors);
    constexpr int SOME = 64; // pixels
    QRgb rests[SOME];
    const auto *rest = reinterpret_cast<const quint8 *>(rests);
    for (int count; length > 0; length -= count, colors += count, from += 4 * count, to += 4 * count) {
        count = std::min(length, SOME);
        QRgb any = 0;
        for (int i = 0; i < count; ++i)
            any |= colors[i];
        if (any == 0) // as in most of a picture around something small
            continue;
        for (int i = 0; i < count; ++i) {
            const QRgb left = 255 - (colors[i] >> 24);
            rests[i] = left | left << 8 | left << 16 | left << 24;
        }
        for (int i = 0; i < 4 * count; ++i)
            to[i] = quint8(from[i] + share(to[i], rest[i]));
    }
}

} // namespace

void blend(QRgb *to, int length, QRgb color) {
    if (qAlpha(color) == 255) {
        std::fill_n(to, length, color);
        return;
    }
    constexpr int SOME = 8;
    const int many = length / SOME * SOME;
    if (many > 0)
        blendMany(reinterpret_cast<quint8 *>(to), 4 * many, color);
    for (int i = many; i < length; ++i)
        blend(to[i], color);
}

void blend(QRgb *to, int length, const QRgb *colors, quint8 share) {
    constexpr int MANY = 8;
    if (share == 255 && length >= MANY)
        return blendMany(reinterpret_cast<quint8 *>(to), length, colors);
    for (int i = 0; i < length; ++i)
        blend(to[i], faded(colors[i], share));
}

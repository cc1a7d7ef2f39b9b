#pragma once
#include <QRgb>

// Premultiplied colours over the pixels of a picture. Shares are of 255.

// A colour with this share of its opacity.
inline QRgb faded(QRgb color, quint32 share) {
    // The four channels with room for products, all at once.
    constexpr quint64 CHANNELS = 0x00FF'00FF'00FF'00FF, HALVES = 0x0080'0080'0080'0080;
    quint64 product = ((color | quint64(color) << 24) & CHANNELS) * share + HALVES;
    product = (product + (product >> 8 & CHANNELS)) >> 8 & CHANNELS;
    return QRgb(product | product >> 24);
}

inline void blend(QRgb &to, QRgb color) {
    to = color + faded(to, 255 - (color >> 24));
}

void blend(QRgb *to, int length, QRgb color);
void blend(QRgb *to, int length, const QRgb *colors, quint8 share);

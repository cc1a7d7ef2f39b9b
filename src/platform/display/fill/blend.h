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

// In steps that the compiler can take for many pixels at once: two channels at a time, with room for products.
inline void blend(QRgb &to, QRgb color) {
    constexpr QRgb CHANNELS = 0x00FF'00FF, HALVES = 0x0080'0080;
    const QRgb rest = 255 - (color >> 24);
    const QRgb odd = (to & CHANNELS) * rest + HALVES, even = (to >> 8 & CHANNELS) * rest + HALVES;
    to = color + ((odd + (odd >> 8 & CHANNELS)) >> 8 & CHANNELS) + ((even + (even >> 8 & CHANNELS)) & ~CHANNELS);
}

void blend(QRgb *to, int length, QRgb color);
void blend(QRgb *to, int length, const QRgb *colors, quint8 share);

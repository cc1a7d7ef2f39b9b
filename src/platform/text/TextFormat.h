#pragma once
#include <QColor>
#include <QString>

// How letters look. The font is one of the registered names (see Fonts).
struct TextFormat {
    QString font;
    double size = 16;
    QColor color = Qt::black;
    bool bold = false, underline = false, kerning = true;
    Qt::Alignment alignment = Qt::AlignLeft;
    double letterSpacing = 0;
    double leading = 0; // between lines, beside their own height
    // Letters of the device's own font in place of the named one. Lines keep their place and height.
    bool deviceFont = false;
    // A name that is written alike in every language: its capitals follow no rules of the player's own.
    bool isName = false;

    bool operator==(const TextFormat &) const = default;
};

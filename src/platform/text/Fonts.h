#pragma once
#include "platform/text/TextFormat.h"

#include <QFont>

// The fonts of the game under the names that drawings and formats use.
// Letters that a font lacks come from others; Chinese characters are shaped as in the language of the default QLocale.
namespace Fonts {

bool isRegistered(const QString &name);
// Whether the font itself draws all of the text. Line breaks need no glyph, and emoji have a
// font of their own.
bool hasGlyphs(const QString &name, const QString &text);
// An unknown name gives the device's font.
QFont font(const TextFormat &format);
// What to draw for a text. The letters of some fonts are all capitals, in which a small i has lost its dot; in Turkish
// that would be another letter.
QString letters(const TextFormat &format, QString text);

} // namespace Fonts

#include "platform/text/Fonts.h"

QFont Fonts::font(const TextFormat &format) {
    QFont font(format.font);
    font.setPixelSize(std::max(1, qRound(format.size)));
    font.setBold(format.bold);
    font.setUnderline(format.underline);
    font.setKerning(format.kerning);
    font.setLetterSpacing(QFont::AbsoluteSpacing, format.letterSpacing);
    font.setHintingPreference(QFont::PreferNoHinting);
    return font;
}

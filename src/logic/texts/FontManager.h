#pragma once
#include "platform/text/Text.h"

// Sets texts so that every letter of them is drawn in one font.
class FontManager {
public:
    // In the font that the field names, or in the device's own when that one lacks a letter. A missing field is fine.
    static void setFormatedText(Text *field, const QString &text);
    // The same for the name of a playlist or a film, which is in no language of its own.
    static void setFormatedName(Text *field, const QString &name);
};

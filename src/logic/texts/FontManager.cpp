/*
 * Puts a text into a field after choosing between the field's own font and the device's. Both
 * public methods share one helper and differ only in the isName mark.
 */
#include "logic/texts/FontManager.h"

#include "logic/Logger.h"
#include "logic/texts/TranslationManager.h"
#include "platform/text/Fonts.h"

namespace {

bool fits(const QString &font, const QString &text) {
    const bool isWrongForTurkish = font == "Futura-Bold" && TranslationManager::getCurrentLocale() == "tr";
    return !isWrongForTurkish && Fonts::hasGlyphs(font, text);
}

void setInOneFont(Text *field, const QString &text, bool isName) {
    if (!field)
        return;
    TextFormat format = field->defaultFormat();
    // Without a registered font the field keeps its old text and format.
    if (!Fonts::isRegistered(format.font)) {
        Logger::error("Font " + format.font + " not found");
        return;
    }
    format.deviceFont = !fits(format.font, text);
    // Keeps the weight when the font is replaced: "Futura-Bold" under "tr" gives deviceFont and
    // bold both true.
    if (format.deviceFont)
        format.bold = format.font.contains("Bold");
    format.isName = isName;
    field->setDefaultFormat(format);
    field->setText(text);
}

} // namespace

void FontManager::setFormatedText(Text *field, const QString &text) {
    setInOneFont(field, text, false);
}

void FontManager::setFormatedName(Text *field, const QString &name) {
    setInOneFont(field, name, true);
}

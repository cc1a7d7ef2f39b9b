/*
 * Looks up texts by key in two tables, the chosen language's and the English one, and puts them
 * into fields. importTextForLocale swaps the first table and sets the locale, which FontManager
 * also reads when it picks a font, so it has to run before fields are filled. The other getters of
 * texts and the setters build on getText, and setText passes its result to FontManager.
 */
#include "logic/texts/TranslationManager.h"

#include "logic/Logger.h"
#include "logic/texts/FontManager.h"
#include "platform/Assets.h"
#include "platform/data/replaceFirst.h"
#include "platform/text/TextFitting.h"
#include "platform/World.h"

#include <QLocale>

namespace {

Texts textsOf(const QString &locale) {
    return readTextFiles(assetPath("texts/" + locale));
}

} // namespace

const QStringList TranslationManager::SUPPORTED_LOCALE = {"de", "en", "es", "fr", "it", "ja", "pt",
                                                          "nl", "tr", "id", "ko", "ru", "zh"};

// A name here does not make a language available: importTextForLocale checks SUPPORTED_LOCALE
// alone, so "pl" gives English.
const std::map<QString, QString> TranslationManager::LOCALE_NAMES = {
    {"de", "Deutsch"}, {"en", "English"},      {"es", "Español"},    {"fr", "Français"},     {"it", "Italiano"},
    {"ja", "日本語"},  {"pt", "Português"},    {"nl", "Nederlands"}, {"tr", "Türkçe"},       {"id", "Bahasa Indonesia"},
    {"ko", "한국말"},  {"ru", "русский язык"}, {"zh", "简体字"},     {"pl", "Język polski"},
};

const std::map<QString, QString> TranslationManager::COUNTRY_NAMES = {
    {"en-US", "United States"}, {"en-IE", "Ireland"},       {"en-GB", "United Kingdom"}, {"en-CA", "Canada"},
    {"fr-FR", "France"},        {"id-ID", "Indonesia"},     {"de-DE", "Deutschland"},    {"zh-CN", "中国"},
    {"it-IT", "Italia"},        {"zh-TN", "臺灣"},          {"es-ES", "España"},         {"uk-UA", "Україна"},
    {"pt-BR", "Brazil"},        {"ru-RU", "Россия"},        {"ja-JP", "日本"},           {"hi-IN", "India"},
    {"en-AU", "Australia"},     {"af-ZA", "South Africa"},  {"sv-SE", "Sverige"},        {"ko-KR", "대한민국"},
    {"no-NO", "Norge"},         {"th-TH", "ราชอาณาจักรไทย"}, {"es-AR", "Argentina"},      {"es-CL", "Chile"},
    {"es-MX", "México"},        {"pl-PL", "Polska"},        {"tr-TR", "Türkçe"},         {"nl-NL", "Nederland"},
};

TranslationManager &TranslationManager::instance() {
    return World::current().get<TranslationManager>();
}

// English is read once and kept as the fallback. _texts starts as its copy, so _englishTexts must
// stay declared before it in the class.
TranslationManager::TranslationManager()
    : _englishTexts(textsOf(DEFAULT_LOCALE))
    , _texts(_englishTexts) {}

void TranslationManager::importTextForLocale(const QString &code) {
    // Only these two Chinese codes are shortened. Another code with a region, such as "fr-FR", is
    // not in SUPPORTED_LOCALE and gives English.
    const QString locale = code == "zh-CN" || code == "zh-TW" ? "zh" : code;
    TranslationManager &self = instance();
    self._locale = SUPPORTED_LOCALE.contains(locale) ? locale : DEFAULT_LOCALE;
    self._texts = self._locale == DEFAULT_LOCALE ? self._englishTexts : textsOf(self._locale);
    QLocale::setDefault(QLocale(self._locale)); // gives Chinese characters the shape that its readers know
}

QString TranslationManager::getCurrentLocale() {
    return instance()._locale;
}

QString TranslationManager::getText(const QString &key) {
    // Through a const reference, operator[] of QHash returns an empty string for an unknown key
    // and inserts nothing. An empty translation therefore counts as missing too.
    const TranslationManager &self = instance();
    if (const QString text = self._texts[key]; !text.isEmpty())
        return text;
    const QString missing = "no entry for key: " + key;
    Logger::warn("TranslationManager", missing + ", locale: " + self._locale + ", looking up in the default locale");
    if (const QString text = self._englishTexts[key]; !text.isEmpty())
        return text;
    Logger::warn("TranslationManager", missing + ", default locale: " + DEFAULT_LOCALE + ", returning the key");
    return key;
}

QString TranslationManager::getLabelledText(const QString &key, const QString &value) {
    // The value goes in last, so a "{label}" inside it stays as it is.
    return replaceFirst(replaceFirst(getText("LABEL_AND_VALUE"), "{label}", getText(key)), "{value}", value);
}

QString TranslationManager::getEmailText(const QString &key) {
    // The entry holds a backslash and an n, two characters, which become one line break.
    return getText(key).replace("\\n", "\n");
}

void TranslationManager::setText(Text *field, const QString &key, const QString &placeholder,
                                 const QString &replacement) {
    if (!field) {
        Logger::warn("TranslationManager, no textfield for key", key);
        return;
    }
    QString text = getText(key);
    if (!placeholder.isEmpty())
        text = replaceFirst(text, placeholder, replacement);
    // A field that already shows the text is left alone, its format included.
    if (field->text() != text)
        FontManager::setFormatedText(field, text);
}

// The fitting runs even when setText found nothing to change. A null field is logged there and
// must not be dereferenced here.
void TranslationManager::setTextAndReduceSizeIfWidthTooBig(Text *field, const QString &key) {
    setText(field, key);
    if (field)
        reduceFontSizeIfWidthTooBig(*field);
}

void TranslationManager::setTextAndReduceSizeIfHeightTooBig(Text *field, const QString &key) {
    setText(field, key);
    if (field)
        reduceFontSizeIfHeightTooBig(*field);
}

#include "platform/text/Fonts.h"

#include "platform/Log.h"

#include <QFontDatabase>
#include <QLocale>
#include <QRawFont>
#include <set>

namespace {

// What stands in for a font of the game, and the package that brings it.
struct StandIn {
    QString family;
    int weight;
    QString package;
};

const QString MANROPE = "Manrope", BEBAS = "Bebas Neue", KAUSHAN = "Kaushan Script", EMOJI = "Noto Color Emoji";
// As narrow as Bebas Neue, whose newer versions lack the Cyrillic letters.
const QString CYRILLIC_BEBAS = "PT Sans Narrow";
// Knows nearly every script, and how accents sit on its letters.
const StandIn DEVICE = {"Noto Sans", QFont::DemiBold, "fonts-noto-core"};

const std::map<QString, StandIn> STAND_INS = {
    {"MissionScript", {KAUSHAN, QFont::Normal, "fonts-kaushanscript"}},
    {"Sansation Bold", {MANROPE, QFont::ExtraBold, "fonts-manrope"}},
    {"Sansation Light", {MANROPE, QFont::Medium, "fonts-manrope"}},
    {"Sansation Regular", {MANROPE, QFont::DemiBold, "fonts-manrope"}},
    {"Bebas Neue", {BEBAS, QFont::Bold, "fonts-bebas-neue"}},
    {"PTSans", {"PT Sans", QFont::Normal, "fonts-paratype"}},
    {"MyriadProd", {MANROPE, QFont::Medium, "fonts-manrope"}},
    {"MenschBold", {BEBAS, QFont::Bold, "fonts-bebas-neue"}},
    {"MenschBoldInline", {BEBAS, QFont::Bold, "fonts-bebas-neue"}},
    {"MenschRegular", {BEBAS, QFont::Normal, "fonts-bebas-neue"}},
    {"MenschThin", {BEBAS, QFont::Light, "fonts-bebas-neue"}},
    {"Airstream", {KAUSHAN, QFont::Normal, "fonts-kaushanscript"}},
    {"Futura Medium", {MANROPE, QFont::Bold, "fonts-manrope"}},
    {"Futura-Bold", {MANROPE, QFont::ExtraBold, "fonts-manrope"}},
};

bool isAllCapitals(const QString &name) {
    const auto found = STAND_INS.find(name);
    return found != STAND_INS.end() && found->second.family == BEBAS;
}

// The same character is drawn differently in Japan, Korea and China.
QString eastAsianFamily() {
    switch (QLocale().language()) {
    case QLocale::Chinese:
        return QLocale().script() == QLocale::TraditionalHanScript ? "Noto Sans CJK TC" : "Noto Sans CJK SC";
    case QLocale::Korean:
        return "Noto Sans CJK KR";
    default:
        return "Noto Sans CJK JP";
    }
}

// Pictures, and what joins or changes them. They come from a font of their own, whatever the letters around them do.
bool isEmoji(uint character) {
    constexpr uint JOINER = 0x200D, AS_PICTURE = 0xFE0F;
    return (character >= 0x1F000 && character < 0x20000) || (character >= 0x2600 && character < 0x27C0) ||
           character == JOINER || character == AS_PICTURE;
}

void reportMissingFonts() {
    std::vector<StandIn> needed = {
        DEVICE, {eastAsianFamily(), QFont::Bold, "fonts-noto-cjk"}, {EMOJI, QFont::Normal, "fonts-noto-color-emoji"}};
    for (const auto &[name, standIn] : STAND_INS)
        needed.push_back(standIn);
    std::set<QString> missing;
    for (const StandIn &standIn : needed)
        if (!QFontDatabase::hasFamily(standIn.family))
            missing.insert(standIn.package);
    if (!missing.empty())
        Log("Fonts").warn("Other fonts take the place of missing ones",
                          "install " + QStringList(missing.begin(), missing.end()).join(' '));
}

} // namespace

bool Fonts::isRegistered(const QString &name) {
    return STAND_INS.contains(name);
}

bool Fonts::hasGlyphs(const QString &name, const QString &text) {
    const QRawFont font = QRawFont::fromFont(Fonts::font({.font = name})),
                   helper = isAllCapitals(name) ? QRawFont::fromFont(QFont(CYRILLIC_BEBAS)) : font;
    const auto characters = text.toUcs4();
    return std::all_of(characters.begin(), characters.end(), [&](uint c) {
        return c == '\n' || c == '\r' || isEmoji(c) || font.supportsCharacter(c) ||
               (QChar::script(c) == QChar::Script_Cyrillic && helper.supportsCharacter(c));
    });
}

QFont Fonts::font(const TextFormat &format) {
    constexpr double AS_HIGH_AS_CAPITALS = 0.85; // in place of a font that has nothing higher
    [[maybe_unused]] static const bool reported = (reportMissingFonts(), true);
    const auto found = format.deviceFont ? STAND_INS.end() : STAND_INS.find(format.font);
    const StandIn &standIn = found != STAND_INS.end() ? found->second : DEVICE;
    QFont font;
    QStringList families{standIn.family, eastAsianFamily(), EMOJI};
    if (standIn.family == BEBAS)
        families.insert(1, CYRILLIC_BEBAS);
    font.setFamilies(families);
    font.setWeight(QFont::Weight(format.bold ? std::max<int>(standIn.weight, QFont::Bold) : standIn.weight));
    const bool isHigh = format.deviceFont && isAllCapitals(format.font);
    font.setPixelSize(std::max(1, qRound(format.size * (isHigh ? AS_HIGH_AS_CAPITALS : 1))));
    font.setUnderline(format.underline);
    font.setKerning(format.kerning);
    font.setLetterSpacing(QFont::AbsoluteSpacing, format.letterSpacing);
    // Its own blank is narrow, and narrower still behind an initial such as L or T.
    if (standIn.family == MANROPE)
        font.setWordSpacing(format.size * 0.07);
    font.setHintingPreference(QFont::PreferNoHinting);
    font.setStyleStrategy(QFont::NoSubpixelAntialias);
    return font;
}

QString Fonts::letters(const TextFormat &format, QString text) {
    if (!isAllCapitals(format.font) || format.deviceFont)
        return text;
    if (QLocale().language() == QLocale::Turkish) // newer fonts give each its dot by themselves
        text.replace(u'i', format.isName ? u'I' : u'İ');
    for (QChar &letter : text)
        if (letter.script() == QChar::Script_Cyrillic)
            letter = letter.toUpper(); // the other font has small ones
    return text;
}

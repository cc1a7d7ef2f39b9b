/*
 * Checks how a language is chosen, how texts are looked up and filled in, and how a text field
 * gets a font and size that suit its text. Importing a language also changes Qt's default locale
 * for the whole process, which the fixture undoes after each test. The font tests give a field its
 * default format first, because the font named there decides how a text is drawn.
 */
#include "logic/texts/TranslationManager.h"

#include "logic/texts/FontManager.h"
#include "platform/text/Text.h"
#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QLocale>

namespace {

class TranslationManagerTest : public testing::Test {
protected:
    // Without this reset the language of the last import would stay the default locale in the
    // tests that run afterwards.
    ~TranslationManagerTest() override { QLocale::setDefault(QLocale::c()); }

    LogLines log;
    World world{Clock::Mode::ByHand, {}};
};

Text &inFont(Text &field, const QString &font) {
    field.setDefaultFormat({.font = font, .size = 30});
    return field;
}

} // namespace

TEST_F(TranslationManagerTest, speaksTheAskedLanguageOrEnglish) {
    // The country part is dropped, so zh-TW and zh-CN both give zh. An unsupported code, an empty
    // one and one that looks like a path all end in English.
    const std::pair<QString, QString> cases[] = {
        {"de", "de"}, {"zh-TW", "zh"}, {"zh-CN", "zh"}, {"pl", "en"}, {"en-US", "en"}, {"", "en"}, {"../de", "en"},
    };
    for (const auto &[code, locale] : cases) {
        TranslationManager::importTextForLocale(code);
        EXPECT_EQ(TranslationManager::getCurrentLocale(), locale) << qPrintable(code);
        // Compares two truths: the text must be "Yes" in English and something else in each other
        // language.
        EXPECT_EQ(TranslationManager::getText("YES_BTN") == "Yes", locale == "en") << qPrintable(code);
        EXPECT_EQ(QLocale().language(), QLocale(locale).language()) << qPrintable(code);
    }
}

TEST_F(TranslationManagerTest, callsLanguagesAsTheirSpeakersWriteThem) {
    for (const auto &[locale, name] : TranslationManager::LOCALE_NAMES)
        EXPECT_TRUE(std::ranges::none_of(name, [](QChar letter) { return letter.isMark(); }))
            << qPrintable(name) << ", as in a dictionary";
}

TEST_F(TranslationManagerTest, showsTheKeyOfATextThatNobodyWrote) {
    TranslationManager::importTextForLocale("fr");
    EXPECT_EQ(TranslationManager::getText("NEVER_WRITTEN"), "NEVER_WRITTEN");
    EXPECT_EQ(log.lines.size(), 2);
}

TEST_F(TranslationManagerTest, fillsInTheFirstPlaceholderAsItIs) {
    Text field;
    inFont(field, "Sansation Bold");
    // A key that nobody wrote is shown as it is, so a template can stand in its place. The
    // filled-in value contains the placeholder and \1 itself: neither may be replaced again or
    // taken for a back reference.
    TranslationManager::setText(&field, "{name} and {name}", "{name}", "{name} \\1");
    EXPECT_EQ(field.text(), "{name} \\1 and {name}");
    TranslationManager::setText(nullptr, "YES_BTN");
    EXPECT_EQ(log.lines.last(), "[Warn] - TranslationManager, no textfield for key - YES_BTN");
}

TEST_F(TranslationManagerTest, drawsATextInOneFont) {
    struct Case {
        QString locale, font, text;
        bool deviceFont;
    };
    // One character that the font lacks moves the whole text to the device font, "Ana" included.
    // In Turkish, Futura-Bold gives way even for plain letters, while Futura Medium stays.
    for (const auto &[locale, font, text, deviceFont] : std::vector<Case>{
             {"en", "Sansation Bold", "Ana\nJosé", false},
             {"en", "Sansation Bold", "Ana\n次へ", true},
             {"en", "Futura-Bold", "Ana", false},
             {"tr", "Futura-Bold", "Ana", true},
             {"tr", "Futura Medium", "Ana", false},
         }) {
        TranslationManager::importTextForLocale(locale);
        Text field;
        FontManager::setFormatedText(&inFont(field, font), text);
        EXPECT_EQ(field.text(), text);
        EXPECT_EQ(field.format().deviceFont, deviceFont) << qPrintable(locale + ' ' + font + ": " + text);
        // Bold is switched on only where the device font stands in for a font with "Bold" in its
        // name.
        EXPECT_EQ(field.format().bold, deviceFont && font.contains("Bold"));
        // The choice is made anew for each text: "42" brings the English field back from the
        // device font, but the Turkish one with Futura-Bold keeps it.
        FontManager::setFormatedText(&field, "42");
        EXPECT_EQ(field.format().deviceFont, deviceFont && locale == "tr") << "the next text is a new question";
    }
}

TEST_F(TranslationManagerTest, leavesAFieldOfAnUnknownFontAlone) {
    Text field;
    FontManager::setFormatedText(&inFont(field, "Papyrus"), "Ana");
    EXPECT_EQ(field.text(), "");
    EXPECT_EQ(log.lines.last(), "[Error] - Font Papyrus not found");
}

TEST_F(TranslationManagerTest, makesALongTextSmallerAndTheNextOneLargeAgain) {
    Text field;
    inFont(field, "Bebas Neue").setSize({60, 200});
    // At size 30 the text is too wide for the 60 units of the field, so it shrinks, but not below
    // 20.
    TranslationManager::setTextAndReduceSizeIfWidthTooBig(&field, "Rematch?");
    EXPECT_LT(field.format().size, 30);
    EXPECT_GE(field.format().size, 20);
    TranslationManager::setTextAndReduceSizeIfWidthTooBig(&field, "Go");
    // The size starts again from the default format and not from the reduced one, or a field would
    // stay small after one long text.
    EXPECT_EQ(field.format().size, 30);
}

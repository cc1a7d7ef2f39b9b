/*
 * Checks text layout and painting by measuring, and by painting into images and looking at the
 * pixels. Most tests set up a Text through field(), change its format, width or content, and
 * compare the line count, sizes or character boxes with the values before. inked() turns painted
 * pixels back into text coordinates, so that ink can be compared with what the Text tells about
 * itself. The fonts are real ones, so expectations are mostly relations between two measurements
 * and not fixed numbers.
 */
#include "platform/text/Text.h"
#include "platform/text/Fonts.h"

#include <gtest/gtest.h>
#include <QLocale>
#include <QPainter>

namespace {

// The default format has to be set before the text: it holds for texts that are set later and
// leaves the current one as it is. The same object is returned, so a call can stand inside an
// expression.
Text &field(Text &text, TextFormat format, const QString &content, QSizeF size = {300, 100}) {
    text.setDefaultFormat(format);
    text.setSize(size);
    text.setText(content);
    return text;
}

// The rectangle of all pixels that the text has painted in this colour.
QRect inked(const Text &text, QColor color) {
    // The origin lies at (50, 50), so ink up to 50 pixels left of or above the text is caught as
    // well; pixel (50, 50) is reported as (0, 0). Only exact matches of the colour count, which
    // leaves out blended edge pixels.
    QImage image(400, 200, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::white);
    QPainter painter(&image);
    painter.translate(50, 50);
    text.paint(painter);
    QRegion region;
    for (int y = 0; y < image.height(); ++y)
        for (int x = 0; x < image.width(); ++x)
            if (image.pixelColor(x, y) == color)
                region += QRect(x - 50, y - 50, 1, 1);
    return region.boundingRect();
}

} // namespace

TEST(Fonts, tellWhichTextsTheyCanDraw) {
    struct Case {
        QString font, text;
        bool complete;
    };
    // One character without a glyph makes the whole text incomplete, while the line break in the
    // first case needs none.
    for (const auto &[font, text, complete] : std::vector<Case>{
             {"Bebas Neue", "Größe\nİstanbul ğış", true},
             {"Bebas Neue", "Играть", true},
             {"Sansation Bold", "Играть ğış €", true},
             {"Sansation Bold", "次へ", false},
             {"Sansation Bold", "язы́к", false}, // an accent of its own
             {"Futura-Bold", "한", false},
         })
        EXPECT_EQ(Fonts::hasGlyphs(font, text), complete) << qPrintable(font + ": " + text);
    EXPECT_TRUE(Fonts::isRegistered("Futura Medium"));
    EXPECT_FALSE(Fonts::isRegistered("futura medium"));
}

TEST(Text, standsOnItsBaselineInEveryLanguage) {
    Text text;
    for (const auto &font : {"Bebas Neue", "Sansation Bold"}) {
        field(text, {.font = font, .size = 40}, "EH");
        // QRect::bottom() is the last row inside: ink in rows 0 to 9 has bottom 9 and its lower
        // edge at 10.
        EXPECT_EQ(inked(text, Qt::black).bottom() + 1, qRound(text.baseline())) << font;
        const double height = text.textHeight(), baseline = text.baseline();
        // Letters of another script, and then the device font, must not move the line, or a label
        // would shift with its language.
        text.setText("次のH");
        EXPECT_EQ(text.textHeight(), height);
        TextFormat device = text.format();
        device.deviceFont = true;
        text.setFormat(device);
        EXPECT_EQ(text.baseline(), baseline);
        EXPECT_EQ(text.textHeight(), height);
    }
}

TEST(Text, keepsTheDotOfATurkishI) {
    const auto heightOf = [](const QString &letter, bool isName = false) {
        Text text;
        return inked(field(text, {.font = "Bebas Neue", .size = 40, .isName = isName}, letter), Qt::black).height();
    };
    EXPECT_EQ(heightOf("i"), heightOf("I"));
    // The default locale belongs to the whole process, so it is set back at the end. EXPECT does
    // not leave the test on a failure, so that line is still reached.
    QLocale::setDefault(QLocale::Turkish);
    EXPECT_EQ(heightOf("i"), heightOf("İ"));
    EXPECT_EQ(heightOf("ı"), heightOf("I"));
    EXPECT_EQ(heightOf("i", true), heightOf("I")) << "of an English playlist";
    QLocale::setDefault(QLocale::c());
}

TEST(Text, aFormatForTheCurrentTextLeavesTheDefaultAlone) {
    Text text;
    field(text, {.font = "Bebas Neue", .size = 40}, "Rematch?");
    const double full = text.textWidth();
    TextFormat small = text.defaultFormat();
    small.size = 20;
    text.setFormat(small);
    EXPECT_NEAR(text.textWidth(), full / 2, 1);
    // Setting the text again, even the same one, returns to the default format of size 40 and
    // drops the one set for the text before.
    text.setText("Rematch?");
    EXPECT_EQ(text.textWidth(), full);
    text.setDefaultFormat(small);
    EXPECT_EQ(text.textWidth(), full) << "a new default is for later texts";
}

TEST(Text, measuresItsLines) {
    Text text;
    field(text, {.font = "Sansation Regular", .size = 20}, "one two three four", {100, 200});
    EXPECT_EQ(text.lineCount(), 1);
    // Without word wrap the line may be wider than the field, whose width is 100.
    EXPECT_GT(text.textWidth(), 100);
    const double line = text.textHeight();
    text.setWordWrap(true);
    EXPECT_EQ(text.lineCount(), 2);
    EXPECT_LE(text.textWidth(), 100);
    EXPECT_NEAR(text.textHeight(), 2 * line, 0.01);
    TextFormat apart = text.format();
    apart.leading = 7;
    text.setFormat(apart);
    // Leading goes between lines, so two lines get it once: 7 and not 14.
    EXPECT_NEAR(text.textHeight(), 2 * line + 7, 0.01);
    text.setWidth(300);
    EXPECT_EQ(text.lineCount(), 1);
    // The empty line between the two breaks counts as a line.
    text.setText("a\n\nb");
    EXPECT_EQ(text.lineCount(), 3);
}

TEST(Text, tellsTheCharacterUnderAPointAndItsBox) {
    Text text;
    field(text, {.font = "Sansation Regular", .size = 20, .alignment = Qt::AlignHCenter}, "read\nthe terms");
    const QRectF t = text.characterBox(5).value(); // the first one of the second line
    EXPECT_EQ(text.characterAt(t.center()), 5);
    // The second line is the longest, so textWidth() is its width and half of the remaining space
    // lies to its left.
    EXPECT_NEAR(t.left(), (300 - text.textWidth()) / 2, 1);
    EXPECT_GT(t.top(), text.characterBox(0)->top());
    EXPECT_EQ(text.characterAt({2, t.center().y()}), std::nullopt) << "beside the letters";
    // The text has 14 characters with the line break, at 0 to 13, so 14 is just past the end and
    // has no box.
    EXPECT_EQ(text.characterBox(14), std::nullopt);

    TextFormat link = text.format();
    link.color = Qt::red;
    // The end is exclusive: 9 to 14 colours the characters 9 to 13, the word "terms".
    text.setFormat(link, 9, 14);
    const QRect red = inked(text, Qt::red);
    EXPECT_NEAR(red.left(), text.characterBox(9)->left(), 3);
    EXPECT_NEAR(red.right() + 1, text.characterBox(13)->right(), 3);
    text.setHardShadow(3, Qt::green);
    EXPECT_EQ(inked(text, Qt::green).bottom(), red.bottom() + 3) << "also behind letters of another colour";
}

TEST(Text, showsTheBeginningOfALineThatIsTooLong) {
    Text text;
    field(text, {.font = "Bebas Neue", .size = 40, .alignment = Qt::AlignHCenter}, "A much too long title", {60, 50});
    // Centring a line wider than 60 would give a negative left edge and hide its beginning, so it
    // starts at 0.
    EXPECT_EQ(text.characterBox(0)->left(), 0);
}

TEST(Text, paintsNothingOutsideOfWhatItTells) {
    Text text;
    for (const auto &font : {"MissionScript", "Bebas Neue", "Sansation Bold"})
        for (const QString content : {"fjord, Quiz ÅÇ", "次のゲーム", "one\ntwo\nthree"}) {
            // The field of 60 x 20 is too small for these texts, so the ink runs over its edges
            // and paintedBox() has to tell more than the set size.
            field(text, {.font = font, .size = 30, .underline = true, .alignment = Qt::AlignHCenter}, content,
                  {60, 20});
            text.setHardShadow(3, Qt::green);
            for (const QColor ink : {Qt::black, Qt::green})
                EXPECT_TRUE(text.paintedBox({}).contains(inked(text, ink))) << font << qPrintable(content);
        }
}

// Large letters are painted by their outlines, which some have not.
TEST(Text, looksAlikeHoweverItIsPainted) {
    constexpr QSize SIZE(600, 300);
    constexpr double SCALE = 3;
    const auto painted = [&](const Text &text) {
        QImage image(SIZE, QImage::Format_ARGB32_Premultiplied);
        image.fill(Qt::transparent);
        QPainter painter(&image);
        painter.setRenderHints(QPainter::Antialiasing);
        painter.scale(SCALE, SCALE);
        text.paint(painter);
        return image;
    };
    // The mean over the bytes of all four channels. The images have 600 x 300 x 4 = 720,000 bytes,
    // so the limit of 0.2 allows a sum of 144,000.
    const auto meanDifference = [](const QImage &a, const QImage &b) {
        qint64 sum = 0;
        for (qsizetype i = 0; i < a.sizeInBytes(); ++i)
            sum += std::abs(a.constBits()[i] - b.constBits()[i]);
        return double(sum) / double(a.sizeInBytes());
    };
    for (const QString content : {"Größe 1840", "язы́к", "次のゲーム", "Quiz 😀"})
        for (const bool underline : {false, true}) {
            Text text;
            field(text, {.font = "Sansation Bold", .size = 30, .color = Qt::red, .underline = underline}, content);
            text.setHardShadow(2, Qt::blue, 1);
            const QImage shown = text.picture(QTransform::fromScale(SCALE, SCALE), SIZE), expected = painted(text);
            EXPECT_LT(meanDifference(shown, expected), 0.2) << qPrintable(content) << underline;
            // The counter-check: a shadow of another colour must exceed the limit clearly, or the
            // comparison above would prove nothing.
            text.setHardShadow(2, Qt::green);
            EXPECT_GT(meanDifference(text.picture(QTransform::fromScale(SCALE, SCALE), SIZE), shown), 1);
        }
}

TEST(Text, centredLinesAreAboutEquallyLong) {
    Text text;
    // Two characters with the same y of their boxes share a line. Each word is looked up at its
    // first occurrence and must be in the text, as the box is used without a check.
    const auto isOnOneLine = [&](const char *word, const char *other) {
        return text.characterBox(int(text.text().indexOf(word)))->y() ==
               text.characterBox(int(text.text().indexOf(other)))->y();
    };
    TextFormat format{.font = "Sansation Bold", .size = 20, .alignment = Qt::AlignHCenter};
    for (const auto &[content, last, fellow] : {std::tuple("More playlists wait in the shop", "shop", "in"),
                                                {"We go to Marrowbayfilmtheatre now", "now", "Marrow"},
                                                {"ショップにはほかのプレイリストも", "プレ", "リスト"},
                                                {"招待がないと、友だちはプレイできません。", "ち", "は"}}) {
        // Wrapping is still on from the turn before and would make textWidth() that of a wrapped
        // text.
        text.setWordWrap(false);
        const double width = field(text, format, content).textWidth() - 5; // too narrow for the last word
        text.setWordWrap(true);
        text.setWidth(width);
        EXPECT_EQ(text.lineCount(), 2);
        // Filling the first line as far as possible would leave the last word alone on the second.
        // Sharing a line with its fellow shows that the break comes earlier.
        EXPECT_TRUE(isOnOneLine(last, fellow)) << content;
    }
}

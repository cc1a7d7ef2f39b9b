/*
 * Joins the outlines of all glyphs in a layout into one path, each moved to its place, and gives
 * up at the first run or glyph that outlines cannot show in full. Outlines are kept for later
 * calls by font, style, weight and pixel size.
 */
#include "platform/text/letterShapes.h"

#include <QCache>
#include <QGlyphRun>
#include <QHash>
#include <QRawFont>
#include <QTextLayout>

namespace {

using Letters = QHash<quint32, QPainterPath>;

// Those of one font in one size that were needed before: it takes as long to read an outline as to paint it.
Letters &knownLetters(const QRawFont &font) {
    constexpr int MOST_FONTS = 50;
    // Beyond 50 fonts the one unused for longest is dropped with its letters, so a reference from
    // here must not be kept past the next call.
    static QCache<QString, Letters> known(MOST_FONTS);
    const QString name =
        QString("%1 %2 %3 %4").arg(font.familyName(), font.styleName()).arg(font.weight()).arg(font.pixelSize());
    if (!known.contains(name))
        known.insert(name, new Letters);
    return *known.object(name);
}

} // namespace

std::optional<QPainterPath> letterShapes(const QTextLayout &layout) {
    QPainterPath shapes;
    // Letters that overlap stay filled; the odd-even rule would leave holes there.
    shapes.setFillRule(Qt::WindingFill);
    for (const QGlyphRun &run : layout.glyphRuns()) {
        if (run.underline())
            return std::nullopt;
        const QRawFont font = run.rawFont();
        Letters &known = knownLetters(font);
        const auto glyphs = run.glyphIndexes();
        const auto places = run.positions();
        for (qsizetype i = 0; i < glyphs.size(); ++i) {
            const quint32 glyph = glyphs[i];
            if (!known.contains(glyph))
                known[glyph] = font.pathForGlyph(glyph);
            const QPainterPath &shape = known[glyph];
            // A space has neither outline nor box and passes; a glyph that is a picture has a box
            // alone.
            if (shape.isEmpty() && !font.boundingRect(glyph).isEmpty())
                return std::nullopt;
            shapes.addPath(shape.translated(places[i]));
        }
    }
    return shapes;
}

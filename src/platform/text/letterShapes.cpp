#include "platform/text/letterShapes.h"

#include <QGlyphRun>
#include <QRawFont>
#include <QTextLayout>

std::optional<QPainterPath> letterShapes(const QTextLayout &layout) {
    QPainterPath shapes;
    shapes.setFillRule(Qt::WindingFill);
    for (const QGlyphRun &run : layout.glyphRuns()) {
        if (run.underline())
            return std::nullopt;
        const QRawFont font = run.rawFont();
        const auto glyphs = run.glyphIndexes();
        const auto places = run.positions();
        for (qsizetype i = 0; i < glyphs.size(); ++i) {
            const QPainterPath shape = font.pathForGlyph(glyphs[i]);
            if (shape.isEmpty() && !font.boundingRect(glyphs[i]).isEmpty())
                return std::nullopt;
            shapes.addPath(shape.translated(places[i]));
        }
    }
    return shapes;
}

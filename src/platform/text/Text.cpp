#include "platform/text/Text.h"

#include "platform/text/Fonts.h"
#include "platform/text/letterShapes.h"

#include <cmath>
#include <limits>
#include <QGlyphRun>
#include <QPainter>

namespace {

// Lines keep the height of the named font, whatever fonts lend the letters that it lacks.
QFontMetricsF lineMetrics(TextFormat format) {
    format.deviceFont = false;
    return QFontMetricsF(Fonts::font(format));
}

// Whether the lines of a layout fit into a width, without breaking a word.
bool fits(QTextLayout &layout, double width, int lines) {
    bool isWideEnough = true;
    layout.beginLayout();
    for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine()) {
        line.setLineWidth(width);
        isWideEnough &= line.naturalTextWidth() <= width;
    }
    layout.endLayout();
    return isWideEnough && layout.lineCount() <= lines;
}

// How many words go on in the next line. East Asian texts allow that after any letter, but are easier to read when
// their words stay whole: a Japanese one ends in Hiragana, and the next begins with another script.
int brokenWords(const QTextLayout &layout) {
    const auto isInWord = [](QChar letter) {
        return letter.script() == QChar::Script_Katakana || letter == u'ー' ||
               letter.script() == QChar::Script_Hangul || letter.script() == QChar::Script_Han;
    };
    const QString text = layout.text();
    int broken = 0;
    for (int i = 1; i < layout.lineCount(); ++i) {
        const QChar last = text[layout.lineAt(i).textStart() - 1], next = text[layout.lineAt(i).textStart()];
        const bool isEnding = next.script() == QChar::Script_Hiragana && last.isLetterOrNumber();
        broken += isEnding || (isInWord(last) && isInWord(next));
    }
    return broken;
}

// The width at which the lines become about equally long, so that no word stands alone on the last one.
double balancedWidth(QTextLayout &layout, const double room) {
    constexpr double PRECISION = 4;
    const QTextOption option = layout.textOption();
    QTextOption whole = option;
    whole.setWrapMode(QTextOption::WordWrap);
    layout.setTextOption(whole);
    double width = room;
    const bool fitsAtAll = fits(layout, room, std::numeric_limits<int>::max());
    if (const int lines = layout.lineCount(); fitsAtAll && lines > 1) {
        for (double tooNarrow = room / lines / 2; width - tooNarrow > PRECISION;) {
            const double middle = (tooNarrow + width) / 2;
            (fits(layout, middle, lines) ? width : tooNarrow) = middle;
        }
        int fewest = std::numeric_limits<int>::max();
        for (double wider = width; fewest > 0 && wider <= room && fits(layout, wider, lines); wider += PRECISION)
            if (const int broken = brokenWords(layout); broken < fewest) {
                fewest = broken;
                width = wider;
            }
    }
    layout.setTextOption(option);
    return width;
}

} // namespace

void Text::setText(const QString &text) {
    if (text == _text && _format == _defaultFormat && _ranges.empty())
        return;
    _text = text;
    _format = _defaultFormat;
    _ranges.clear();
    layoutChanged();
}

void Text::setFormat(const TextFormat &format) {
    _format = format;
    _ranges.clear();
    layoutChanged();
}

void Text::setFormat(const TextFormat &format, int from, int to) {
    _ranges.push_back({from, to, format});
    layoutChanged();
}

void Text::setColor(QColor color) {
    _defaultFormat.color = _format.color = color;
    for (Range &range : _ranges)
        range.format.color = color;
    layoutChanged();
}

void Text::setSize(QSizeF size) {
    if (size == _size)
        return;
    _size = size;
    layoutChanged();
}

void Text::setWordWrap(bool wrap) {
    _wordWrap = wrap;
    layoutChanged();
}

void Text::setHardShadow(double distance, QColor color, double rim) {
    _shadowDistance = distance;
    _shadowRim = rim;
    _shadowColor = color;
    _shapes.reset();
    contentChanged();
}

void Text::layoutChanged() {
    _layout.reset();
    _shapes.reset();
    contentChanged();
}

const QTextLayout &Text::layout() const {
    if (_layout)
        return *_layout;
    const QString letters = Fonts::letters(_format, shownText().replace('\n', QChar::LineSeparator));
    _layout = std::make_unique<QTextLayout>(letters, Fonts::font(_format));
    QTextOption option(_format.alignment | Qt::AlignAbsolute);
    option.setWrapMode(_wordWrap ? QTextOption::WrapAtWordBoundaryOrAnywhere : QTextOption::NoWrap);
    _layout->setTextOption(option);
    _layout->setCacheEnabled(true);
    QList<QTextLayout::FormatRange> formats;
    for (const Range &range : _ranges) {
        QTextCharFormat format;
        format.setFont(Fonts::font(range.format));
        format.setForeground(range.format.color);
        formats.push_back({range.from, range.to - range.from, format});
    }
    _layout->setFormats(formats);

    const bool isBalanced = _wordWrap && _format.alignment == Qt::AlignHCenter;
    const double width = isBalanced ? balancedWidth(*_layout, _size.width()) : _size.width();
    const QFontMetricsF metrics = lineMetrics(_format);
    _letters = {};
    double place = baseline();
    _layout->beginLayout();
    for (QTextLine line = _layout->createLine(); line.isValid(); line = _layout->createLine()) {
        line.setLineWidth(width);
        if (line.naturalTextWidth() > _size.width()) // its beginning is what has to be read
            line.setLineWidth(line.naturalTextWidth());
        line.setPosition({(_size.width() - width) / 2, place - line.ascent()});
        place += metrics.height() + _format.leading;
        _letters |= line.naturalTextRect();
    }
    _layout->endLayout();
    return *_layout;
}

double Text::textWidth() const {
    double widest = 0;
    for (int i = 0; i < lineCount(); ++i)
        widest = std::max(widest, layout().lineAt(i).naturalTextWidth());
    return widest;
}

double Text::textHeight() const {
    return lineCount() * (lineMetrics(_format).height() + _format.leading) - _format.leading;
}

int Text::lineCount() const {
    return layout().lineCount();
}

double Text::baseline() const {
    constexpr double MIDDLE_OF_CAPITALS = 0.35;
    const double smaller = _defaultFormat.size - _format.size;
    if (_wordWrap || smaller <= 0 || _format.font != _defaultFormat.font)
        return lineMetrics(_format).ascent();
    // What was made smaller to fit on its line stays in the middle of it.
    return lineMetrics(_defaultFormat).ascent() - MIDDLE_OF_CAPITALS * smaller;
}

std::optional<int> Text::characterAt(QPointF point) const {
    for (int i = 0; i < lineCount(); ++i) {
        const QTextLine line = layout().lineAt(i);
        if (line.naturalTextRect().contains(point))
            return line.xToCursor(point.x(), QTextLine::CursorOnCharacter);
    }
    return std::nullopt;
}

std::optional<QRectF> Text::characterBox(int index) const {
    if (index < 0 || index >= _text.size())
        return std::nullopt;
    const QTextLine line = layout().lineForTextPosition(index);
    const double left = line.cursorToX(index), right = line.cursorToX(index + 1);
    return QRectF(left, line.y(), right - left, line.height());
}

QRectF Text::paintedBox(const QTransform &transform) const {
    layout();
    // Some letters lean out of their space.
    const double beyond = _format.size / 3;
    return _text.isEmpty() ? QRectF()
                           : transform.mapRect(_letters.adjusted(-beyond, -beyond, beyond, beyond + _shadowDistance));
}

void Text::paint(QPainter &painter) const {
    if (const auto copies = shadowPlaces(); !copies.empty()) {
        painter.setPen(_shadowColor);
        for (QGlyphRun run : layout().glyphRuns()) {
            run.setUnderline(false); // Qt draws it in a wrong place
            for (const QPointF place : copies)
                painter.drawGlyphRun(place, run);
        }
    }
    painter.setPen(_format.color);
    layout().draw(&painter, {});
}

// A painter keeps pictures of small letters, but goes slowly along the outlines of large ones each time.
bool Text::paintInto(QImage &picture, QRect part, const QTransform &transform) const {
    constexpr double LARGEST_KEPT = 64; // pixels
    if (_format.size * std::sqrt(std::abs(transform.determinant())) < LARGEST_KEPT)
        return false;
    if (!_shapes)
        _shapes = shapes();
    return !_shapes->parts().isEmpty() && _shapes->paintInto(picture, part, transform);
}

Drawing Text::shapes() const {
    Drawing shapes;
    const auto letters = _ranges.empty() ? letterShapes(layout()) : std::nullopt;
    if (!letters)
        return shapes;
    for (const QPointF place : shadowPlaces())
        shapes.add(letters->translated(place), _shadowColor);
    shapes.add(*letters, _format.color);
    return shapes;
}

std::vector<QPointF> Text::shadowPlaces() const {
    if (_shadowDistance <= 0)
        return {};
    if (_shadowRim <= 0)
        return {{0, _shadowDistance}};
    return {{0, _shadowDistance}, {-_shadowRim, 0}, {_shadowRim, 0}, {0, -_shadowRim}};
}

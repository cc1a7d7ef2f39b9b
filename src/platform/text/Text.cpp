#include "platform/text/Text.h"

#include "platform/text/Fonts.h"

#include <QPainter>

void Text::setText(const QString &text) {
    if (text == _text && _format == _defaultFormat && _ranges.empty())
        return;
    _text = text;
    _format = _defaultFormat;
    _ranges.clear();
    layoutChanged();
}

void Text::setFormat(const TextFormat &format, int from, int to) {
    const int end = to < 0 ? int(_text.size()) : to;
    if (from <= 0 && end >= _text.size()) {
        _format = format;
        _ranges.clear();
    } else {
        _ranges.push_back({from, end, format});
    }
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

void Text::setHardShadow(double distance, QColor color) {
    _shadowDistance = distance;
    _shadowColor = color;
    contentChanged();
}

void Text::layoutChanged() {
    _layout.reset();
    contentChanged();
}

const QTextLayout &Text::layout() const {
    if (_layout)
        return *_layout;
    QString shown = _text;
    _layout = std::make_unique<QTextLayout>(shown.replace('\n', QChar::LineSeparator), Fonts::font(_format));
    QTextOption option(_format.alignment);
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
    _layout->beginLayout();
    double y = 0;
    for (QTextLine line = _layout->createLine(); line.isValid(); line = _layout->createLine()) {
        line.setLineWidth(_size.width());
        line.setPosition({0, y});
        y += line.height() + _format.leading;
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
    const QTextLine last = lineCount() ? layout().lineAt(lineCount() - 1) : QTextLine();
    return last.isValid() ? last.y() + last.height() : 0;
}

int Text::lineCount() const {
    return layout().lineCount();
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

void Text::paint(QPainter &painter) const {
    if (_shadowDistance > 0) {
        painter.setPen(_shadowColor);
        layout().draw(&painter, {0, _shadowDistance});
    }
    painter.setPen(_format.color);
    layout().draw(&painter, {});
}

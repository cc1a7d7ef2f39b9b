#pragma once
#include "platform/display/Drawing.h"
#include "platform/display/Node.h"
#include "platform/text/TextFormat.h"

#include <QTextLayout>

// A field of plain text in a box. Measures are right as soon as the text is set.
class Text : public Node {
public:
    // Dresses the whole text in the default format.
    virtual void setText(const QString &text);
    const QString &text() const { return _text; }

    // Counts for texts that are set later.
    void setDefaultFormat(const TextFormat &format) { _defaultFormat = format; }
    const TextFormat &defaultFormat() const { return _defaultFormat; }
    // Counts for the current text alone, or for the characters from one index up to another.
    void setFormat(const TextFormat &format);
    void setFormat(const TextFormat &format, int from, int to);
    const TextFormat &format() const { return _format; }
    // Counts for both.
    void setColor(QColor color);

    void setSize(QSizeF size);
    QSizeF size() const { return _size; }
    void setWordWrap(bool wrap);
    bool wordWrap() const { return _wordWrap; }
    // A copy of the letters behind them, this much lower. With a rim, others so far to the left, to the right and
    // above.
    void setHardShadow(double distance, QColor color, double rim = 0);

    // Of the letters, without the box.
    double textWidth() const;
    double textHeight() const;
    int lineCount() const;
    // From the upper edge of the box to the line that the first letters stand on.
    double baseline() const;
    std::optional<int> characterAt(QPointF point) const;
    std::optional<QRectF> characterBox(int index) const;

    // Writing a size changes the box, never the letters.
    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double width) override { setSize({width, _size.height()}); }
    void setHeight(double height) override { setSize({_size.width(), height}); }

    QRectF box() const override { return {QPointF(), _size}; }
    QRectF paintedBox(const QTransform &transform) const override;
    void paint(QPainter &painter) const override;
    bool paintInto(QImage &picture, QRect part, const QTransform &transform) const override;

protected:
    // What stands in the box; a password shows other characters than it has.
    virtual QString shownText() const { return _text; }
    const QTextLayout &layout() const;
    void layoutChanged();

private:
    struct Range {
        int from, to;
        TextFormat format;
    };

    // All that there is to see, as far as outlines can tell it.
    Drawing shapes() const;
    // Of the copies behind the letters.
    std::vector<QPointF> shadowPlaces() const;

    QString _text;
    TextFormat _defaultFormat, _format;
    std::vector<Range> _ranges;
    QSizeF _size{100, 100};
    bool _wordWrap = false;
    double _shadowDistance = 0, _shadowRim = 0;
    QColor _shadowColor;
    mutable std::unique_ptr<QTextLayout> _layout;
    mutable std::optional<Drawing> _shapes; // made at the first use
    mutable QRectF _letters;                // the space that they take
};

#pragma once
#include "platform/display/Node.h"
#include "platform/text/TextFormat.h"

#include <QTextDocument>

// A page of a web site as plain text with headings and links, moved up and down in its box.
// No script runs in it, it loads nothing, and its links open outside of the game.
class HtmlPage final : public Node {
public:
    HtmlPage(QSizeF size, const TextFormat &format);

    void setHtml(const QString &html);

    QRectF box() const override { return {QPointF(), _size}; }
    void paint(QPainter &painter) const override;

private:
    class Document final : public QTextDocument {
        QVariant loadResource(int, const QUrl &) override { return {}; }
    };

    void scrollBy(QPointF wayOnStage);
    void openLink(const Event &touch) const;

    const QSizeF _size;
    const QColor _color;
    Document _document;
    double _top = 0;        // of the document, what the upper edge of the box shows
    QPointF _finger;        // on the stage, where it was last
    bool _wasMoved = false; // since the finger came
};

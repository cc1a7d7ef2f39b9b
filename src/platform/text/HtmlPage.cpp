#include "platform/text/HtmlPage.h"

#include "platform/device/AddressGate.h"
#include "platform/text/Fonts.h"

#include <QAbstractTextDocumentLayout>
#include <QPainter>

HtmlPage::HtmlPage(QSizeF size, const TextFormat &format)
    : _size(size)
    , _color(format.color) {
    _document.setDefaultFont(Fonts::font(format));
    _document.setTextWidth(size.width());
    on(Event::DOWN, [this](const Event &touch) {
        _finger = touch.stagePosition;
        _wasMoved = false;
    });
    on(Event::MOVE, [this](const Event &touch) {
        if (touch.pressed.get() == this)
            scrollBy(std::exchange(_finger, touch.stagePosition) - touch.stagePosition);
    });
    on(Event::WHEEL, [this](const Event &wheel) { scrollBy(wheel.way); });
    on(Event::CLICK, [this](const Event &touch) { openLink(touch); });
}

void HtmlPage::setHtml(const QString &html) {
    _document.setHtml(html);
    _top = 0;
    contentChanged();
}

void HtmlPage::scrollBy(QPointF wayOnStage) {
    const QTransform toPage = toStage().inverted();
    const double lowest = std::max(0., _document.size().height() - _size.height());
    _top = std::clamp(_top + (toPage.map(wayOnStage) - toPage.map(QPointF())).y(), 0., lowest);
    _wasMoved = true;
    contentChanged();
}

void HtmlPage::openLink(const Event &touch) const {
    const QPointF point = toStage().inverted().map(touch.stagePosition) + QPointF(0, _top);
    const QString link = _document.documentLayout()->anchorAt(point);
    if (!link.isEmpty() && !_wasMoved)
        AddressGate::instance().open(link);
}

void HtmlPage::paint(QPainter &painter) const {
    QAbstractTextDocumentLayout::PaintContext context;
    context.clip = box().translated(0, _top);
    context.palette.setColor(QPalette::Text, _color);
    painter.translate(0, -_top);
    painter.setClipRect(context.clip, Qt::IntersectClip);
    _document.documentLayout()->draw(&painter, context);
}

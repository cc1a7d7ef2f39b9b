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
        _grabbed = _top + pointOf(touch).y();
        _wasDragged = false;
    });
    on(Event::MOVE, [this](const Event &touch) {
        if (touch.pressed.get() == this)
            drag(touch);
    });
    on(Event::CLICK, [this](const Event &touch) { openLink(touch); });
}

void HtmlPage::setHtml(const QString &html) {
    _document.setHtml(html);
    _top = 0;
    contentChanged();
}

QPointF HtmlPage::pointOf(const Event &touch) const {
    return toStage().inverted().map(touch.stagePosition);
}

void HtmlPage::drag(const Event &touch) {
    const double lowest = std::max(0., _document.size().height() - _size.height());
    _top = std::clamp(_grabbed - pointOf(touch).y(), 0., lowest);
    _wasDragged = true;
    contentChanged();
}

void HtmlPage::openLink(const Event &touch) const {
    const QString link = _document.documentLayout()->anchorAt(pointOf(touch) + QPointF(0, _top));
    if (!link.isEmpty() && !_wasDragged)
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

#include "platform/display/StageWidget.h"

#include "platform/input/Keyboard.h"
#include "platform/World.h"

#include <QPainter>
#include <QPaintEvent>

StageWidget::StageWidget(Stage &stage)
    : _stage(stage)
    , _touches(stage.root, stage.size().width()) {
    setAttribute(Qt::WA_OpaquePaintEvent);
    setAttribute(Qt::WA_InputMethodEnabled);
    setAttribute(Qt::WA_AcceptTouchEvents);
    setFocusPolicy(Qt::StrongFocus);
    _drawing = World::current().frames.draw.add([this] {
        for (const QRect &part : _stage.draw())
            update(stageToWidget().mapRect(QRectF(part)).toAlignedRect().adjusted(-1, -1, 1, 1));
    });
}

StageWidget::~StageWidget() {
    _drawing->remove();
}

QTransform StageWidget::stageToWidget() const {
    const QSizeF stage = _stage.size(), shown = stage.scaled(size(), Qt::KeepAspectRatio);
    QTransform transform;
    transform.translate((width() - shown.width()) / 2, (height() - shown.height()) / 2);
    transform.scale(shown.width() / stage.width(), shown.height() / stage.height());
    return transform;
}

void StageWidget::paintEvent(QPaintEvent *event) {
    QPainter painter(this);
    const QTransform transform = stageToWidget();
    if (!transform.mapRect(QRectF(_stage.frame().rect())).contains(event->rect()))
        painter.fillRect(event->rect(), Qt::black);
    painter.setTransform(transform);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.drawImage(0, 0, _stage.frame());
}

bool StageWidget::event(QEvent *event) {
    if (event->isPointerEvent() && touch(static_cast<const QPointerEvent &>(*event)))
        return true;
    if (event->type() == QEvent::TouchCancel || event->type() == QEvent::WindowDeactivate)
        _touches.cancel();
    return Keyboard::instance().handle(*event, stageToWidget()) || QWidget::event(event);
}

// The mouse is the finger 0.
bool StageWidget::touch(const QPointerEvent &event) {
    const auto *mouse = dynamic_cast<const QMouseEvent *>(&event);
    if (!mouse && event.type() != QEvent::TouchBegin && event.type() != QEvent::TouchUpdate &&
        event.type() != QEvent::TouchEnd)
        return false;
    if (mouse && mouse->button() != Qt::LeftButton && !(mouse->buttons() & Qt::LeftButton))
        return false;
    const QTransform toStage = stageToWidget().inverted();
    for (const QEventPoint &finger : event.points()) {
        const QPointF point = toStage.map(finger.position());
        const int id = mouse ? 0 : finger.id() + 1;
        switch (finger.state()) {
        case QEventPoint::Pressed:
            _touches.press(point, id);
            break;
        case QEventPoint::Updated:
            _touches.move(point, id);
            break;
        case QEventPoint::Released:
            _touches.release(point, id);
            break;
        default:
            break;
        }
    }
    return true;
}

/*
 * Shows a stage in a widget, as large as fits, and passes input on to it. Each frame drawFrame()
 * brings the stage's picture up to date and asks for a repaint of what changed; paintEvent() then
 * only copies the picture. Input goes the other way: event() maps it back into stage units for the
 * touches, and offers what is left to the keyboard and then to QWidget. Both ways rest on place(),
 * which counts in pixels of the screen, while Qt's events count in widget units.
 */
#include "platform/display/StageWidget.h"

#include "platform/input/Keyboard.h"
#include "platform/World.h"

#include <QPainter>
#include <QPaintEvent>
#include <QScreen>

StageWidget::StageWidget(Stage &stage)
    : _stage(stage)
    , _touches(stage.root, stage.size().width()) {
    // Qt then clears nothing beforehand, so paintEvent() has to fill all that it is asked for.
    setAttribute(Qt::WA_OpaquePaintEvent);
    setAttribute(Qt::WA_InputMethodEnabled);
    setAttribute(Qt::WA_AcceptTouchEvents);
    setFocusPolicy(Qt::StrongFocus);
    _drawing = World::current().frames.draw.add([this] { drawFrame(); });
    _typing = Keyboard::instance().caretMoved.add([this] { Q_EMIT cursorPositionChanged(); });
}

StageWidget::~StageWidget() {
    // Both callbacks capture `this` and must not be called after the widget is gone.
    _drawing->remove();
    _typing->remove();
}

// Keeps the stage's proportions and centres it: 640 x 960 in a window of 1000 x 960 pixels lies at
// (180, 0).
QRect StageWidget::place() const {
    const QSize window = (QSizeF(size()) * devicePixelRatioF()).toSize();
    const QSize shown = _stage.size().scaled(window, Qt::KeepAspectRatio);
    return {QPoint((window.width() - shown.width()) / 2, (window.height() - shown.height()) / 2), shown};
}

QTransform StageWidget::stageToWidget() const {
    const QRectF shown = place();
    const double pixels = devicePixelRatioF();
    // From stage units to screen pixels, then to the place in the window, and last to widget
    // units.
    return QTransform::fromScale(shown.width() / _stage.size().width(), shown.height() / _stage.size().height()) *
           QTransform::fromTranslate(shown.x(), shown.y()) * QTransform::fromScale(1 / pixels, 1 / pixels);
}

void StageWidget::drawFrame() {
    const QRect shown = place();
    const double pixels = devicePixelRatioF();
    // A screen that reports less than the usual rate counts as having that.
    World::current().frames.displayRate = std::max(screen()->refreshRate(), Frames::USUAL_RATE);
    _stage.setFrameSize(shown.size());
    for (const QRect &part : _stage.draw()) {
        const QRectF changed = part.translated(shown.topLeft());
        // Rounded outwards, so that no edge stays old: at 1.5 pixels a unit, 10 pixels are 6.67
        // units and become 7.
        update(QRectF(changed.topLeft() / pixels, changed.size() / pixels).toAlignedRect());
    }
}

void StageWidget::paintEvent(QPaintEvent *event) {
    const QRect shown = place();
    const double pixels = devicePixelRatioF();
    QPainter painter(this);
    // Only when the borders beside the stage are concerned.
    if (!stageToWidget().mapRect(QRectF(QPointF(), _stage.size())).contains(event->rect()))
        painter.fillRect(event->rect(), Qt::black);
    painter.scale(1 / pixels, 1 / pixels);
    painter.drawImage(shown, _stage.frame()); // which has another size only until the next frame
}

bool StageWidget::event(QEvent *event) {
    // A wheel event is a pointer event too; touch() declines it, and it goes on to the next
    // branch.
    if (event->isPointerEvent() && touch(static_cast<const QPointerEvent &>(*event)))
        return true;
    if (event->type() == QEvent::Wheel) {
        const auto &wheel = static_cast<const QWheelEvent &>(*event);
        // Qt counts 120 a notch, negative towards the user. Here down is positive, so -120 becomes
        // 1.
        _touches.wheel(stageToWidget().inverted().map(wheel.position()),
                       QPointF(wheel.angleDelta()) / -QWheelEvent::DefaultDeltasPerStep);
        return true;
    }
    // The release may never arrive after this, and the fingers would stay down. The event still
    // goes on to the others below.
    if (event->type() == QEvent::TouchCancel || event->type() == QEvent::WindowDeactivate)
        _touches.cancelAll();
    return Keyboard::instance().handle(*event, stageToWidget()) || QWidget::event(event);
}

// The mouse is the finger 0.
bool StageWidget::touch(const QPointerEvent &event) {
    const auto *mouse = dynamic_cast<const QMouseEvent *>(&event);
    if (!mouse && event.type() != QEvent::TouchBegin && event.type() != QEvent::TouchUpdate &&
        event.type() != QEvent::TouchEnd)
        return false;
    // A move has no button() of its own, so buttons() tells whether the left one is held; on its
    // release only button() names it.
    if (mouse && mouse->button() != Qt::LeftButton && !(mouse->buttons() & Qt::LeftButton))
        return false;
    const QTransform toStage = stageToWidget().inverted();
    for (const QEventPoint &finger : event.points()) {
        const QPointF point = toStage.map(finger.position());
        // Moved up by one, so that a finger with the number 0 isn't taken for the mouse.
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

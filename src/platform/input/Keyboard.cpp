#include "platform/input/Keyboard.h"

#include "platform/input/EntryField.h"
#include "platform/World.h"

#include <QGuiApplication>
#include <QInputMethod>
#include <QKeyEvent>

namespace {

// The toolkit has other codes, some of which mean another key here.
int gameKey(int key) {
    switch (key) {
    case Qt::Key_Back:
    case Qt::Key_Escape:
        return Keyboard::BACK;
    case Qt::Key_Return:
    case Qt::Key_Enter:
        return Keyboard::ENTER;
    default:
        return key < Qt::Key_Escape ? key : 0;
    }
}

} // namespace

Keyboard::Keyboard() {
    // The player may close a soft keyboard and stay in the field. The return key closes it, too, and has yet to act.
    const auto onChange = [this] {
        QInputMethod &inputMethod = *QGuiApplication::inputMethod();
        const auto field = focus();
        if (!field || !_held.empty() || inputMethod.isVisible())
            return;
        field->endComposition();
        inputMethod.reset(); // it begins anew when it comes back
        field->send(EntryField::KEYBOARD_DEACTIVATED);
    };
    QObject::connect(QGuiApplication::inputMethod(), &QInputMethod::visibleChanged, &_listener, onChange,
                     Qt::QueuedConnection);
}

Keyboard &Keyboard::instance() {
    return World::current().get<Keyboard>();
}

void Keyboard::setFocus(const std::shared_ptr<EntryField> &field) {
    QInputMethod &inputMethod = *QGuiApplication::inputMethod();
    const auto former = focus();
    if (field == former)
        return;
    if (former)
        former->endComposition(); // while it still reaches the field
    _focus = field;
    // Listeners may pass the focus on, also before the field they take it from has heard of it.
    if (former && former->hasFocus())
        former->focusLeft();
    if (field && focus() == field && !field->hasFocus())
        field->focusCame();
    inputMethod.reset(); // or a phone's keyboard goes on with its last word here
    inputMethod.update(Qt::ImQueryAll);
    inputMethod.setVisible(focus() != nullptr);
}

bool Keyboard::handle(QEvent &event, const QTransform &stageToWindow) {
    switch (event.type()) {
    case QEvent::KeyPress:
        press(static_cast<QKeyEvent &>(event));
        return true;
    case QEvent::KeyRelease:
        release(static_cast<QKeyEvent &>(event));
        return true;
    case QEvent::InputMethod:
        type(event);
        return true;
    case QEvent::InputMethodQuery:
        answer(static_cast<QInputMethodQueryEvent &>(event), stageToWindow);
        return true;
    case QEvent::WindowDeactivate:
        _held.clear(); // they are released elsewhere
        return false;
    default:
        return false;
    }
}

void Keyboard::press(QKeyEvent &event) {
    Press press{gameKey(event.key())};
    if (!event.isAutoRepeat()) {
        pressed.dispatch(press);
        if (press.key == BACK && !press.cancelled)
            return event.ignore();
        _held.insert(event.key());
    }
    if (!press.cancelled && press.key != BACK)
        type(event);
}

void Keyboard::type(QEvent &event) {
    if (const auto field = focus(); field && field->takesTouches)
        field->type(event);
}

void Keyboard::release(QKeyEvent &event) {
    if (event.isAutoRepeat())
        return;
    if (!_held.erase(event.key())) // an input method has taken the press, or nobody wanted it
        return event.ignore();
    if (const auto field = focus()) {
        Event up(EntryField::KEY_UP);
        const bool goesOn = event.key() == Qt::Key_Tab && field->returnKey == Qt::EnterKeyNext;
        up.keyCode = goesOn ? NEXT : gameKey(event.key());
        field->send(up);
        const auto next = focus();
        if (goesOn && next && next != field)
            next->select(0, int(next->text().size())); // so that typing replaces a suggestion
    }
}

void Keyboard::answer(QInputMethodQueryEvent &event, const QTransform &stageToWindow) const {
    const auto field = focus();
    for (quint32 rest = event.queries(); rest; rest &= rest - 1) {
        const auto query = Qt::InputMethodQuery(rest & -rest);
        const QVariant value = field ? field->inputMethodQuery(query) : QVariant(false);
        const bool isPlace = value.typeId() == QMetaType::QRectF;
        event.setValue(query, isPlace ? stageToWindow.mapRect(value.toRectF()) : value);
    }
}

/*
 * Lets the player edit a text by keys, touches and input methods. A hidden `QLineEdit` holds the
 * committed text, the caret and the selection, `_composed` holds what an input method is still
 * composing, and the field's text is the first with the second inserted at the caret. The keyboard
 * passes events to `type`, which has the line edit work on them, applies the rules and updates
 * that text. `showCaret` then scrolls to the caret and tells the input method. `focusCame` and
 * `focusLeft` frame the time with focus, which lasts as long as `_caretBlink` is set.
 */
#include "platform/input/EntryField.h"

#include "platform/input/Keyboard.h"
#include "platform/World.h"

#include <QGuiApplication>
#include <QInputMethod>
#include <QInputMethodEvent>
#include <QPainter>

namespace {

constexpr double CARET_WIDTH = 2, BLINK_TIME = 530;
constexpr QChar PASSWORD_CHARACTER = u'\u2022';

} // namespace

EntryField::EntryField() {
    on(Event::CLICK, [this](const Event &touch) { takeTap(touch); });
    on(Event::DOWN, [this](const Event &touch) {
        if (hasFocus())
            moveCaret(characterNear(touch));
    });
    // Dragging keeps the anchor and moves the caret. Only a new position selects, since `select`
    // ends the composition.
    on(Event::MOVE, [this](const Event &touch) {
        if (const int at = characterNear(touch); hasFocus() && touch.pressed.get() == this && at != selectionCaret())
            select(selectionAnchor(), at);
    });
}

EntryField::EntryField(const Text &drawn)
    : EntryField() {
    name = drawn.name;
    x = drawn.x;
    y = drawn.y;
    scaleX = drawn.scaleX;
    scaleY = drawn.scaleY;
    setSize(drawn.size());
    setWordWrap(drawn.wordWrap());
    setDefaultFormat(drawn.defaultFormat());
    setText(drawn.text());
}

EntryField::~EntryField() {
    // The callback holds `this`, so it must not outlive the field.
    if (_caretBlink)
        _caretBlink->remove();
}

void EntryField::setText(const QString &text) {
    // An equal text leaves caret, selection and composition alone; `QLineEdit::setText` would put
    // the caret at the end.
    if (text != this->text()) {
        if (!std::exchange(_composed, {}).isEmpty())
            QGuiApplication::inputMethod()->reset();
        _edit.setText(text);
    }
    Text::setText(text);
    showCaret();
}

void EntryField::setPassword(bool hidden) {
    _password = hidden;
    _edit.setEchoMode(hidden ? QLineEdit::Password : QLineEdit::Normal); // which also keeps it from being copied
    layoutChanged();
}

// Counts in the whole text: with the line edit's cursor at 3 and the caret after the first of two
// composed characters, it is 4.
int EntryField::selectionCaret() const {
    return _edit.cursorPosition() + (_composed.isEmpty() ? 0 : _composedCaret);
}

int EntryField::selectionAnchor() const {
    const int start = _edit.selectionStart(), caret = _edit.cursorPosition();
    // `QLineEdit` gives the lower end as the start, whichever way was selected. After `select(5,
    // 2)` the start and the caret are both 2, so the anchor is the end, 5.
    return start < 0 ? selectionCaret() : start == caret ? _edit.selectionEnd() : start;
}

void EntryField::select(int anchor, int caret) {
    endComposition(); // which would go along with the caret
    _edit.setSelection(anchor, caret - anchor);
    QGuiApplication::inputMethod()->commit(); // some keyboards look only then where the caret is
    showCaret();
}

void EntryField::moveCaret(int to) {
    if (to != selectionCaret() || to != selectionAnchor()) // or a keyboard goes on with its word
        select(to, to);
}

void EntryField::takeTap(const Event &touch) {
    const int touched = characterNear(touch);
    if (hasFocus()) {
        if (touch.target.get() != this) // else the finger has moved it already
            moveCaret(touched);
        return QGuiApplication::inputMethod()->show();
    }
    const QString former = text();
    _edit.setCursorPosition(touched); // first, or a long text jumps to its former place
    takeFocus();
    if (text() != former)
        select(0, int(text().size())); // so that typing replaces a suggestion
}

void EntryField::takeFocus() {
    if (isOnStage())
        Keyboard::instance().setFocus(std::static_pointer_cast<EntryField>(shared_from_this()));
}

void EntryField::departed() {
    if (hasFocus())
        Keyboard::instance().clearFocus();
}

void EntryField::focusCame() {
    // Comes first, as `hasFocus` depends on it. Listeners below may pass the focus on, and the
    // remaining events are then not sent.
    _caretBlink = World::current().clock.every(BLINK_TIME, [this] {
        _caretShown = !_caretShown;
        contentChanged();
    });
    showCaret();
    for (const QByteArray &event : {FOCUS_IN, KEYBOARD_ACTIVATING, KEYBOARD_ACTIVATED})
        if (hasFocus())
            send(event);
}

void EntryField::endComposition() {
    QInputMethod &inputMethod = *QGuiApplication::inputMethod();
    // A commit comes back as an event to `type`, which updates `_composed`; so that is looked at
    // again after each attempt.
    inputMethod.commit(); // also what the rules have kept out of sight
    if (!_composed.isEmpty())
        inputMethod.reset();    // some end it only by this
    if (!_composed.isEmpty()) { // what is half composed was typed all the same
        QInputMethodEvent commit;
        commit.setCommitString(_composed);
        type(commit);
    }
}

void EntryField::focusLeft() {
    // Needs the focus to be here, or `_caretBlink` would be null. It goes before the events, so
    // listeners find `hasFocus` false.
    std::exchange(_caretBlink, nullptr)->remove();
    _edit.deselect();
    _scrolled = 0;
    contentChanged();
    send(FOCUS_OUT);
    send(KEYBOARD_DEACTIVATED);
}

void EntryField::type(QEvent &event) {
    if (event.type() == QEvent::InputMethod) {
        const auto &composing = static_cast<QInputMethodEvent &>(event);
        _composed = composing.preeditString();
        _composedCaret = int(_composed.size());
        for (const auto &attribute : composing.attributes())
            if (attribute.type == QInputMethodEvent::Cursor)
                _composedCaret = attribute.start;
    }
    const QString former = _edit.text();
    QCoreApplication::sendEvent(&_edit, &event);
    QString edited = _edit.text();
    int caret = _edit.cursorPosition();
    rules.apply(former, edited, caret);
    // Only when the rules changed something, as `setText` drops the selection and the undo
    // history.
    if (edited != _edit.text()) {
        _edit.setText(edited);
        _edit.setCursorPosition(caret);
    }
    // As it will be once it is committed.
    QString composed = QString(edited).insert(caret, _composed);
    // With "ab" committed and "cd" composed, the text is "abcd" and `end` is 4. If the rules leave
    // "abc" and 3, `_composed` becomes "c" and its caret is held to 1.
    int end = caret + int(_composed.size());
    rules.apply(edited, composed, end);
    _composed = composed.mid(caret, end - caret);
    _composedCaret = std::min(_composedCaret, int(_composed.size()));
    const bool changed = composed != text();
    if (changed) // or a text that was made to fit would lose its size
        Text::setText(composed);
    showCaret();
    if (changed)
        send(CHANGE);
}

QVariant EntryField::inputMethodQuery(Qt::InputMethodQuery query) const {
    switch (query) {
    case Qt::ImEnabled:
        return true;
    case Qt::ImEnterKeyType:
        return int(returnKey);
    case Qt::ImCursorRectangle:
    case Qt::ImAnchorRectangle:
        return toStage().mapRect(caretBox().translated(-_scrolled, 0));
    case Qt::ImInputItemClipRectangle:
        return toStage().mapRect(box());
    default:
        return _edit.inputMethodQuery(query);
    }
}

QString EntryField::shownText() const {
    // One mark for each UTF-16 unit, so places in the layout are places in the text.
    return _password ? QString(text().size(), PASSWORD_CHARACTER) : text();
}

int EntryField::characterNear(const Event &touch) const {
    const QPointF point = toStage().inverted().map(touch.stagePosition) + QPointF(_scrolled, 0);
    int i = 0;
    while (i + 1 < lineCount() && layout().lineAt(i + 1).y() <= point.y())
        ++i;
    return layout().lineAt(i).xToCursor(point.x());
}

QRectF EntryField::caretBox() const {
    // While typing rules change what was typed, the line still has the former text.
    int at = std::min(selectionCaret(), int(text().size()));
    const QTextLine line = layout().lineForTextPosition(at);
    return {line.cursorToX(&at), line.y(), CARET_WIDTH, line.height()};
}

// At once, and where the player can see it.
void EntryField::showCaret() {
    if (!hasFocus())
        return;
    _caretShown = true;
    if (!wordWrap()) {
        // With a width of 100, a text of 150 and the caret at 120, 120 + 2 - 100 = 22 scrolls just
        // enough to show the caret. Once the text shrinks to 80, with the caret at its end, 82 -
        // 100 is below 0 and the scroll returns to 0.
        const double left = caretBox().left(), end = std::max(textWidth(), left) + CARET_WIDTH;
        _scrolled = std::max({0., left + CARET_WIDTH - width(), std::min({_scrolled, left, end - width()})});
    }
    contentChanged();
    QGuiApplication::inputMethod()->update(Qt::ImQueryInput);
    Keyboard::instance().caretMoved.dispatch();
}

void EntryField::paint(QPainter &painter) const {
    QColor selection = format().color;
    selection.setAlphaF(0.25f);
    QList<QTextLayout::FormatRange> marked;
    if (!_composed.isEmpty()) {
        marked.push_back({_edit.cursorPosition(), int(_composed.size()), {}});
        marked.back().format.setFontUnderline(true);
    } else if (hasFocus() && _edit.hasSelectedText()) {
        marked.push_back({_edit.selectionStart(), _edit.selectionLength(), {}});
        marked.back().format.setBackground(selection);
    }
    painter.save();
    // Before the translation, or the clip would scroll along with the text.
    painter.setClipRect(box(), Qt::IntersectClip);
    painter.translate(-_scrolled, 0);
    painter.setPen(format().color);
    layout().draw(&painter, {}, marked);
    if (hasFocus() && _caretShown && takesTouches)
        painter.fillRect(caretBox(), format().color);
    painter.restore();
}

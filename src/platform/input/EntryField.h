#pragma once
#include "platform/events/Slot.h"
#include "platform/input/TypingRules.h"
#include "platform/text/Text.h"

#include <QLineEdit>

// A text that the player types into. It reports what the player changes, not the texts that the program sets.
// While it takes no touches, it takes no keys either.
class EntryField : public Text {
public:
    static inline const QByteArray FOCUS_IN = "focusIn", FOCUS_OUT = "focusOut", CHANGE = "change", KEY_UP = "keyUp";
    // Of the soft keyboard. Where there is none, they come with the focus.
    static inline const QByteArray KEYBOARD_ACTIVATING = "keyboardActivating", KEYBOARD_ACTIVATED = "keyboardActivated",
                                   KEYBOARD_DEACTIVATED = "keyboardDeactivated";

    EntryField();
    // With the name, place, size, format and text of a drawn one.
    explicit EntryField(const Text &drawn);
    ~EntryField() override;

    void setText(const QString &text) override;

    // The program's own texts are free of these rules.
    TypingRules rules;
    void setPassword(bool hidden);
    // For soft keyboards: what is typed, such as Qt::ImhEmailCharactersOnly, and the label of the return key.
    void setHints(Qt::InputMethodHints hints) { _edit.setInputMethodHints(hints); }
    Qt::EnterKeyType returnKey = Qt::EnterKeyDefault;

    // The selection goes from the anchor to the caret.
    int selectionAnchor() const;
    int selectionCaret() const;
    void select(int anchor, int caret);

    void takeFocus();
    // Puts the caret where the touch is nearest to.
    void takeTap(const Event &touch);
    bool hasFocus() const { return _caretBlink != nullptr; }

    QRectF paintedBox(const QTransform &transform) const override { return transform.mapRect(box()); }
    void paint(QPainter &painter) const override;
    bool paintInto(QImage &, QRect, const QTransform &) const override { return false; }

protected:
    QString shownText() const override;
    void departed() override;

private:
    friend class Keyboard;
    void focusCame();
    void focusLeft();
    void endComposition();
    void moveCaret(int to);
    void type(QEvent &event);
    QVariant inputMethodQuery(Qt::InputMethodQuery query) const;

    int characterNear(const Event &touch) const;
    QRectF caretBox() const;
    void showCaret();

    QLineEdit _edit; // never shown: it knows how to edit, and this class how that looks
    bool _password = false;
    QString _composed; // by an input method: a part of the text that it may still change
    int _composedCaret = 0;
    double _scrolled = 0;
    SlotPtr _caretBlink;
    bool _caretShown = false;
};

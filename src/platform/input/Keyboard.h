#pragma once
#include "platform/events/Signal.h"

#include <QObject>
#include <QTransform>
#include <set>

class EntryField;
class QEvent;
class QInputMethodQueryEvent;
class QKeyEvent;

// Leads what is typed to the application and to the entry field that has the focus.
class Keyboard {
public:
    // Key codes of the game. Letters and digits have the code of their character, other keys 0.
    static constexpr int ENTER = 13, NEXT = 16777230, BACK = 16777238;

    struct Press {
        int key;
        bool cancelled = false; // the key does nothing more by itself
    };

    Keyboard();
    static Keyboard &instance();

    // Each key that goes down. What the Back key does by itself is up to the system: a phone leaves the game.
    Signal<Press &> pressed;
    // The caret of the field with the focus shows, perhaps elsewhere than before.
    Signal<> caretMoved;

    // The field shows its caret, and a soft keyboard opens for it. Without a field both go.
    void setFocus(const std::shared_ptr<EntryField> &field);
    void clearFocus() { setFocus(nullptr); }
    std::shared_ptr<EntryField> focus() const { return _focus.lock(); }

    // What an open soft keyboard covers of a stage of this size: without one, nothing at the lower edge.
    static QRectF area(QSizeF stage) { return {0, stage.height(), stage.width(), 0}; }

    // For the window that gets the keys: false when the event is not about typing.
    bool handle(QEvent &event, const QTransform &stageToWindow = {});

private:
    void press(QKeyEvent &event);
    void release(QKeyEvent &event);
    void type(QEvent &event);
    void answer(QInputMethodQueryEvent &event, const QTransform &stageToWindow) const;

    std::weak_ptr<EntryField> _focus;
    std::set<int> _held; // codes of the toolkit, whose press came here
    QObject _listener;
};

/*
 * Plays a user in front of text fields and checks their text, selection and events. Key and input
 * method events go to a small window that passes them to the shared Keyboard, which hands them to
 * the field with the focus, while taps and drags reach the fields through Touches on the same
 * stage. The first field logs its events in order, and many tests compare that log. Much of the
 * rest is about half-composed text and about listeners that move the focus in the middle of an
 * event.
 */
#include "platform/input/EntryField.h"
#include "platform/display/Stage.h"
#include "platform/input/Keyboard.h"
#include "platform/input/Touches.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QClipboard>
#include <QGuiApplication>
#include <QInputMethod>

namespace {

// Hands its keys to the game, as the game's own window does.
class Window : public QWidget {
    // Keyboard comes first: QWidget sees just what it declines.
    bool event(QEvent *event) override { return Keyboard::instance().handle(*event) || QWidget::event(event); }
};

class EntryFieldTest : public testing::Test {
protected:
    EntryFieldTest() {
        field.setSize({300, 40});
        field.setDefaultFormat({.font = "Sansation Regular", .size = 28});
        // The lambda copies the event's name, because the list it comes from is gone when the
        // constructor returns.
        for (const QByteArray &event :
             {EntryField::FOCUS_IN, EntryField::FOCUS_OUT, EntryField::CHANGE, EntryField::KEYBOARD_ACTIVATING,
              EntryField::KEYBOARD_ACTIVATED, EntryField::KEYBOARD_DEACTIVATED})
            field.on(event, [this, event] { log << event; });
        field.on(EntryField::KEY_UP, [this](const Event &key) { log << "key " + QByteArray::number(key.keyCode); });
    }

    // False when the system is to do with it what it does by itself.
    bool key(int key, const QString &text = {}, Qt::KeyboardModifiers modifiers = {}) {
        QKeyEvent press(QEvent::KeyPress, key, modifiers, text), release(QEvent::KeyRelease, key, modifiers, text);
        QCoreApplication::sendEvent(&window, &press);
        QCoreApplication::sendEvent(&window, &release);
        // Qt creates events as accepted, so false means that both were turned down on the way.
        return press.isAccepted() || release.isAccepted();
    }
    void type(const QString &text) {
        // Qt's key codes for letters are those of the capitals, so an i is sent as key 73 with the
        // text "i".
        for (const QChar character : text)
            key(character.toUpper().unicode(), character);
    }
    // The preedit is the provisional text and the commit the final one. An empty preedit with a
    // commit ends the composition.
    void compose(const QString &preedit, const QString &commit = {}) {
        QInputMethodEvent event(preedit, {});
        event.setCommitString(commit);
        QCoreApplication::sendEvent(&window, &event);
    }
    void tap(QPointF point) {
        touches.press(point);
        touches.release(point);
    }

    World world{Clock::Mode::ByHand, {}};
    Stage stage;
    // Shared ownership keeps the field alive after removeFromParent, so a test can still ask for
    // its text.
    const std::shared_ptr<EntryField> held = stage.root->addNew<EntryField>();
    EntryField &field = *held;
    Touches touches{stage.root, 640};
    Window window;
    QByteArrayList log;
};

} // namespace

TEST_F(EntryFieldTest, isTypedIntoOnceItWasTapped) {
    type("x");
    EXPECT_EQ(field.text(), "");
    tap({5, 20});
    EXPECT_EQ(log.join(' '), "focusIn keyboardActivating keyboardActivated");
    log.clear();
    type("Hi");
    EXPECT_EQ(field.text(), "Hi");
    // The change comes with the press and the key event with the release, so they alternate.
    EXPECT_EQ(log.join(", "), "change, key 72, change, key 73");
    key(Qt::Key_Return);
    EXPECT_EQ(log.last(), "key 13");
    log.clear();
    field.setText("told");
    EXPECT_TRUE(log.empty()) << "only the player's edits are reported";
    field.removeFromParent();
    EXPECT_EQ(log.join(' '), "focusOut keyboardDeactivated");
    type("x");
    EXPECT_EQ(field.text(), "told");
}

TEST_F(EntryFieldTest, replacesWhatIsSelected) {
    field.setText("one two");
    field.takeFocus();
    // Selects backwards, from the anchor at 7 to the caret at 4. That is "two", which the typed 2
    // replaces.
    field.select(7, 4);
    EXPECT_EQ(field.selectionAnchor(), 7);
    EXPECT_EQ(field.selectionCaret(), 4);
    type("2");
    EXPECT_EQ(field.text(), "one 2");
    touches.press({2, 20});
    touches.move({field.textWidth(), 20});
    touches.release({field.textWidth(), 20});
    key(Qt::Key_Backspace);
    EXPECT_EQ(field.text(), "");
    // Undo brings back the text that Backspace removed.
    key(Qt::Key_Z, {}, Qt::ControlModifier);
    EXPECT_EQ(field.text(), "one 2");
    key(Qt::Key_End);
    // At y = 400 the press lies outside the field, which is 40 high. Had the drag selected the
    // text, the "!" would replace it instead of following it.
    touches.press({2, 400});
    touches.move({2, 20});
    touches.release({2, 20});
    type("!");
    EXPECT_EQ(field.text(), "one 2!") << "a finger that comes from elsewhere selects nothing";
}

TEST_F(EntryFieldTest, refusesWhatItsRulesForbid) {
    struct Case {
        QString characters;
        int maxLength;
        QString before;
        int caret;
        QString typed, after;
    };
    // A leading ^ turns the list into the characters that are refused. With a limit of 5 and "abc"
    // there, two of "1234" fit, giving "a12bc". Text already over its limit stays and takes
    // nothing more. The emoji is two UTF-16 units with room for one, and must not be cut in half.
    // Line breaks go even without a rule.
    for (const auto &[characters, maxLength, before, caret, typed, after] : std::vector<Case>{
             {"^ \r\n,", 0, "", 0, "a b,c", "abc"},
             {"a-zA-Z_0-9", 0, "", 0, "Ann-e_1é", "Anne_1"},
             {"^ ", 0, "Enter Email", 11, " x", "Enter Emailx"},
             {"", 5, "abc", 1, "1234", "a12bc"},
             {"", 3, "longer", 6, "x", "longer"},
             {"", 3, "abc", 1, "b", "abc"},
             {"", 3, "ab", 2, "😀", "ab"},
             {"", 0, "", 0, "one\nline", "oneline"},
         }) {
        field.rules.setCharacters(characters);
        field.rules.maxLength = maxLength;
        // What the program sets isn't held to the rules: "Enter Email" keeps its blank and
        // "longer" its six characters.
        field.setText(before);
        field.takeFocus();
        field.select(caret, caret);
        // Pasting and committing from an input method are two ways in, and the same rules must
        // hold for both.
        QGuiApplication::clipboard()->setText(typed);
        key(Qt::Key_V, {}, Qt::ControlModifier);
        EXPECT_EQ(field.text(), after) << "pasted";
        field.setText(before);
        field.select(caret, caret);
        compose({}, typed);
        EXPECT_EQ(field.text(), after) << "typed";
    }
}

TEST_F(EntryFieldTest, takesTextFromAnInputMethod) {
    field.setText("映画");
    field.takeFocus();
    field.select(0, 0);
    compose("にほん");
    EXPECT_EQ(field.text(), "にほん映画") << "as a screen reads it when the player taps a button now";
    compose({}, "日本");
    EXPECT_EQ(field.text(), "日本映画");
    compose("の");
    // Losing the focus keeps the unfinished text in place, between 日本 and 映画.
    Keyboard::instance().clearFocus();
    EXPECT_EQ(field.text(), "日本の映画");

    field.takeFocus();
    QInputMethodQueryEvent query(Qt::ImEnabled | Qt::ImCursorRectangle);
    // The transform maps the stage to the window, so the rectangle for the input method is scaled
    // as well. The caret stands behind の, where character 3 begins, hence twice the left edge of
    // that character's box.
    Keyboard::instance().handle(query, QTransform::fromScale(2, 2));
    EXPECT_TRUE(query.value(Qt::ImEnabled).toBool());
    EXPECT_NEAR(query.value(Qt::ImCursorRectangle).toRectF().left(), 2 * field.characterBox(3)->left(), 1);
}

TEST_F(EntryFieldTest, aHalfComposedTextStaysWhereItWasTyped) {
    EntryField &next = *stage.root->addNew<EntryField>();
    // Moves the second field out of the way of the tap at y = 20.
    next.y = 100;
    field.setText("映画");
    field.takeFocus();
    field.select(2, 2);
    compose("にほん");
    tap({1, 20}); // moves the caret
    EXPECT_EQ(field.text(), "映画にほん");
    // After the tap にほん is ordinary text, so this composition starts at the caret's new place and
    // replaces nothing.
    compose("の");
    EXPECT_EQ(field.text(), "の映画にほん");
    // The unfinished の stays in the field it was typed into and doesn't move on with the focus.
    next.takeFocus();
    EXPECT_EQ(field.text(), "の映画にほん");
    EXPECT_EQ(next.text(), "");
}

TEST_F(EntryFieldTest, composesUpToItsLimit) {
    field.rules.maxLength = 3;
    field.takeFocus();
    // The provisional text is cut to the 3 characters allowed, so にほんの shows as にほん. The commit is
    // cut likewise, from five characters to 日本の.
    for (const char *const composed : {"に", "にほ", "にほん", "にほんの", "にほんのえいが"})
        compose(composed);
    EXPECT_EQ(field.text(), "にほん") << "nothing is counted or sent that will not stay";
    compose({}, "日本の映画");
    EXPECT_EQ(field.text(), "日本の");
}

TEST_F(EntryFieldTest, theKeyThatAcceptsAComposedWordDoesNothingElse) {
    field.takeFocus();
    compose("にほん");
    log.clear();
    compose({}, "日本"); // the input method has taken the press
    // A release whose press never reached the window must not count as a key, or accepting a word
    // would also send the form.
    QKeyEvent release(QEvent::KeyRelease, Qt::Key_Return, {});
    QCoreApplication::sendEvent(&window, &release);
    EXPECT_EQ(log.join(' '), "change");
    log.clear();

    QKeyEvent press(QEvent::KeyPress, Qt::Key_Return, {});
    QCoreApplication::sendEvent(&window, &press);
    // Leaving the window makes it forget the pressed key, so the release that follows has no press
    // to belong to and reports nothing.
    QEvent away(QEvent::WindowDeactivate); // and the key is released there
    QCoreApplication::sendEvent(&window, &away);
    QCoreApplication::sendEvent(&window, &release);
    EXPECT_EQ(log.join(' '), "");
}

TEST_F(EntryFieldTest, aTapAtTheCaretLeavesAHalfComposedWordAlone) {
    field.takeFocus();
    compose("にほん");
    // The caret is already at the end of the text, so the composition goes on and the commit
    // replaces it. Had the tap ended it, the result would be にほん日本.
    tap({field.textWidth(), 20});
    compose({}, "日本");
    EXPECT_EQ(field.text(), "日本");
}

TEST_F(EntryFieldTest, aTapSelectsWhatComesWithTheFocus) {
    // The text changes while the tap is still giving the focus, so selecting has to come after the
    // listeners have run. Otherwise "bob" would be added to "ann".
    field.on(EntryField::FOCUS_IN, [this] { field.setText("ann"); });
    tap({5, 20});
    type("bob");
    EXPECT_EQ(field.text(), "bob");
}

TEST_F(EntryFieldTest, tellsWhenThePlayerClosesASoftKeyboard) {
    field.takeFocus();
    log.clear();
    Q_EMIT QGuiApplication::inputMethod()->visibleChanged();
    // Lets whatever the signal has queued run before the log is read.
    QCoreApplication::processEvents();
    EXPECT_EQ(log.join(' '), "keyboardDeactivated");
    EXPECT_TRUE(field.hasFocus());
}

TEST_F(EntryFieldTest, keepsTheCaretInSight) {
    // Asks for the caret as an input method would. Without a transform the answer is in the
    // coordinates of the stage.
    const auto caret = [] {
        QInputMethodQueryEvent query(Qt::ImCursorRectangle);
        Keyboard::instance().handle(query);
        return query.value(Qt::ImCursorRectangle).toRectF();
    };
    field.x = 50;
    field.takeFocus();
    // Covers an empty text, one that fits, one that has to scroll, and one ending in blanks, whose
    // width must count too.
    for (const QString text :
         {"", "short", "much longer than the field can show it", "and with blanks at its end      "}) {
        field.setText(text);
        EXPECT_TRUE(field.bounds(stage.root.get()).contains(caret())) << qPrintable(text);
        key(Qt::Key_Home);
        EXPECT_EQ(caret().left(), 50);
    }
    field.setText("much longer than the field can show it");
    Keyboard::instance().clearFocus();
    // Taking the focus must not scroll the text before the tap has found its character. The
    // tolerance allows for the caret settling between two letters.
    tap({200, 20});
    EXPECT_NEAR(caret().left(), 200, 12) << "the text stays under the finger";
}

TEST_F(EntryFieldTest, hidesAPassword) {
    field.setPassword(true);
    field.takeFocus();
    type("secret");
    EXPECT_EQ(field.text(), "secret");
    // "secret" and "iiiiii" both have six characters, so equal widths show that the letters
    // themselves are not drawn.
    const double width = field.textWidth();
    field.setText("iiiiii");
    EXPECT_EQ(field.textWidth(), width) << "all characters look alike";
    // The clipboard is filled beforehand so that a copy of the password would be noticed.
    QGuiApplication::clipboard()->setText("before");
    key(Qt::Key_A, {}, Qt::ControlModifier);
    key(Qt::Key_C, {}, Qt::ControlModifier);
    EXPECT_EQ(QGuiApplication::clipboard()->text(), "before");
}

TEST_F(EntryFieldTest, takesNoKeysWhileSomethingCoversIt) {
    field.takeFocus();
    compose("か");
    // From here on typed keys are ignored, but the か composed before stays, also when the focus
    // goes.
    field.takesTouches = false;
    type("x");
    Keyboard::instance().clearFocus();
    EXPECT_EQ(field.text(), "か");
}

TEST_F(EntryFieldTest, handsTheFocusToTheNextField) {
    EntryField &next = *stage.root->addNew<EntryField>();
    field.takeFocus();
    // Moves the focus while the release is still being handled. The first field must report its
    // loss before the next one reports its gain, and later keys go to the new field.
    field.on(EntryField::KEY_UP, [&] { next.takeFocus(); });
    next.on(EntryField::FOCUS_IN, [this] { log << "next"; });
    log.clear();
    key(Qt::Key_Return);
    EXPECT_EQ(log.join(' '), "key 13 focusOut keyboardDeactivated next");
    type("b");
    EXPECT_EQ(next.text(), "b");
}

TEST_F(EntryFieldTest, whoLosesTheFocusMayPassItOn) {
    EntryField &next = *stage.root->addNew<EntryField>(), &other = *stage.root->addNew<EntryField>();
    next.name = "next";
    other.name = "other";
    for (EntryField *const named : {&next, &other})
        named->on(EntryField::FOCUS_IN, [this, named] { log << named->name; });
    // The focus is asked for next, but the listener passes it on while field is losing it. In the
    // first round other gets it and next must hear nothing; in the second both want next, which
    // must be told once.
    for (EntryField *const passedTo : {&other, &next}) {
        field.takeFocus();
        const SlotPtr passing = field.on(EntryField::FOCUS_OUT, [&] { passedTo->takeFocus(); });
        log.clear();
        next.takeFocus();
        // Sorted because the order in which these events come is left open here.
        std::ranges::sort(log);
        EXPECT_EQ(log.join(' '), "focusOut keyboardDeactivated " + passedTo->name);
        EXPECT_TRUE(passedTo->hasFocus());
        // Without this the first round's listener would still answer in the second.
        passing->remove();
    }
}

TEST_F(EntryFieldTest, theTabKeySelectsWhatTheNextFieldSuggests) {
    EntryField &next = *stage.root->addNew<EntryField>();
    next.setText("ann");
    field.returnKey = Qt::EnterKeyNext;
    field.takeFocus();
    field.on(EntryField::KEY_UP, [&] { next.takeFocus(); });
    // The listener moves the focus on Tab, and "ann" must end up selected, or the b would be added
    // to it.
    key(Qt::Key_Tab);
    type("b");
    EXPECT_EQ(next.text(), "b");
}

TEST_F(EntryFieldTest, theBackKeyIsLeftToTheSystemUnlessAScreenTakesIt) {
    std::vector<int> keys;
    const SlotPtr screen = Keyboard::instance().pressed.add([&](Keyboard::Press &press) {
        keys.push_back(press.key);
        // Cancelling marks the key as taken. Other keys are noted and left alone.
        press.cancelled = press.key == Keyboard::BACK;
    });
    // Escape and Back both arrive as BACK, so a desktop keyboard can stand in for the phone's key.
    EXPECT_TRUE(key(Qt::Key_Escape));
    EXPECT_TRUE(key(Qt::Key_Back));
    // Its code must not slip through as BACK, so it is reported as 0.
    key(Qt::Key_PageUp); // the toolkit's code of this one is the game's of the Back key
    key(Qt::Key_A, "a");
    EXPECT_EQ(keys, (std::vector<int>{Keyboard::BACK, Keyboard::BACK, 0, 'A'}));
    screen->remove();
    // With no listener left to cancel it, the key is not accepted.
    EXPECT_FALSE(key(Qt::Key_Back));
}

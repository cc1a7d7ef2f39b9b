/*
 * Puts a field for typing in place of the drawn text, and lets the frame of the clip follow its
 * focus. A hint is cleared by the first focus, and the text then takes its normal colour.
 */
#include "clips/ZefTextField.h"

#include "logic/texts/FontManager.h"
#include "platform/input/Keyboard.h"

void ZefTextField::built() {
    if (Text *const drawn = child<Text>("text")) {
        _input = std::make_shared<EntryField>(*drawn);
        Node &home = *drawn->parent();
        // The place is found while the drawn text is still there, so that the input takes its
        // depth among the other children.
        const auto place = std::find(home.children().begin(), home.children().end(), drawn->shared_from_this());
        home.add(_input, int(place - home.children().begin()));
        drawn->removeFromParent();
    }
    // Without a drawn "text" this is the empty field that the clip was made with.
    follow(*_input);
}

void ZefTextField::follow(EntryField &field) {
    // The frame around the text belongs to the field, too.
    on(Event::CLICK, [typed = field.weak_from_this()](const Event &touch) {
        // The field may be gone before the clip, which holds it only weakly here.
        const auto entry = std::static_pointer_cast<EntryField>(typed.lock());
        if (entry && entry->isShown() && entry->takesTouches)
            entry->takeTap(touch);
    });
    field.on(EntryField::FOCUS_IN, [this, &field] {
        // The flag falls before `showState` reads it, so what is typed from now on gets the normal
        // colour.
        if (std::exchange(removeTextOnFocus, false))
            FontManager::setFormatedText(&field, {}); // the hint may have needed another font
        showState("clicked");
    });
    field.on(EntryField::FOCUS_OUT, [this] { setNormalState(); });
    field.on(EntryField::KEY_UP, [this](const Event &key) { pressKey(key.keyCode); });
}

void ZefTextField::pressKey(int key) {
    if (onEnterPressed && (key == Keyboard::ENTER || key == Keyboard::NEXT))
        onEnterPressed();
}

void ZefTextField::showState(const char *label) {
    gotoAndStop(label);
    if (!removeTextOnFocus) // a hint stays pale
        setNormalTextColor();
}

void ZefTextField::fix() {
    gotoAndStop("fixed");
    _input->x = 0; // where the frame began
    takesTouches = childrenTakeTouches = false;
}

void ZefTextField::setNormalTextColor() {
    _input->setColor("#333333");
}

#pragma once
#include "platform/bridges/NativeBridge.h"

// Android's soft keyboard, whose size only shows while it is open. Elsewhere `Keyboard::area` knows it.
class MeasureKeyboard : public NativeBridge<MeasureKeyboard> {
public:
    // The keyboard covers the game, or moves it as usual, which it has to do to be measured.
    virtual void setKeyboardAdjustNothing() {}
    virtual void setKeyboardAdjustDefault() {}
    virtual void setKeyboardStateUnchanged() {}
    // In pixels of the stage.
    virtual double getKeyboardHeight() const { return 0; }
    virtual double getKeyboardY() const { return 0; }
};

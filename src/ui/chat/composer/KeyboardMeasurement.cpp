/*
 * Waits until the keyboard stands, lets the window adjust to it for a frame so that its height can
 * be saved, then ends the adjusting and reports one frame later. The steps hang on `_context`,
 * which `start` renews first.
 */
#include "ui/chat/composer/KeyboardMeasurement.h"

#include "ui/chat/composer/KeyboardManager.h"

void KeyboardMeasurement::start(double delay) {
    cancel();
    _context.after(delay, [this] {
        MeasureKeyboard::instance().setKeyboardAdjustDefault(); // takes a frame each time
        _context.nextFrame([this] {
            KeyboardManager::instance().saveKeyboardRectToMemory();
            MeasureKeyboard::instance().setKeyboardAdjustNothing();
            _context.nextFrame([this] {
                MeasureKeyboard::instance().setKeyboardStateUnchanged();
                _onMeasured();
            });
        });
    });
}

#pragma once
#include "platform/bridges/MeasureKeyboard.h"

#include <map>
#include <optional>
#include <QRectF>
#include <QVariantMap>

// Where the soft keyboard will stand, known before it opens. On Android it has to be measured once while it is open,
// and is kept on the device.
class KeyboardManager {
public:
    enum class Orientation { Portrait, Landscape };

    static KeyboardManager &instance();

    // Old versions of Android have a keyboard of another height while there is text to predict from. Says whether the
    // one that counts has changed.
    bool setT9ActivateOrNot(bool isActivated);
    bool hasSavedKeyboardSize() const;
    // On the stage as it stands; the portrait one serves where the other is not known.
    std::optional<QRectF> getKeyboardRect() const;
    std::optional<QRectF> getKeyboardRect(Orientation orientation) const;
    // Measures the open one.
    void saveKeyboardRectToMemory();

private:
    QString _key = "keyboardSizeObject";
    mutable std::map<QString, QVariantMap> _saved;

    const QVariantMap &saved() const;
};

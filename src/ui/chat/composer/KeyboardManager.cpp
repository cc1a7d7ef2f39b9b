/*
 * Finds out where the soft keyboard will stand: iOS asks the SDK by stage size, Android reads a
 * stored measurement, and other platforms ask the system. A measurement is filed under the current
 * key and one orientation. `setT9ActivateOrNot` switches that key, and both reading and saving use
 * it, so it has to be set before either.
 */
#include "ui/chat/composer/KeyboardManager.h"

#include "lumosdk/core/LumoTools.h"
#include "platform/device/DeviceFacts.h"
#include "platform/files/StorageManager.h"
#include "platform/input/Keyboard.h"
#include "platform/World.h"
#include "util/UIUtils.h"

#include <stdexcept>

namespace {

constexpr int FIRST_API_WITH_ONE_HEIGHT = 11;
constexpr double LEAST_PART_OF_STAGE = 0.1; // anything lower is no keyboard
const QString PORTRAIT = "portrait", LANDSCAPE = "landscape";

QSize stageSize() {
    return {UIUtils::stageWidth(), UIUtils::stageHeight()};
}

bool isLandscapeStage() {
    return stageSize().width() > stageSize().height();
}

std::optional<QRectF> rectOf(const QVariantMap &keyboard, const QString &orientation) {
    if (!keyboard.contains(orientation))
        return {};
    const QVariantMap rect = keyboard[orientation].toMap();
    return QRectF(rect["x"].toDouble(), rect["y"].toDouble(), rect["width"].toDouble(), rect["height"].toDouble());
}

// The SDK throws for a stage it has no keyboard for; callers then get no rectangle, the same
// answer as for an Android keyboard not measured yet.
std::optional<QRectF> iOSKeyboard() {
    try {
        return LumoTools::getiOSKeyboardRect(stageSize());
    } catch (const std::runtime_error &) {
        return {}; // a screen of later years
    }
}

} // namespace

KeyboardManager &KeyboardManager::instance() {
    return World::current().get<KeyboardManager>();
}

bool KeyboardManager::setT9ActivateOrNot(bool isActivated) {
    const DeviceFacts &device = DeviceFacts::instance();
    const bool isHigher = isActivated && device.isAndroid() && device.osVersion.toInt() < FIRST_API_WITH_ONE_HEIGHT;
    const QString key = isHigher ? "keyboardWithT9SizeObject" : "keyboardSizeObject";
    // `std::exchange` stores the new key and hands back the old one, so a second call with the
    // same argument returns false.
    return std::exchange(_key, key) != key;
}

bool KeyboardManager::hasSavedKeyboardSize() const {
    return !DeviceFacts::instance().isAndroid() || getKeyboardRect();
}

// Reads the storage when a key is first needed. An empty map counts as not loaded, so until
// something is saved the storage is asked again on each call.
const QVariantMap &KeyboardManager::saved() const {
    QVariantMap &known = _saved[_key];
    if (known.isEmpty())
        known = StorageManager::instance().loadObject(_key).toMap();
    return known;
}

std::optional<QRectF> KeyboardManager::getKeyboardRect() const {
    const DeviceFacts &device = DeviceFacts::instance();
    if (device.isiOS())
        return iOSKeyboard();
    if (!device.isAndroid())
        return Keyboard::area(stageSize());
    const auto landscape = isLandscapeStage() ? rectOf(saved(), LANDSCAPE) : std::nullopt;
    return landscape ? landscape : rectOf(saved(), PORTRAIT);
}

std::optional<QRectF> KeyboardManager::getKeyboardRect(Orientation orientation) const {
    return DeviceFacts::instance().isAndroid()
               ? rectOf(saved(), orientation == Orientation::Landscape ? LANDSCAPE : PORTRAIT)
               : getKeyboardRect();
}

void KeyboardManager::saveKeyboardRectToMemory() {
    const MeasureKeyboard &keyboard = MeasureKeyboard::instance();
    const double height = keyboard.getKeyboardHeight();
    // On a stage 1000 high, a height of 99 is dropped and 100 is kept, so a closed keyboard can't
    // replace a good measurement.
    if (!DeviceFacts::instance().isAndroid() || height < LEAST_PART_OF_STAGE * stageSize().height())
        return;
    // Starts from a copy of what is known, so that the other orientation survives the write.
    QVariantMap both = saved();
    // Only the vertical place is measured. `x` and `width` are stored as 0, so nobody may rely on
    // the width of an Android rectangle.
    both[isLandscapeStage() ? LANDSCAPE : PORTRAIT] =
        QVariantMap{{"x", 0}, {"y", keyboard.getKeyboardY()}, {"width", 0}, {"height", height}};
    _saved[_key] = both;
    StorageManager::instance().storeObject(_key, both);
}

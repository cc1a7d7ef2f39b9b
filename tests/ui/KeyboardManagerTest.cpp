/*
 * Measures a pretended keyboard and asks KeyboardManager what it has kept. A test sets open.height
 * and the size of the stage, calls saveKeyboardRectToMemory, and compares the rectangle for the
 * current or a named orientation. The stage matters twice: its shape gives the orientation, and
 * its height less that of the keyboard gives the keyboard's top.
 */
#include "ui/chat/composer/KeyboardManager.h"

#include "platform/device/DeviceFacts.h"
#include "support/GameStage.h"
#include "util/UIUtils.h"

#include <gtest/gtest.h>

namespace {

struct OpenKeyboard final : MeasureKeyboard {
    double height = 0;
    double getKeyboardHeight() const override { return height; }
    double getKeyboardY() const override { return UIUtils::stageHeight() - height; }
};

struct KeyboardManagerTest : testing::Test, GameStage {
    KeyboardManagerTest() {
        DeviceFacts::instance().manufacturer = "Android";
        turn({640, 1000});
    }
    void turn(QSize size) { UIUtils::setStage(stage.root, size); }
    KeyboardManager &keyboards() { return KeyboardManager::instance(); }

    OpenKeyboard &open = static_cast<OpenKeyboard &>(world.add<MeasureKeyboard, OpenKeyboard>());
};

} // namespace

TEST_F(KeyboardManagerTest, keepsWhatItHasMeasuredOnce) {
    EXPECT_FALSE(keyboards().hasSavedKeyboardSize());
    open.height = 99; // too low for a keyboard
    keyboards().saveKeyboardRectToMemory();
    EXPECT_FALSE(keyboards().hasSavedKeyboardSize());
    open.height = 400;
    keyboards().saveKeyboardRectToMemory();
    turn({1000, 640});
    // The portrait measurement has its top at 1000 - 400 = 600. Without an argument the turned
    // stage falls back on it, whereas asking for Landscape by name gives nothing.
    EXPECT_EQ(keyboards().getKeyboardRect(), QRectF(0, 600, 0, 400)); // better than none
    EXPECT_FALSE(keyboards().getKeyboardRect(KeyboardManager::Orientation::Landscape));
    open.height = 300;
    keyboards().saveKeyboardRectToMemory();
    EXPECT_EQ(keyboards().getKeyboardRect(), QRectF(0, 340, 0, 300));
    // A manager built just now finds the portrait rectangle too, so it has to be kept outside the
    // object.
    EXPECT_EQ(KeyboardManager().getKeyboardRect(KeyboardManager::Orientation::Portrait), QRectF(0, 600, 0, 400));
}

TEST_F(KeyboardManagerTest, predictingNeedsRoomOfItsOwnOnOldDevicesOnly) {
    for (const char *version : {"10", "11"}) {
        DeviceFacts::instance().osVersion = version;
        // QByteArray compares the characters, where two plain char pointers would compare
        // addresses.
        const bool isOld = version == QByteArray("10");
        EXPECT_EQ(keyboards().setT9ActivateOrNot(true), isOld);
        EXPECT_EQ(keyboards().setT9ActivateOrNot(false), isOld);
    }
}

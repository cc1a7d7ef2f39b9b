/*
 * Draws the panel above the list, with a label and an icon for the current state. setState()
 * rebuilds both when the state changes, refresh() whenever it is called, such as after a change of
 * language. Each rebuild first measures the texts of all states, since they share the width of the
 * label.
 */
#include "ui/screens/home/PullToRefresh.h"

#include "clips/Clips.h"
#include "logic/texts/TranslationManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/widgets/textField.h"
#include "util/UIUtils.h"

namespace {

constexpr double WIDTH = UIUtils::DEFAULT_WIDTH;
constexpr double SIZE = 36, SMALLER_SIZE = 25, ROOM_FOR_ICON = 40;

struct StateLook {
    const char *text, *icon;
    double iconX, iconY, iconScale; // from the label
};
// Indexed by State, so the order must be that of the enum.
constexpr StateLook LOOKS[]{
    {"PULL_TO_REFRESH", "RotatingArrowDown", -ROOM_FOR_ICON, 0, 1},
    {"RELEASE_TO_REFRESH", "RotatingArrowUp", -ROOM_FOR_ICON, 0, 1},
    {"UPDATE_GAMES", "RotatingLoadingWheelCentered", -30, 18, 0.42},
};

} // namespace

PullToRefresh::PullToRefresh() {
    QLinearGradient velvet(0, 0, 0, HEIGHT);
    velvet.setColorAt(0, "#12040C");
    velvet.setColorAt(1, "#431330");
    const auto ground = addNew<Shape>();
    ground->draw(rectangle({0, 0, WIDTH, HEIGHT}), velvet);
    ground->draw(rectangle({0, HEIGHT, WIDTH, 8}), QColor(0x12, 0x03, 0x0B, 107)); // its shadow
    _label = textField({.font = "Bebas Neue", .size = SIZE, .color = Qt::white}, {0, 0, WIDTH, SIZE}, {});
    _label->setHardShadow(2, "#14050D");
    add(_label);
    refresh();
}

void PullToRefresh::setState(State state) {
    if (std::exchange(_state, state) != state)
        refresh();
}

// All states share one size and one place, so that nothing jumps between them.
void PullToRefresh::refresh() {
    // Leaves the label with this size and the text measured last, so the real text has to be
    // written again afterwards. Beginning with SIZE also undoes a smaller size from an earlier
    // refresh.
    const auto widest = [this](double size) {
        TextFormat format = _label->defaultFormat();
        format.size = size;
        _label->setDefaultFormat(format);
        double width = 0;
        for (const StateLook &look : LOOKS) {
            TranslationManager::setText(_label.get(), look.text);
            width = std::max(width, _label->textWidth());
        }
        return width;
    };
    double width = widest(SIZE);
    if (width > WIDTH - 50)
        width = widest(SMALLER_SIZE);
    const StateLook &look = LOOKS[_state];
    TranslationManager::setText(_label.get(), look.text);
    _label->setSize({width + 6, _label->textHeight() + 6});
    // Centres the label together with the room for the icon on its left.
    _label->x = (WIDTH - _label->width() + ROOM_FOR_ICON) / 2;
    // Puts the label in the middle of the part that shows: with a height of 40, y is 500 - 65 =
    // 435 and its middle 455, halfway between 410 and 500.
    _label->y = HEIGHT - (VISIBLE_HEIGHT + _label->height()) / 2;

    if (_icon)
        _icon->removeFromParent();
    _icon = Clips::make(look.icon);
    _icon->x = _label->x + look.iconX;
    _icon->y = _label->y + look.iconY;
    _icon->scaleX = _icon->scaleY = look.iconScale;
    add(_icon);
}

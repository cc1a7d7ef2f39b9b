/*
 * Gives a button a turning wheel in its middle or takes it away, finding it again by its name.
 */
#include "ui/widgets/setWaiting.h"

#include "clips/Clips.h"

void setWaiting(Node &button, bool isWaiting) {
    constexpr auto WHEEL = "waitingWheel";
    constexpr double PART_OF_HEIGHT = 0.6;
    // Done in both cases, so that a second call with `true` leaves one wheel and not two.
    if (Node *const former = button.child(WHEEL))
        former->removeFromParent();
    if (!isWaiting)
        return;
    const QSizeF room = dynamic_cast<Clip &>(button).canvas().size();
    const auto wheel = Clips::make("RotatingLoadingWheelCentered");
    wheel->name = WHEEL;
    wheel->takesTouches = wheel->childrenTakeTouches = false;
    wheel->scaleX = wheel->scaleY = PART_OF_HEIGHT * room.height() / wheel->canvas().height();
    wheel->x = room.width() / 2;
    wheel->y = room.height() / 2;
    button.add(wheel);
}

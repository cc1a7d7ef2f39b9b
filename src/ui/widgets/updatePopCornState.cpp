/*
 * Turns the count into a frame: 3 gives 1, 0 gives 4.
 */
#include "ui/widgets/updatePopCornState.h"

#include "platform/clips/Clip.h"

void updatePopCornState(Clip &icon, int count) {
    icon.gotoAndStop(std::clamp(4 - count, 1, 4));
}

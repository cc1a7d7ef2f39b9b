/*
 * Puts a percentage on a meter by choosing its frame, and writes the number in a colour that
 * depends on its range. Both public setters only choose colours and an offset, and leave the rest
 * to one helper.
 */
#include "ui/widgets/MusicCompatibilityManager.h"

#include "platform/clips/Clip.h"
#include "platform/text/Text.h"

namespace {

constexpr int HIGH_RANGE = 70, HIGHEST_RANGE = 90;

void show(int percent, Clip &meter, Text &number, Text *percentSign, double offset, QColor color) {
    meter.childrenTakeTouches = false;
    // Frames start at 1, so 0 percent shows the first frame while the number still says 0.
    meter.gotoAndStop(std::clamp(percent, 1, 100));
    number.setText(QString::number(percent));
    number.setColor(color);
    number.setWidth(number.textWidth() + 4);
    if (!percentSign) {
        // Without a sign the number is centred on x = 0, then moved 6 to the left, and the offset
        // is not used.
        number.x = -number.width() / 2 - 6;
        return;
    }
    number.x += offset;
    percentSign->setColor(color);
    // Comes after the number has its new width and place, since the sign follows its right edge.
    percentSign->x = number.x + number.width() + 1;
}

} // namespace

bool MusicCompatibilityManager::isHighRange(int percent) {
    return percent >= HIGH_RANGE;
}

void MusicCompatibilityManager::setCompatibilityNumber(int percent, Clip &meter, Text &number, Text *percentSign,
                                                       double offset) {
    const QColor color = percent >= HIGHEST_RANGE ? "#FDA111" : isHighRange(percent) ? "#FEBF1F" : "#8FB7D0";
    constexpr double ROOM_FOR_A_THIRD_DIGIT = 50;
    // 100 has one digit more than the others, so the number starts 50 further left to leave room
    // for the sign.
    show(percent, meter, number, percentSign, percent == 100 ? offset - ROOM_FOR_A_THIRD_DIGIT : offset, color);
}

void MusicCompatibilityManager::setCompatibilityNumberForDarkBackground(int percent, Clip &meter, Text &number,
                                                                        Text *percentSign) {
    show(percent, meter, number, percentSign, 0, percent >= HIGHEST_RANGE ? "#FDD157" : "#D4E2EB");
}

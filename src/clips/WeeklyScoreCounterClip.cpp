/*
 * Writes counts into the parts that roll: "previous" gets that of `setCount`, the parts named to
 * `set` get `nextCount`.
 */
#include "clips/WeeklyScoreCounterClip.h"

#include "platform/text/Text.h"
#include "platform/text/TextFitting.h"

void WeeklyScoreCounterClip::setCount(int count) {
    write("previous", count);
}

void WeeklyScoreCounterClip::write(const QByteArray &part, int count) {
    Text &field = *child(part)->child<Text>("textfield");
    field.setText(QString::number(count));
    // After the text is set, as the fit depends on it.
    reduceFontSizeIfWidthTooBig(field);
}

/*
 * Writes the time into the named text; an empty time leaves what is drawn.
 */
#include "clips/WeeklyRewardPhotoClip.h"

#include "platform/text/Text.h"

void WeeklyRewardPhotoClip::set(const QByteArray &part) {
    if (Text *const field = child<Text>(part); field && !answerTime.isEmpty())
        field->setText(answerTime);
}

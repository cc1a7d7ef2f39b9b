/*
 * Finds the day on which a week ended and writes its day and month into a translated text.
 */
#include "ui/widgets/displayMonthAndWeekFromNextSundayTimestamp.h"

#include "logic/texts/FontManager.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "platform/text/Text.h"

#include <QDateTime>

void displayMonthAndWeekFromNextSundayTimestamp(Text &field, int weekOffset, qint64 nextSunday) {
    constexpr qint64 WEEK = 7 * 86'400'000;
    // Goes back 7 days for each week of the offset, and takes the date in local time.
    const QDate day = QDateTime::fromMSecsSinceEpoch(nextSunday - weekOffset * WEEK).date();
    const QString text = replaceFirst(TranslationManager::getText("STATS_WEEK"), "{day}", day.toString("dd"));
    FontManager::setFormatedText(&field, replaceFirst(text, "{month}", day.toString("MM")));
}

/*
 * Turns a number of seconds into a translated text by choosing the largest fitting unit, building
 * the key from it and the ending, and putting the rounded number in place of {nb}.
 */
#include "ui/timeAgo.h"

#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"

QString timeAgo(qint64 seconds, const char *keyEnding) {
    constexpr qint64 MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR;
    // Rounds to the nearest unit: 9000 seconds are (9000 + 1800) / 3600 = 3 hours.
    const auto rounded = [seconds](qint64 unit) { return (seconds + unit / 2) / unit; };
    // Tested from the longest span down. The plural keys start past one and a half units, so their
    // number is at least 2; a negative time ends up at one minute.
    const auto [key, number] = seconds >= 1.5 * DAY     ? std::pair("NB_DAYS", rounded(DAY))
                               : seconds >= 23 * HOUR   ? std::pair("NB_DAY", qint64(1))
                               : seconds > 1.5 * HOUR   ? std::pair("NB_HOURS", rounded(HOUR))
                               : seconds >= 59 * MINUTE ? std::pair("NB_HOUR", qint64(1))
                               : seconds > 1.5 * MINUTE ? std::pair("NB_MINS", rounded(MINUTE))
                                                        : std::pair("NB_MIN", qint64(1));
    return replaceFirst(TranslationManager::getText(QString(key) + keyEnding), "{nb}", QString::number(number));
}

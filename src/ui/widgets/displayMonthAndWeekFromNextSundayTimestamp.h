#pragma once
#include <QtGlobal>

class Text;

// Names a week of the tournament by the day on which it ended, such as "12/24". The offset counts weeks back from the
// coming end, which is in milliseconds since 1970.
void displayMonthAndWeekFromNextSundayTimestamp(Text &field, int weekOffset, qint64 nextSunday);

#pragma once
#include <QString>

// Of the text that tells how two players have met, and which of them has begun it where that matters.
QString meetingTextKey(const QString &meetingType, bool byPlayer);

#pragma once
#include <QJsonValue>

// Free-form data that servers and apps attach to records.

// Takes the news over member by member and says whether anything changed. An empty value (null, false, 0, "") takes
// its member out; an empty object changes nothing; a list takes the length of the new one.
bool mergeData(QJsonValue &known, const QJsonValue &news);

// Whether the second value holds all that the first one does; 1 and "1" are the same.
bool valueCompare(const QJsonValue &first, const QJsonValue &second);

#pragma once
#include <QString>

// Such as "2 hours ago". Some texts have keys of their own, which end in this; a time to come counts as now.
QString timeAgo(qint64 seconds, const char *keyEnding = "");

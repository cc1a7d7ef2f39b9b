#pragma once
#include <QString>

// How long ago something was, in one round number as people say it: "NB_HOURS" and 3. The key is the beginning of those
// of the texts; anything below a minute and a half is "NB_MIN".
std::pair<QString, qint64> timeAgo(qint64 seconds);

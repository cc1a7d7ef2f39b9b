#pragma once
#include <QtGlobal>

// Dates and texts come as on a system without a language, whatever the developer's own is. Before there is an
// `Application`.
inline void forgetLocale() {
    qputenv("LC_ALL", "C.UTF-8");
    qunsetenv("LANGUAGE");
}

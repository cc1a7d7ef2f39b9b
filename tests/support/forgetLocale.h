#pragma once
#include <cstdlib>
#include <cstring>
#include <unistd.h>

// Dates and texts come as on a system without a language, whatever the developer's own is. Newer versions of Qt read
// the locale before `main`, so the program starts once more.
inline void forgetLocale(char **arguments) {
    constexpr auto NONE = "C.UTF-8";
    const char *const current = std::getenv("LC_ALL");
    if (current && std::strcmp(current, NONE) == 0 && !std::getenv("LANGUAGE"))
        return;
    setenv("LC_ALL", NONE, true);
    unsetenv("LANGUAGE");
    execv("/proc/self/exe", arguments);
}

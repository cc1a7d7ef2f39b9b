#pragma once
#include <QString>

// Checks of what a player types, before the server is asked.
struct LumoUtils {
    static bool isValidEmailAddress(const QString &text);
    static bool isValidPhoneNumber(const QString &text);
};

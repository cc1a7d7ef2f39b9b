#pragma once
#include <QString>

struct LumoPasswordUtil {
    // What is sent in place of a password.
    static QString hash(const QString &password);
};

#pragma once
#include <QString>

// Thrown while a drawing is read, at the first thing in it that makes no sense.
struct Unreadable {
    QString reason;
};

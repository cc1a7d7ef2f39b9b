#pragma once
#include <QString>

// Fills in one placeholder: its first occurrence alone, and what is put in is taken as it is.
inline QString replaceFirst(QString text, const QString &placeholder, const QString &value) {
    const qsizetype place = text.indexOf(placeholder);
    return place < 0 ? text : text.replace(place, placeholder.size(), value);
}

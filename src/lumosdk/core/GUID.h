#pragma once
#include <QUuid>

struct GUID {
    // A new identifier, in upper case and without braces.
    static QString create() { return QUuid::createUuid().toString(QUuid::WithoutBraces).toUpper(); }
};

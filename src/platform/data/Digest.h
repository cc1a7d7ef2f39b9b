#pragma once
#include <QCryptographicHash>
#include <QString>

// The digest of a text, each character taken as the low eight bits of its code, in lower-case hexadecimal digits.
// The back ends compute it likewise, so neither UTF-8 nor Latin-1 will do.
QString digest(const QString &text, QCryptographicHash::Algorithm algorithm);

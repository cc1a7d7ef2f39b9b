#pragma once
#include <QJsonValue>
#include <QString>

// What the servers mean by a value of another kind than expected: a number sent as a text, a flag sent as 1.
// An absent member reads like null; who has to tell the two asks `QJsonObject::contains`.
namespace loose {

// A number in its shortest exact form. Null when there is none: ids may be missing.
QString text(const QJsonValue &value);
QString text(double number);
// Without its fraction, wrapped to 32 bits. Also the safe way to cut a real, which a plain cast is not.
int int32(const QJsonValue &value);
// The same for times and other large numbers.
qint64 int64(const QJsonValue &value);
// Not a number for a text that spells none.
double real(const QJsonValue &value);
// False only for false, null, zero, not a number and the empty text; even "false" is true.
bool flag(const QJsonValue &value);
// The number that a text only begins with, 0 without any.
int leadingInt32(const QString &text);

} // namespace loose

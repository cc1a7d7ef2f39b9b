/*
 * Converts JSON values between kinds. The whole-number readers and `flag` build on `real`, which
 * handles numbers spelled as text.
 */
#include "platform/data/Loose.h"

#include <cmath>
#include <QLocale>
#include <QRegularExpression>

QString loose::text(const QJsonValue &value) {
    switch (value.type()) {
    case QJsonValue::String:
        return value.toString();
    case QJsonValue::Double: {
        // A fraction makes `toInteger` return 0, so 1.5 fails the comparison and is written as a
        // real.
        const qint64 whole = value.toInteger(); // exact, where a real has lost the last digits of an id
        return double(whole) == value.toDouble() ? QString::number(whole) : text(value.toDouble());
    }
    case QJsonValue::Bool:
        return value.toBool() ? "true" : "false";
    default:
        return {};
    }
}

QString loose::text(double number) {
    return QString::number(number, 'f', QLocale::FloatingPointShortest);
}

int loose::int32(const QJsonValue &value) {
    // The unsigned step keeps the low 32 bits: 4294967297 becomes 1.
    return int(quint32(int64(value)));
}

qint64 loose::int64(const QJsonValue &value) {
    constexpr double LIMIT = 0x1p63;
    const double number = real(value);
    // Casting a real outside the range of the type is undefined, so it gives 0 instead.
    return std::abs(number) < LIMIT ? qint64(number) : 0; // false for what is not a number, too
}

double loose::real(const QJsonValue &value) {
    if (value.isBool())
        return value.toBool();
    if (!value.isString())
        return value.toDouble();
    const QString spelled = value.toString().trimmed();
    bool isNumber = true;
    const double number = spelled.isEmpty() ? 0 : spelled.toDouble(&isNumber);
    return isNumber ? number : std::nan("");
}

bool loose::flag(const QJsonValue &value) {
    // Texts are decided before `real` can read them, so "0" is true.
    if (value.isString())
        return !value.toString().isEmpty();
    if (value.isObject() || value.isArray())
        return true;
    const double number = real(value);
    return number != 0 && !std::isnan(number);
}

int loose::leadingInt32(const QString &text) {
    static const QRegularExpression digits("^\\s*([+-]?\\d+)");
    // "12px" gives "12"; without a match the captured text is empty and reads as 0.
    return int32(digits.match(text).captured(1));
}

/*
 * Converts JSON values that arrive as another kind. `toFlag` builds on `toReal`, and
 * `leadingInteger` wraps its result through `toWhole`.
 */
#include "platform/data/LooseValue.h"

#include <QLocale>
#include <QRegularExpression>
#include <QVariant>

QString toText(const QJsonValue &value) {
    if (!value.isDouble())
        return value.toString();
    // Long ids are whole numbers that a real cannot hold.
    const QVariant number = value.toVariant();
    // Qt hands out a LongLong for a number it holds as an integer, which keeps all digits of a
    // long id.
    return number.typeId() == QMetaType::LongLong ? number.toString() : numberText(value.toDouble());
}

double toReal(const QJsonValue &value) {
    switch (value.type()) {
    case QJsonValue::Null:
        return 0;
    case QJsonValue::Bool:
        return value.toBool();
    case QJsonValue::Double:
        return value.toDouble();
    case QJsonValue::String: {
        const QString text = value.toString().trimmed();
        bool isNumber = true;
        const double number = text.isEmpty() ? 0 : text.toDouble(&isNumber);
        // Qt also reads "inf" as a number, so the infinite is turned into not-a-number here.
        return isNumber && std::isfinite(number) ? number : NAN;
    }
    default:
        return NAN;
    }
}

bool toFlag(const QJsonValue &value) {
    if (value.isString())
        return !value.toString().isEmpty();
    const double number = toReal(value);
    // Objects, arrays and values that were not sent all come back as not-a-number, and only the
    // first two count as true.
    return std::isnan(number) ? value.isObject() || value.isArray() : number != 0;
}

int leadingInteger(const QString &text) {
    static const QRegularExpression digits("^\\s*([+-]?\\d+)");
    // "12px" gives 12, and "4294967297" wraps to 1.
    return toWhole(digits.match(text).captured(1).toDouble());
}

QString numberText(double value) {
    return QString::number(value, 'f', QLocale::FloatingPointShortest);
}

#pragma once
#include <cmath>
#include <concepts>
#include <QJsonValue>
#include <QString>

// What a JSON value counts as where another kind is wanted: servers send ids as numbers and numbers as texts.
// An undefined value is one that was not sent.

// A text as it is and a number in its decimal form; no text for null and all else.
QString toText(const QJsonValue &value);
// The number, the one that a text spells, 1 for true, 0 for false, null and ""; not-a-number for all else.
double toReal(const QJsonValue &value);
// False for false, null, 0, not-a-number, "" and what was not sent; true for all else, also for the text "false".
bool toFlag(const QJsonValue &value);

// The part before the decimal point, wrapped to the size of the type; 0 for not-a-number and the infinite, for which
// a plain cast may do anything.
template <std::integral T = int> T toWhole(double value) {
    constexpr double RANGE = 18446744073709551616.0; // of 64 bits
    if (!std::isfinite(value))
        return 0;
    const double rest = std::fmod(std::trunc(value), RANGE);
    return T(rest < 0 ? -quint64(-rest) : quint64(rest));
}

// The digits that a text begins with, as a number; 0 without any.
int leadingInteger(const QString &text);

// The shortest decimal form that reads back as the same number.
QString numberText(double value);

/*
 * Splits a query text into a JSON object whose values are texts or lists of texts. Pieces are cut
 * at "&" and "=" before they are unescaped, so an escaped separator stays part of its key or
 * value.
 */
#include "util/UrlUtils.h"

#include <QJsonArray>
#include <QRegularExpression>

namespace {

// "%5B" and "%u20AC" stand for one character each. Others stay as they are, also a "+".
QString unescaped(const QString &text) {
    static const QRegularExpression CODE("%(?:u([0-9a-f]{4})|([0-9a-f]{2}))",
                                         QRegularExpression::CaseInsensitiveOption);
    QString plain;
    qsizetype end = 0;
    for (auto codes = CODE.globalMatch(text); codes.hasNext();) {
        const auto code = codes.next();
        plain += QStringView(text).mid(end, code.capturedStart() - end);
        // One of the two groups is empty, so joining them gives the digits of the one that
        // matched.
        plain += QChar((code.captured(1) + code.captured(2)).toUShort(nullptr, 16));
        end = code.capturedEnd();
    }
    plain += QStringView(text).mid(end);
    return plain;
}

} // namespace

QJsonObject UrlUtils::paramStringToObject(const QString &text) {
    constexpr int LONGEST_LIST = 1000; // the text comes from outside
    static const QRegularExpression ENTRY("(\\w+)\\[(\\d+)\\]");
    QJsonObject object;
    for (const QString &piece : text.split('&', Qt::SkipEmptyParts)) {
        // A piece without "=" gets an empty value.
        const QString key = unescaped(piece.section('=', 0, 0)), value = unescaped(piece.section('=', 1, 1));
        const auto entry = ENTRY.match(key);
        if (!entry.hasMatch()) {
            object[key] = value;
            continue;
        }
        bool isNumber = false;
        const int index = entry.captured(2).toInt(&isNumber);
        // Digits too many for an int fail the conversion, and the entry is dropped like one with
        // an index of 1000 or more.
        if (!isNumber || index >= LONGEST_LIST)
            continue;
        QJsonArray list = object.value(entry.captured(1)).toArray();
        // Entries may come in any order: "to[2]=5" alone gives null, null, "5", and a later
        // "to[0]" fills its place.
        while (list.size() <= index)
            list << QJsonValue();
        list[index] = value;
        // The array above is a copy, so it has to be put back.
        object[entry.captured(1)] = list;
    }
    return object;
}

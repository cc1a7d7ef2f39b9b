/*
 * Merges and compares free-form JSON by recursion. `mergeData` hands two objects to `mergeObjects`
 * and two lists to `mergeLists`, which call it again for the members or items that meet, and
 * decides all other pairs itself. Both helpers work on a copy and write it back to `known` at the
 * end. `valueCompare` descends in the same way but changes nothing.
 */
#include "lumosdk/core/FreeData.h"

#include "platform/data/Loose.h"

#include <QJsonArray>
#include <QJsonObject>

namespace {

bool isPlain(const QJsonValue &value) {
    return !value.isObject() && !value.isArray();
}

bool isNothing(const QJsonValue &value) {
    return value.isNull() || value.isUndefined();
}

bool isEmptyContainer(const QJsonValue &value) {
    return value == QJsonValue(QJsonObject()) || value == QJsonValue(QJsonArray());
}

// Null and undefined equal only each other. Two texts are compared as texts, so "1" and "01"
// differ, while a text and a number meet as numbers.
bool samePlainValue(const QJsonValue &first, const QJsonValue &second) {
    if (!isPlain(first) || !isPlain(second))
        return false;
    if (isNothing(first) || isNothing(second))
        return isNothing(first) && isNothing(second);
    if (first.isString() && second.isString())
        return first == second;
    return loose::real(first) == loose::real(second);
}

bool mergeObjects(QJsonValue &known, const QJsonObject &news) {
    QJsonObject merged = known.toObject();
    bool changed = false;
    // A member that is not known yet starts as undefined. An empty value for it is therefore no
    // change, and any other is taken as it is.
    for (auto member = news.begin(); member != news.end(); ++member) {
        QJsonValue value = merged.value(member.key());
        if (!mergeData(value, *member))
            continue;
        changed = true;
        if (loose::flag(value))
            merged[member.key()] = value;
        else
            merged.remove(member.key());
    }
    known = merged;
    return changed;
}

bool mergeLists(QJsonValue &known, const QJsonArray &news) {
    QJsonArray merged = known.toArray();
    bool changed = merged.size() != news.size();
    // Cut to the common length first, so that `news.at(i)` below stays in range; what the new list
    // has beyond that is appended last.
    while (merged.size() > news.size())
        merged.removeLast();
    for (qsizetype i = 0; i < merged.size(); ++i) {
        QJsonValue value = merged.at(i);
        changed |= mergeData(value, news.at(i));
        merged.replace(i, value);
    }
    while (merged.size() < news.size())
        merged.append(news.at(merged.size()));
    known = merged;
    return changed;
}

} // namespace

bool mergeData(QJsonValue &known, const QJsonValue &news) {
    if (known.isObject() && news.isObject())
        return mergeObjects(known, news.toObject());
    if (known.isArray() && news.isArray())
        return mergeLists(known, news.toArray());
    // Two empty values count as the same, whatever their kinds: a known 0 stays when null comes.
    if (!loose::flag(known) && !loose::flag(news))
        return false;
    if (loose::flag(known) && loose::flag(news) && (isEmptyContainer(news) || samePlainValue(known, news)))
        return false;
    known = news;
    return true;
}

bool valueCompare(const QJsonValue &first, const QJsonValue &second) {
    // Only the keys of the first are asked for: {"a":1} is held by {"a":"1","b":2}, but not the
    // other way round.
    if (first.isObject() && second.isObject()) {
        const QStringList keys = first.toObject().keys();
        return std::all_of(keys.begin(), keys.end(),
                           [&](const QString &key) { return valueCompare(first[key], second[key]); });
    }
    if (first.isArray() && second.isArray()) {
        const QJsonArray values = first.toArray(), others = second.toArray();
        // The first list has to be the beginning of the second. The sizes are compared first,
        // because `std::equal` would otherwise read past the end of `others`.
        return values.size() <= others.size() && std::equal(values.begin(), values.end(), others.begin(), valueCompare);
    }
    return samePlainValue(first, second);
}

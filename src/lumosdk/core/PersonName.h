#pragma once
#include <QStringList>

// How people are called on screen, whichever record knows them.
struct PersonName {
    static constexpr auto UNKNOWN = "?";

    // First and last name when both are known.
    static QString full(const QString &first, const QString &last, const QString &otherwise) {
        return first.isEmpty() || last.isEmpty() ? otherwise : first + ' ' + last;
    }
    // "L.", or nothing without a name. An emoji has the length of two letters.
    static QString initial(const QString &name) {
        return name.isEmpty() ? name : name.left(name.front().isHighSurrogate() ? 2 : 1) + '.';
    }
    // The first one that is known.
    static QString anyOf(const QStringList &names) {
        const auto known =
            std::find_if(names.begin(), names.end(), [](const QString &name) { return !name.isEmpty(); });
        return known == names.end() ? UNKNOWN : *known;
    }
};

/*
 * Turns values into JSON and back by choosing a Kind for their type at compile time. A record's
 * fields() hands each name and member to a visitor, which calls the Kind of that member, so nested
 * records, lists and maps are handled by recursion. The free functions write() and read() at the
 * end are the way in.
 */
#pragma once
#include <map>
#include <optional>
#include <QJsonArray>
#include <QJsonObject>
#include <QStringList>
#include <vector>

// Keeps records as JSON. A record names its fields once, for writing and reading alike; one that a file lacks keeps its
// default:
//
//     struct Answer {
//         int time = 0, index = 0;
//         void fields(auto field) {
//             field("time", time);
//             field("index", index);
//         }
//     };
namespace saved {

// Covers records, recognised by a fields() that accepts a visitor, and plain values; containers
// have their own specialisations below.
template <class T> struct Kind {
    // Takes a non-const reference because fields() is not const and the visitor gets its members
    // as auto &.
    static QJsonValue write(T &value) {
        if constexpr (std::is_same_v<T, QStringList>) {
            return QJsonArray::fromStringList(value);
        } else if constexpr (requires { value.fields([](const char *, auto &) {}); }) {
            QJsonObject object;
            value.fields([&](const char *name, auto &field) {
                object[name] = Kind<std::remove_reference_t<decltype(field)>>::write(field);
            });
            return object;
        } else {
            return value;
        }
    }
    // A plain value that can't be converted becomes the default of its type, not of the record:
    // "abc" read into an int gives 0.
    static void read(const QJsonValue &json, T &value) {
        if constexpr (requires { value.fields([](const char *, auto &) {}); })
            value.fields([&](const char *name, auto &field) {
                // A missing key gives Undefined, while a stored null is passed on, which the
                // optional below depends on.
                if (const QJsonValue known = json[QLatin1String(name)]; !known.isUndefined())
                    Kind<std::remove_reference_t<decltype(field)>>::read(known, field);
            });
        else
            value = json.toVariant().value<T>();
    }
};

// Replaces the object as a whole: default entries that the stored one lacks are not merged in.
template <> struct Kind<QJsonObject> {
    static QJsonValue write(QJsonObject &value) { return value; }
    static void read(const QJsonValue &json, QJsonObject &value) { value = json.toObject(); }
};

// An empty optional is written as null, so its key stays in the file. Reading anything else starts
// from a fresh T.
template <class T> struct Kind<std::optional<T>> {
    static QJsonValue write(std::optional<T> &value) { return value ? Kind<T>::write(*value) : QJsonValue(); }
    static void read(const QJsonValue &json, std::optional<T> &value) {
        if (json.isNull())
            value.reset();
        else
            Kind<T>::read(json, value.emplace());
    }
};

template <class T> struct Kind<std::vector<T>> {
    static QJsonValue write(std::vector<T> &values) {
        QJsonArray list;
        for (T &value : values)
            list << Kind<T>::write(value);
        return list;
    }
    // Elements are filled in place after clearing, so reading twice doesn't append. JSON that is
    // no array leaves the list empty.
    static void read(const QJsonValue &json, std::vector<T> &values) {
        values.clear();
        for (const QJsonValue &element : json.toArray())
            Kind<T>::read(element, values.emplace_back());
    }
};

// Keys become the names in a JSON object, and maps within maps nest: a player's count of 2 for a
// playlist is written as {"player": {"playlist": 2}}.
template <class T> struct Kind<std::map<QString, T>> {
    static QJsonValue write(std::map<QString, T> &values) {
        QJsonObject object;
        for (auto &[key, value] : values)
            object[key] = Kind<T>::write(value);
        return object;
    }
    static void read(const QJsonValue &json, std::map<QString, T> &values) {
        values.clear();
        const QJsonObject object = json.toObject();
        for (auto entry = object.begin(); entry != object.end(); ++entry)
            Kind<T>::read(entry.value(), values[entry.key()]);
    }
};

template <class T> QJsonValue write(const T &value) {
    return Kind<T>::write(const_cast<T &>(value)); // naming the fields to read them changes none
}
template <class T> void read(const QJsonValue &json, T &value) {
    Kind<T>::read(json, value);
}

} // namespace saved

#pragma once
#include "platform/data/Loose.h"

#include <concepts>
#include <QJsonObject>
#include <QStringList>
#include <vector>

// Reads the members of a JSON object into a record, by the rules of Loose.h:
//
//     explicit Movie(const JsonReader &json)
//         : id(json.text("id"))
//         , year(json.int32("year"))
//         , actors(json.texts("actors")) {}
class JsonReader {
public:
    JsonReader(QJsonObject object = {})
        : _object(std::move(object)) {}
    // Anything but an object reads as an empty one.
    explicit JsonReader(const QJsonValue &value)
        : _object(value.toObject()) {}

    // Whether the member was sent, and is not null.
    bool has(const QString &key) const { return isSent(key) && !value(key).isNull(); }
    // Whether it was sent, be it as null.
    bool isSent(const QString &key) const { return _object.contains(key); }

    QString text(const QString &key) const { return loose::text(value(key)); }
    int int32(const QString &key) const { return loose::int32(value(key)); }
    qint64 int64(const QString &key) const { return loose::int64(value(key)); }
    double real(const QString &key) const { return loose::real(value(key)); }
    bool flag(const QString &key) const { return loose::flag(value(key)); }

    // A member that is missing or of another kind reads as empty.
    JsonReader object(const QString &key) const { return JsonReader(value(key)); }
    std::vector<JsonReader> objects(const QString &key) const;
    QStringList texts(const QString &key) const;

    // Sets a field when its member was sent, and leaves it alone otherwise.
    template <class T> void update(T &field, const QString &key) const;

    QJsonValue value(const QString &key) const { return _object.value(key); }
    const QJsonObject &all() const & { return _object; }
    QJsonObject all() && { return std::move(_object); } // outlives a reader that ends with its line

private:
    QJsonObject _object;
};

template <class T> void JsonReader::update(T &field, const QString &key) const {
    if (!isSent(key))
        return;
    if constexpr (std::same_as<T, bool>)
        field = flag(key);
    else if constexpr (std::integral<T>)
        field = T(int64(key));
    else if constexpr (std::floating_point<T>)
        field = real(key);
    else if constexpr (std::same_as<T, QJsonObject>)
        field = object(key).all();
    else if constexpr (std::same_as<T, QString>)
        field = text(key);
    else
        field = T(object(key)); // a record of its own
}

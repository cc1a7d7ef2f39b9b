#pragma once
#include "lumosdk/core/LumoModel.h"
#include "platform/data/Loose.h"

#include <functional>
#include <QStringList>
#include <QVariant>
#include <vector>

// One field of a record: its name in the database, and the members of a payload that it takes its value from.
struct RecordField {
    enum Kind { Flag, Number, Text, Texts, FreeData, Record, Records };

    QString name;
    QStringList keys;
    Kind kind;
    const RecordClass *held; // class of the records that it refers to, or none
    std::function<void(LumoModel &, const QJsonValue &)> take;
    // The value as it is: a bool, a number, a text, a list of texts, a `QJsonValue`, a `LumoModel *`, or `LumoModels`.
    std::function<QVariant(const LumoModel &)> read;
    // The same way back, which counts as no change. A record has to be of the right class.
    std::function<void(LumoModel &, const QVariant &)> write;
};
using LumoModels = std::vector<LumoModel *>;

// The one table of a record class, for payloads and for the database. `ReflectUtils` has the list of them.
struct RecordClass {
    QString name; // as the database writes it: "package::Class"
    const RecordClass *base;
    std::vector<RecordField> fields = {}; // the own ones
    QStringList doNotParse = {};          // fields without a column, inherited ones included
    QString tableOverride = {};           // of the database, for this class and those derived from it

    // The own ones first.
    std::vector<const RecordField *> allFields() const;
    // None for an unknown name.
    const RecordField *fieldOf(const QString &fieldName) const;
    // Whether it is the other one or derives from it.
    bool isA(const RecordClass &other) const { return this == &other || (base && base->isA(other)); }
};

// Whether a payload holds all of a list or only some of it.
enum class Items { All, Some };

namespace recordField {

template <class T> struct HeldBy { using Type = void; };
template <class T> struct HeldBy<T *> { using Type = T; };
template <class T> struct HeldBy<std::vector<T *>> { using Type = T; };
// The class of the records in a field of this type; nothing for a plain value.
template <class T> using Held = typename HeldBy<T>::Type;

template <class T> constexpr RecordField::Kind kindOf() {
    if constexpr (std::is_pointer_v<T>)
        return RecordField::Record;
    else if constexpr (!std::is_void_v<Held<T>>)
        return RecordField::Records;
    else if constexpr (std::is_same_v<T, bool>)
        return RecordField::Flag;
    else if constexpr (std::is_arithmetic_v<T>)
        return RecordField::Number;
    else if constexpr (std::is_same_v<T, QString>)
        return RecordField::Text;
    else if constexpr (std::is_same_v<T, QStringList>)
        return RecordField::Texts;
    else
        return RecordField::FreeData;
}

template <class T> const RecordClass *heldClass() {
    if constexpr (std::is_void_v<Held<T>>)
        return nullptr;
    else
        return &Held<T>::CLASS;
}

template <class T> void take(LumoModel &record, T &field, const QJsonValue &value, Items items) {
    if constexpr (std::is_same_v<T, bool>)
        record.changeProperty(field, loose::flag(value));
    else if constexpr (std::is_integral_v<T>)
        record.changeProperty(field, T(loose::int64(value)));
    else if constexpr (std::is_floating_point_v<T>)
        record.changeProperty(field, loose::real(value));
    else if constexpr (std::is_same_v<T, QString>)
        record.changeProperty(field, loose::text(value));
    else if constexpr (std::is_same_v<T, QJsonObject>)
        record.changeProperty(field, value.toObject());
    else if constexpr (std::is_same_v<T, QJsonValue>)
        record.changeDynamicProperty(field, value);
    else if constexpr (std::is_same_v<T, QStringList>)
        record.changeIterableProperty(field, value.toVariant().toStringList(), items == Items::All);
}

template <class T> QVariant read(const T &field) {
    if constexpr (kindOf<T>() == RecordField::Record)
        return QVariant::fromValue<LumoModel *>(field);
    else if constexpr (kindOf<T>() == RecordField::Records)
        return QVariant::fromValue(LumoModels(field.begin(), field.end()));
    else if constexpr (kindOf<T>() == RecordField::FreeData)
        return QJsonValue(field);
    else
        return QVariant::fromValue(field);
}

template <class T> void write(T &field, const QVariant &value) {
    if constexpr (kindOf<T>() == RecordField::Record) {
        field = static_cast<T>(value.value<LumoModel *>());
    } else if constexpr (kindOf<T>() == RecordField::Records) {
        field.clear();
        for (LumoModel *record : value.value<LumoModels>())
            field.push_back(static_cast<Held<T> *>(record));
    } else if constexpr (std::is_same_v<T, QJsonObject>) {
        field = value.toJsonValue().toObject();
    } else {
        field = value.value<T>();
    }
}

} // namespace recordField

// A field whose value the payload holds as it is. Held records come from a step of their own and have no keys.
template <class Record, class T>
RecordField field(const QString &name, T Record::*member, const QStringList &keys = {}, Items items = Items::All) {
    return {
        .name = name,
        .keys = keys,
        .kind = recordField::kindOf<T>(),
        .held = recordField::heldClass<T>(),
        .take =
            [member, items](LumoModel &record, const QJsonValue &value) {
                recordField::take(record, static_cast<Record &>(record).*member, value, items);
            },
        .read = [member](
                    const LumoModel &record) { return recordField::read(static_cast<const Record &>(record).*member); },
        .write = [member](LumoModel &record,
                          const QVariant &value) { recordField::write(static_cast<Record &>(record).*member, value); },
    };
}

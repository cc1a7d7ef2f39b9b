#pragma once
#include "lumosdk/core/LumoModel.h"
#include "platform/data/Loose.h"

#include <functional>
#include <QStringList>
#include <vector>

// One field of a record: its name in the database, and the members of a payload that it takes its value from.
struct RecordField {
    QString name;
    QStringList keys;
    std::function<void(LumoModel &, const QJsonValue &)> take;
};

// The one table of a record class, for payloads and for the database.
struct RecordClass {
    QString name; // as the database writes it: "package::Class"
    const RecordClass *base;
    std::vector<RecordField> fields = {}; // the own ones
    QStringList notStored = {};           // fields without a column, inherited ones included
};

// Whether a payload holds all of a list or only some of it.
enum class Items { All, Some };

// A field whose value the payload holds as it is. Held records come from a step of their own and have no keys.
template <class Record, class T>
RecordField field(const QString &name, T Record::*member, const QStringList &keys = {}, Items items = Items::All) {
    return {name, keys, [member, items]([[maybe_unused]] LumoModel &model, [[maybe_unused]] const QJsonValue &value) {
                Record &record = static_cast<Record &>(model);
                if constexpr (std::is_same_v<T, bool>)
                    record.changeProperty(record.*member, loose::flag(value));
                else if constexpr (std::is_integral_v<T>)
                    record.changeProperty(record.*member, T(loose::int64(value)));
                else if constexpr (std::is_floating_point_v<T>)
                    record.changeProperty(record.*member, loose::real(value));
                else if constexpr (std::is_same_v<T, QString>)
                    record.changeProperty(record.*member, loose::text(value));
                else if constexpr (std::is_same_v<T, QJsonObject>)
                    record.changeProperty(record.*member, value.toObject());
                else if constexpr (std::is_same_v<T, QJsonValue>)
                    record.changeDynamicProperty(record.*member, value);
                else if constexpr (std::is_same_v<T, QStringList>)
                    record.changeIterableProperty(record.*member, value.toVariant().toStringList(),
                                                  items == Items::All);
            }};
}

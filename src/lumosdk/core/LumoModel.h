#pragma once
#include "platform/events/Signal.h"

#include <QJsonObject>
#include <QString>

struct RecordClass;

// A record of the platform: a user, a contact, a message. The store owns the records; they refer to each other by
// plain pointers, which stay good until the program ends.
//
// The change... functions set a field and note whether anything became different, so that the store knows what to tell.
class LumoModel {
public:
    enum State {
        STATE_IDLE,      // nothing to tell
        STATE_SUBCHANGE, // a record that this one holds has changed
        STATE_CHANGED,   // a field has changed
        STATE_WRITTEN,   // told and stored; idle from the next change on
    };
    static const RecordClass CLASS;

    explicit LumoModel(QString id)
        : _id(std::move(id)) {}
    virtual ~LumoModel() = default;
    LumoModel(const LumoModel &) = delete;
    virtual const RecordClass &recordClass() const { return CLASS; }

    const QString &id() const { return _id; }
    State state() const { return _state; }
    // From the free-form data that the server or the app has attached.
    QJsonValue getData(const QString &key) const { return _data[key]; }
    void changeData(const QJsonValue &data) { changeDynamicProperty(_data, data); }

    Signal<LumoModel *> updated, removed;

    // Takes over the members of a payload that the field table of the class names; the others keep their values.
    void take(const QJsonObject &payload);

    // Each says whether something has changed, here or in a held record.
    template <class T> bool changeProperty(T &field, const std::type_identity_t<T> &value);
    // Adds what is new; when all of the list is known, also drops what is not among the items.
    template <class List>
    bool changeIterableProperty(List &field, const std::type_identity_t<List> &items, bool allowDelete = false);
    // Merges free-form data, given as a value or as JSON text.
    bool changeDynamicProperty(QJsonValue &field, const QJsonValue &data);
    void changeId(const QString &id);

    // Takes the record out of the store, after those that only it owns.
    virtual void remove();

protected:
    void markChanged() { _state = STATE_CHANGED; }

    QJsonValue _data;

private:
    friend class Store;

    void beginChange() {
        if (_state == STATE_WRITTEN)
            _state = STATE_IDLE;
    }
    bool noteHeld(const LumoModel *held);

    QString _id;
    State _state = STATE_CHANGED;
    bool _isRegistered = false, _isGarbage = false;
};

template <class T> bool LumoModel::changeProperty(T &field, const std::type_identity_t<T> &value) {
    beginChange();
    if (field != value) {
        field = value;
        markChanged();
        return true;
    }
    if constexpr (std::is_convertible_v<T, const LumoModel *>)
        return noteHeld(value);
    return false;
}

template <class List>
bool LumoModel::changeIterableProperty(List &field, const std::type_identity_t<List> &items, bool allowDelete) {
    beginChange();
    const auto holds = [](const List &list, const auto &item) {
        return std::find(list.begin(), list.end(), item) != list.end();
    };
    const auto before = field.size();
    if (allowDelete)
        field.erase(std::remove_if(field.begin(), field.end(), [&](const auto &item) { return !holds(items, item); }),
                    field.end());
    bool changed = field.size() != before;
    for (const auto &item : items) {
        if (!holds(field, item)) {
            field.push_back(item);
            changed = true;
        } else if constexpr (std::is_convertible_v<decltype(item), const LumoModel *>) {
            noteHeld(item);
        }
    }
    if (changed)
        markChanged();
    return changed;
}

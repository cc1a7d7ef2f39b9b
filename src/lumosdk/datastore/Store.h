#pragma once
#include "lumosdk/core/LumoModel.h"
#include "platform/data/Loose.h"

#include <map>
#include <QHash>
#include <QJsonArray>

// Every record of the platform that this run knows, by its exact class and its id. Additions and changes wait in the
// signal queue until whoever takes in an answer releases it; removals are told at once.
//
// A record that leaves the store, at a log-out too, stays in memory, so a screen that still shows it is safe.
class Store {
public:
    static Store &instance();

    // A record on its own, known to nobody before its first update.
    template <class T> T &create(const QString &id) {
        return static_cast<T &>(*_owned.emplace_back(std::make_unique<T>(id)));
    }
    // The record of this id. A new one is registered at once, so that records which refer to each other find it.
    template <class T> T &findOrCreate(const QString &id) {
        if (T *known = getModel<T>(id))
            return *known;
        T &made = create<T>(id);
        updateModel(made);
        return made;
    }

    template <class T> T *getModel(const QString &id) const { return static_cast<T *>(getModel(T::CLASS, id)); }
    LumoModel *getModel(const RecordClass &recordClass, const QString &id) const;
    // In the order in which they became known. A derived class counts as another one. All that speak of the records of
    // a class may ask for those with one property alone: `getModelsOfType<LumoReminder>(&LumoReminder::type, "email")`.
    template <class T, class... Where> std::vector<T *> getModelsOfType(const Where &...where) const {
        std::vector<T *> models;
        if (const auto kind = _kinds.find(&T::CLASS); kind != _kinds.end())
            for (LumoModel *model : kind->second.inOrder)
                if (matches(static_cast<T &>(*model), where...))
                    models.push_back(static_cast<T *>(model));
        return models;
    }

    // What is told of all records of a class.
    struct Signals {
        Signal<LumoModel *> added, updated, removed, changed;
    };
    template <class T> Signals &signalsOf() { return _kinds[&T::CLASS].signals; }

    // Registers the record, or tells and stores what has changed in it.
    enum class Write { Yes, No };
    void updateModel(LumoModel &model, Write write = Write::Yes);
    void removeModel(LumoModel &model);
    // Thousands of these are about to come.
    template <class... T> void makeRoomFor(size_t count) {
        (_kinds[&T::CLASS].byId.reserve(_kinds[&T::CLASS].byId.size() + qsizetype(count)), ...);
    }
    // The record that was there, or none.
    template <class T> T *removeModelById(const QString &id) {
        T *known = getModel<T>(id);
        if (known)
            removeModel(*known);
        return known;
    }
    // Forgets all records without a word.
    void purgeStore();

    // For an answer that holds all records of a class: flag them, take the answer in, take out those it did not name.
    template <class T, class... Where> void flagGarbage(const Where &...where) {
        for (T *model : getModelsOfType<T>(where...))
            model->_isGarbage = true;
    }
    Signal<> willTakeOut;
    template <class T, class... Where> void takeOut(const Where &...where) {
        for (T *model : getModelsOfType<T>(where...))
            if (model->_isGarbage)
                model->remove();
    }
    // The same for who has the records that stay.
    template <class T, class... Where> void sync(const std::vector<T *> &keep, const Where &...where) {
        for (T *model : getModelsOfType<T>(where...))
            if (std::ranges::find(keep, model) == keep.end())
                model->remove();
    }

    // Writes the ids of all records into the log.
    void logStore() const;

    // For a copy of the records on the device: a row to write, a row to delete.
    Signal<LumoModel *> written, erased;

private:
    friend class LumoModel;
    struct Kind {
        QHash<QString, LumoModel *> byId;
        std::vector<LumoModel *> inOrder;
        Signals signals;
    };

    template <class T> static bool matches(const T &) { return true; }
    template <class T, class Property, class Value>
    static bool matches(const T &model, const Property &property, const Value &value) {
        return std::invoke(property, model) == value;
    }

    // Says whether it has taken the place of another one.
    static bool registerModel(LumoModel &model, Kind &kind);
    void changeID(const QString &newId, LumoModel &model);

    std::map<const RecordClass *, Kind> _kinds;
    std::vector<std::unique_ptr<LumoModel>> _owned;
};

// The id of a record in its payload: under a key of its own, else under "id".
inline QString idOf(const QJsonObject &payload, QStringView key) {
    const auto own = payload.find(key);
    return loose::text(own == payload.end() ? payload[u"id"] : *own);
}

// The payloads of a collection. In one that is keyed by id, an entry without an id of either kind takes its key.
std::vector<QJsonObject> payloadsOf(const QJsonValue &collection, const QString &idKey);

// Processes each of them and gives the records that came of it.
template <class F> auto processMultipleModelsWithData(const QJsonValue &collection, const QString &idKey, F processor) {
    std::vector<std::invoke_result_t<F, QJsonObject>> models;
    for (const QJsonObject &payload : payloadsOf(collection, idKey))
        if (const auto model = processor(payload))
            models.push_back(model);
    return models;
}

// The same for a member whose keys say more than an id; `processor` takes the key and the value.
template <class F>
auto processModelsDictionaryWithData(const QJsonObject &data, const QString &fieldName, F processor) {
    std::vector<std::invoke_result_t<F, QString, QJsonValue>> models;
    const QJsonObject entries = data[fieldName].toObject();
    for (auto entry = entries.begin(); entry != entries.end(); ++entry)
        if (const auto model = processor(entry.key(), *entry))
            models.push_back(model);
    return models;
}

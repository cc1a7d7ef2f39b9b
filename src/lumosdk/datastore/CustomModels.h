#pragma once
#include "lumosdk/datastore/Store.h"
#include "lumosdk/utils/Future.h"

#include <QStringList>

// What an app keeps for records on a server of its own, under a name for each kind of them. It becomes part of the
// records: the member "data" of their free-form data, every other one of the field of its name.
struct CustomModels {
    static constexpr auto USER = "user";

    // Succeeds with all records, also with those that nothing is kept for.
    template <class Record>
    static Future<std::vector<Record *>> getCustomModels(const QStringList &ids, const QString &kind) {
        return fetch(ids, kind).map([ids](const QJsonObject &byId) {
            std::vector<Record *> records;
            for (const QString &id : ids)
                take(*records.emplace_back(&Store::instance().findOrCreate<Record>(id)), byId);
            release();
            return records;
        });
    }
    // Keeps this as the data of the record.
    static Future<> setCustomModel(LumoModel &record, const QJsonObject &data, const QString &kind);

    // The steps of the two, for requests that do more. What is kept, by the ids:
    static Future<QJsonObject> fetch(const QStringList &ids, const QString &kind);
    static void take(LumoModel &record, const QJsonObject &byId);
    // What is sent to keep data, and what comes back.
    static QJsonObject updateOf(const LumoModel &record, const QJsonObject &data, const QString &kind);
    static void takeUpdate(LumoModel &record, const QJsonValue &answer, const QString &kind);

private:
    static void release();
};

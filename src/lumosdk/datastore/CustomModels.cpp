/*
 * Exchanges custom data of records with the server, by kind and id. Setting sends the data, then
 * takes the members of the answer into the record and releases the queued signals, in this order,
 * so that listeners find the record filled. Fetching just hands out the answer's members by id.
 */
#include "lumosdk/datastore/CustomModels.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/server/LumoServerRequest.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"

Future<QJsonObject> CustomModels::fetch(const QStringList &ids, const QString &kind) {
    return LumoServerRequest::call("/models/get", {{"batch", QJsonObject{{kind, QJsonArray::fromStringList(ids)}}}})
        .map([kind](const QJsonValue &answer) { return answer["update"][kind].toObject(); });
}

void CustomModels::take(LumoModel &record, const QJsonObject &byId) {
    const QJsonObject members = byId[record.id()].toObject();
    // A member named data goes to the field _data. Those without such a field are passed over
    // silently.
    for (auto member = members.begin(); member != members.end(); ++member)
        if (const RecordField *field = record.recordClass().fieldOf('_' + member.key()))
            field->take(record, *member);
    Store::instance().updateModel(record);
}

QJsonObject CustomModels::updateOf(const LumoModel &record, const QJsonObject &data, const QString &kind) {
    return {{"update", QJsonObject{{kind, QJsonObject{{record.id(), QJsonObject{{"data", data}}}}}}}};
}

void CustomModels::takeUpdate(LumoModel &record, const QJsonValue &answer, const QString &kind) {
    take(record, answer["update"][kind].toObject());
    release();
}

Future<> CustomModels::setCustomModel(LumoModel &record, const QJsonObject &data, const QString &kind) {
    // The record is captured by reference, so it must live until the answer comes.
    return LumoServerRequest::call("/models/set", updateOf(record, data, kind))
        .map([&record, kind](const QJsonValue &answer) { takeUpdate(record, answer, kind); });
}

void CustomModels::release() {
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

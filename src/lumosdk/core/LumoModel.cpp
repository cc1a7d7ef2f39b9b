/*
 * Brings payloads into the fields of a record and keeps its change state. `take` climbs from the
 * record's own class to `LumoModel` and lets each field whose key is present take its value, for
 * plain values through the change... functions.
 */
#include "lumosdk/core/LumoModel.h"

#include "lumosdk/core/FreeData.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/datastore/Store.h"
#include "platform/data/Json.h"

const RecordClass LumoModel::CLASS{"com.orbwell.lumosdk.core::LumoModel", nullptr, {field("_data", &LumoModel::_data)}};

void LumoModel::take(const QJsonObject &payload) {
    for (const RecordClass *type = &recordClass(); type; type = type->base)
        for (const RecordField &field : type->fields)
            for (const QString &key : field.keys)
                if (const auto member = payload.find(key); member != payload.end())
                    field.take(*this, *member);
}

bool LumoModel::changeDynamicProperty(QJsonValue &field, const QJsonValue &data) {
    beginChange();
    const auto parsed = data.isString() ? parseJson(data.toString()) : data;
    // Text that is not JSON leaves the field and its data untouched.
    if (!parsed)
        return false;
    if (!loose::flag(field) || !loose::flag(*parsed))
        field = *parsed; // there is nothing to merge
    else if (!mergeData(field, *parsed))
        return false;
    markChanged();
    return true;
}

void LumoModel::changeId(const QString &id) {
    // The store is told first, while the record still bears its old id.
    Store::instance().changeID(id, *this);
    changeProperty(_id, id);
}

bool LumoModel::noteHeld(const LumoModel *held) {
    const bool changed = held && held->_state != STATE_IDLE;
    // A change of the record's own outranks one in a held record, so `STATE_CHANGED` is not
    // lowered. A held record in `STATE_WRITTEN` still counts as changed.
    if (changed && _state != STATE_CHANGED)
        _state = STATE_SUBCHANGE;
    return changed;
}

void LumoModel::remove() {
    Store::instance().removeModel(*this);
}

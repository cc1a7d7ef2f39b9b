#pragma once
#include "lumosdk/core/LumoLogger.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/datastore/Store.h"

// A record that the store keeps to itself, with the values of these members: its id, and fields by their names.
template <class Record> Record &createUnmanagedModel(QJsonObject data) {
    auto &model = Store::instance().create<Record>(loose::text(data.take("id")));
    for (auto member = data.begin(); member != data.end(); ++member) {
        const RecordField *const hidden = Record::CLASS.fieldOf('_' + member.key());
        if (const RecordField *field = hidden ? hidden : Record::CLASS.fieldOf(member.key()))
            field->take(model, *member);
        else
            LUMO_LOG.warn("property " + member.key() + " is not accessible or does not exist");
    }
    return model;
}

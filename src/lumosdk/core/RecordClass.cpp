/*
 * Walks from a record class up through its bases to list their fields or to find one by name.
 */
#include "lumosdk/core/RecordClass.h"

std::vector<const RecordField *> RecordClass::allFields() const {
    std::vector<const RecordField *> all;
    for (const RecordClass *type = this; type; type = type->base)
        for (const RecordField &field : type->fields)
            all.push_back(&field);
    // The pointers lead into the tables' own vectors, so they hold only while those stay
    // unchanged.
    return all;
}

const RecordField *RecordClass::fieldOf(const QString &fieldName) const {
    const auto all = allFields();
    // The first match wins, so an own field hides an inherited one of the same name.
    const auto found = std::ranges::find(all, fieldName, &RecordField::name);
    return found == all.end() ? nullptr : *found;
}

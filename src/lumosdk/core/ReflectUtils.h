#pragma once
#include "lumosdk/core/RecordClass.h"

// Handles records of all classes by their field tables, without knowing them.
struct ReflectUtils {
    // None when no class bears the name.
    static const RecordClass *getClassFromString(const QString &qualifiedName);
    // A record that nobody knows yet. None for a class that only serves as the base of others.
    static LumoModel *create(const RecordClass &recordClass, const QString &id);

    // The class and the fields of a record, each with its `name` and `type`: as XML, and the same as JSON.
    static QString getTypeXMLForObject(const LumoModel &record);
    static QJsonObject getTypeJsonForObject(const LumoModel &record) {
        return jsonFromXml(getTypeXMLForObject(record));
    }
    // Attributes become texts, and the elements of one name a list.
    static QJsonObject jsonFromXml(const QString &xml);

    // Records hold each other in circles. In the next two, one that stands in itself is only named.
    static QJsonObject toDynamic(const LumoModel &record);
    // For a look at it while debugging.
    static QString objString(const LumoModel &record, const QString &name = {}, int depth = 0);
    // Takes over the values of the fields that both have. Held records are not exchanged but filled likewise.
    static void valueCopy(LumoModel &to, const LumoModel &from);

    // Into a list that is sorted by this property. One whose value is there already stays out.
    template <class T, class Property> static void binaryInsert(T *record, std::vector<T *> &list, Property property) {
        const auto place = std::ranges::lower_bound(list, std::invoke(property, record), {}, property);
        if (place == list.end() || std::invoke(property, *place) != std::invoke(property, record))
            list.insert(place, record);
    }
};

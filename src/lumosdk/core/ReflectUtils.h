#pragma once
#include "lumosdk/core/RecordClass.h"

// Handles records of all classes by their field tables, without knowing them.
struct ReflectUtils {
    // None when no class bears the name.
    static const RecordClass *getClassFromString(const QString &qualifiedName);
    // A record that nobody knows yet. None for a class that only serves as the base of others.
    static LumoModel *create(const RecordClass &recordClass, const QString &id);
};

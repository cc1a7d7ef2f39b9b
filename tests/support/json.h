#pragma once
#include "platform/data/Json.h"
#include "platform/data/JsonReader.h"

// The object that a text in JSON spells.
inline JsonReader json(const QString &text) {
    return JsonReader(parseJson(text).value());
}

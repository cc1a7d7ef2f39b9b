#pragma once
#include "platform/data/JsonReader.h"

// A message that the player need not type.
struct PresetMessage {
    explicit PresetMessage(const JsonReader &json)
        : id(json.text("id"))
        , text(json.text("text")) {}

    QString id, text;
};

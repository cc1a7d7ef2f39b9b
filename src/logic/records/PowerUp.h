#pragma once
#include "platform/data/JsonReader.h"

// A pack of power-ups that the shop offers.
struct PowerUp {
    explicit PowerUp(const JsonReader &json)
        : productId(json.text("productId"))
        , amount(json.int32("amount"))
        , price(json.int32("price")) {}

    const QString productId;
    const int amount, price; // of power-ups, in coins
};

#pragma once
#include "lumosdk/utils/Future.h"

#include <QString>

// Knows what the cinemas around a place show.
class IFandangoDataFetcher {
public:
    virtual ~IFandangoDataFetcher() = default;
    // An RSS text with an item for each cinema, as `FandangoUtils` reads it.
    virtual Future<QString> getFromZipCode(int zipCode) = 0;
};

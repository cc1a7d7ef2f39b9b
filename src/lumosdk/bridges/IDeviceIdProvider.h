#pragma once
#include "lumosdk/utils/Future.h"

// The ids by which a device can be known again. Each is empty while it is unknown.
class IDeviceIdProvider {
public:
    virtual ~IDeviceIdProvider() = default;
    // Succeeds when the ids are known.
    virtual Future<> init() = 0;
    virtual QString getID() const = 0;
    virtual QString getIDFV() const = 0; // of the vendor
    virtual QString getIDFA() const = 0; // for advertising
};

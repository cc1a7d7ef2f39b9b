#pragma once
#include "platform/bridges/NativeBridge.h"

#include <functional>

// The ids by which a device can be known again. A null text stands for an id that it does not have.
class DeviceIdBridge : public NativeBridge<DeviceIdBridge> {
public:
    using Answer = std::function<void(const QString &id)>;

    // Made with the salt. Each device without such ids answers "simulator".
    virtual void getID(const QString &salt, Answer answer) { later(std::move(answer), QString("simulator")); }
    virtual void getIDFV(Answer answer) { later(std::move(answer), QString()); } // of the vendor
    virtual void getIDFA(Answer answer) { later(std::move(answer), QString()); } // for advertising
};

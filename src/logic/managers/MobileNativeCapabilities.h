#pragma once
#include "lumosdk/bridges/INativeCapabilities.h"
#include "platform/device/DeviceFacts.h"

// A desktop can't tell which apps would open an address.
class MobileNativeCapabilities final : public INativeCapabilities {
public:
    QString getOSVersion() const override { return DeviceFacts::instance().osVersion; }
    bool canOpenURL(const QString &address) const override { return false; }
};

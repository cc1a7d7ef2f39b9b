#pragma once
#include "platform/bridges/NativeCapabilities.h"

// The maker's other apps and the market are on this phone. A window shows with which address one would start.
class PlayedApps : public NativeCapabilities {
public:
    bool canOpenURL(const QString &address) const override;
    void openURL(const QString &address) override;
};

#pragma once
#include <QString>

class INativeCapabilities {
public:
    virtual ~INativeCapabilities() = default;
    // On Android the bare API level.
    virtual QString getOSVersion() const = 0;
    virtual bool canOpenURL(const QString &address) const = 0;
};

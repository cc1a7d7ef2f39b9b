#pragma once
#include <QString>

class IDeviceUtil {
public:
    virtual ~IDeviceUtil() = default;
    // With a leading blank, so that it can follow the name of the manufacturer.
    virtual QString getDeviceModel() const = 0;
};

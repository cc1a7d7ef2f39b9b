/*
 * Gives the device's model from DeviceFacts, with a space in front.
 */
#pragma once
#include "lumosdk/bridges/IDeviceUtil.h"
#include "platform/device/DeviceFacts.h"

class MobileDeviceUtil final : public IDeviceUtil {
public:
    QString getDeviceModel() const override { return ' ' + DeviceFacts::instance().model; }
};

/*
 * Answers whether the device is connected and on wifi by asking the bridge afresh each time.
 */
#pragma once
#include "lumosdk/bridges/INetworkInfo.h"
#include "platform/bridges/NetworkInfoBridge.h"

class NetworkInfo final : public INetworkInfo {
public:
    bool isConnected() const override { return NetworkInfoBridge::instance().isConnected(); }
    bool isOnWifi() const override { return NetworkInfoBridge::instance().isOnWifi(); }
};

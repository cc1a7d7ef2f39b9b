#pragma once
#include "platform/bridges/NativeBridge.h"

// The network at this very moment. A system that can't tell counts as well connected.
class NetworkInfoBridge : public NativeBridge<NetworkInfoBridge> {
public:
    virtual bool isConnected() const;
    // Or over a cable: not by way of a mobile network.
    virtual bool isOnWifi() const;
};

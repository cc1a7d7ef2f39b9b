#pragma once

// The network at this very moment.
class INetworkInfo {
public:
    virtual ~INetworkInfo() = default;
    virtual bool isConnected() const = 0;
    virtual bool isOnWifi() const = 0;
};

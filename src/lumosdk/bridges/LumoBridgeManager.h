#pragma once
#include "lumosdk/bridges/DeviceIdProvider.h"
#include "lumosdk/bridges/IFacebook.h"
#include "lumosdk/bridges/SingleSignOnManager.h"
#include "lumosdk/core/LumoLogger.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/bridges/NetworkInfoBridge.h"
#include "platform/bridges/PinterestBridge.h"
#include "platform/files/StorageManager.h"

// The place of an adapter that the app supplies.
template <class Interface> class Bridge {
public:
    explicit Bridge(const char *name)
        : _name(name) {}
    Bridge &operator=(std::shared_ptr<Interface> adapter) {
        if (_adapter && _adapter != adapter)
            LUMO_LOG.warn(QString(_name) + " has already been set! Overwriting...");
        _adapter = std::move(adapter);
        return *this;
    }
    explicit operator bool() const { return _adapter != nullptr; }
    Interface *operator->() const { return _adapter.get(); }

private:
    const char *_name;
    std::shared_ptr<Interface> _adapter;
};

// The SDK's names for what these bridges tell.
using INetworkInfo = NetworkInfoBridge;
using INativeCapabilities = NativeCapabilities;
using IPinterest = PinterestBridge;
using IStorageManager = StorageManager;

// How the SDK reaches the device: over the bridges in the `World`, where each can be replaced.
struct LumoBridgeManager {
    INetworkInfo &networkInfo = INetworkInfo::instance();
    INativeCapabilities &nativeCapabilities = INativeCapabilities::instance();
    IPinterest &pinterest = IPinterest::instance();
    IStorageManager &storage = IStorageManager::instance();
    DeviceIdProvider deviceIDProvider = {};
    SingleSignOnManager singleSignOn = {};
    Bridge<IFacebook> facebook{"IFacebook"};
};

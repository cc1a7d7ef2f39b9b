#pragma once
#include "lumosdk/bridges/IDeviceIdProvider.h"
#include "lumosdk/bridges/IDeviceUtil.h"
#include "lumosdk/bridges/IFacebook.h"
#include "lumosdk/bridges/INativeCapabilities.h"
#include "lumosdk/bridges/INetworkInfo.h"
#include "lumosdk/bridges/ISingleSignOn.h"
#include "lumosdk/core/LumoLogger.h"

// The place of one adapter to the device, which the app supplies.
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

struct LumoBridgeManager {
    Bridge<IDeviceUtil> deviceUtil{"IDeviceUtil"};
    Bridge<INetworkInfo> networkInfo{"INetworkInfo"};
    Bridge<IDeviceIdProvider> deviceIDProvider{"IDeviceIdProvider"};
    Bridge<INativeCapabilities> nativeCapabilities{"INativeCapabilities"};
    Bridge<IFacebook> facebook{"IFacebook"};
    Bridge<ISingleSignOn> singleSignOn{"ISingleSignOn"}; // may be missing
};

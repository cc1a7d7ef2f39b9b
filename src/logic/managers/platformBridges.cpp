#include "logic/managers/platformBridges.h"

#include "logic/managers/DeviceIdProvider.h"
#include "logic/managers/MobileNativeCapabilities.h"
#include "logic/managers/SingleSignOnManager.h"

LumoBridgeManager platformBridges(const Services &services) {
    LumoBridgeManager bridges;
    bridges.deviceUtil = services.deviceUtil;
    bridges.networkInfo = services.networkInfo;
    bridges.facebook = std::static_pointer_cast<IFacebook>(services.facebookInterface);
    bridges.deviceIDProvider = std::make_shared<DeviceIdProvider>();
    bridges.nativeCapabilities = std::make_shared<MobileNativeCapabilities>();
    bridges.singleSignOn = std::make_shared<SingleSignOnManager>();
    return bridges;
}

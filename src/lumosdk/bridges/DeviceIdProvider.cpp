/*
 * Asks the device for three ids and completes one future with the third answer, in whatever order
 * they come.
 */
#include "lumosdk/bridges/DeviceIdProvider.h"

#include "lumosdk/core/LumoSdkConfig.h"
#include "platform/bridges/DeviceIdBridge.h"

DeviceIdProvider::DeviceIdProvider() {
    const auto into = [this](QString Ids::*id) {
        // Each callback shares ownership of the ids, so an answer can still be stored after the
        // provider is gone.
        return [ids = _ids, id](const QString &text) {
            (*ids).*id = text;
            if (++ids->answered == 3)
                ids->known.complete();
        };
    };
    DeviceIdBridge &device = DeviceIdBridge::instance();
    device.getID(LumoSdkConfig::DEVICE_ID_SALT, into(&Ids::id));
    device.getIDFV(into(&Ids::idfv));
    device.getIDFA(into(&Ids::idfa));
}

Future<> DeviceIdProvider::init() const {
    constexpr double PATIENCE = 5000;
    // The wait is counted from init, not from the requests, which the constructor has already
    // made.
    if (!_ids->known.isComplete())
        World::current().clock.after(PATIENCE, [ids = _ids] { ids->known.fail(); });
    return _ids->known;
}

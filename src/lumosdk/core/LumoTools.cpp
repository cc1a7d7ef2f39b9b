#include "lumosdk/core/LumoTools.h"

#include "lumosdk/core/GUID.h"
#include "lumosdk/core/Lumo.h"
#include "platform/device/DeviceFacts.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

LumoTools &LumoTools::instance() {
    return World::current().get<LumoTools>();
}

QString LumoTools::deviceType() const {
    return DeviceFacts::instance().manufacturer + ' ' + Lumo::bridges().nativeCapabilities.getDeviceModel();
}

const QString &LumoTools::getDeviceID() {
    static constexpr auto FILE = "lumoDeviceId.txt";
    if (_deviceID.isEmpty())
        _deviceID = StorageManager::instance().loadText(FILE);
    if (_deviceID.isEmpty())
        _deviceID = Lumo::bridges().deviceIDProvider.getID();
    if (_deviceID == "simulator" || _deviceID == "00000000-0000-0000-0000-000000000000") {
        _deviceID = GUID::create();
        StorageManager::instance().storeText(FILE, _deviceID);
    }
    return _deviceID;
}

void LumoTools::applyDeviceIDs(QJsonObject &payload) {
    const DeviceIdProvider &device = Lumo::bridges().deviceIDProvider;
    QJsonObject ids;
    if (const QString advertising = device.getIDFA(); !advertising.isEmpty())
        ids["IDFA"] = advertising;
    if (const QString vendor = device.getIDFV(); !vendor.isEmpty())
        ids["IDFV"] = vendor;
    else
        ids["ID"] = getDeviceID();
    payload["deviceIds"] = ids;
}

void LumoTools::applyDevice(QJsonObject &payload) {
    applyDeviceIDs(payload);
    payload["deviceType"] = deviceType();
    payload["deviceOSVersion"] = Lumo::bridges().nativeCapabilities.getOSVersion();
}

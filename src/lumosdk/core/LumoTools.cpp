/*
 * Gathers what requests say about the device, from `DeviceFacts` and from the native bridges.
 * `applyDevice` builds on `applyDeviceIDs`, which falls back on `getDeviceID` where there is no
 * vendor id. What uses the bridges needs `Lumo::config` first. The id is kept in memory once
 * found, and a home-made one also in a file, so that the next run finds it again.
 */
#include "lumosdk/core/LumoTools.h"

#include "lumosdk/constants/LumoSdkStorageConstants.h"
#include "lumosdk/core/GUID.h"
#include "lumosdk/core/Lumo.h"
#include "platform/device/DeviceFacts.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

#include <QRegularExpression>

namespace {

// "iPhone OS 7.0.4 iPhone5,2": the version, or the model.
QString partOfiOS(const QString &part) {
    static const QRegularExpression form("^iPhone OS (?<version>\\d+\\.\\d+\\.\\d+) (?<model>.+)$");
    const QString system = DeviceFacts::instance().operatingSystem;
    const auto match = form.match(system);
    // A system text of another form, such as one whose version has only two numbers, comes back
    // whole.
    return match.hasMatch() ? match.captured(part) : system;
}

} // namespace

LumoTools &LumoTools::instance() {
    return World::current().get<LumoTools>();
}

QString LumoTools::deviceType() const {
    // The model comes from the bridge here, but from `DeviceFacts` in `deviceModel`, so the two
    // may differ.
    return DeviceFacts::instance().manufacturer + ' ' + Lumo::bridges().nativeCapabilities.getDeviceModel();
}

QString LumoTools::os() const {
    const DeviceFacts &device = DeviceFacts::instance();
    if (device.isiOS())
        return "iOS " + partOfiOS("version");
    return device.isAndroid() ? "Android API " + device.osVersion : device.operatingSystem;
}

QString LumoTools::deviceModel() const {
    return DeviceFacts::instance().isiOS() ? partOfiOS("model") : DeviceFacts::instance().model;
}

void LumoTools::memLog() {
    // Made a double before the division, so that the fraction stays: 1572864 gives "1.5 MB".
    LUMO_LOG.info("Memory Usage", QString::number(double(DeviceFacts::privateMemory()) / 1024 / 1024) + " MB");
}

QRect LumoTools::getiOSKeyboardRect(QSize stage) {
    struct Keyboard {
        QSize screen; // held upright
        QRect landscape, portrait;
    };
    // Each rectangle ends at the lower edge of its screen: for 320 x 480, 158 + 162 = 320 in
    // landscape and 264 + 216 = 480 in portrait. A new row has to keep to this, as the shift below
    // relies on it.
    static constexpr Keyboard KEYBOARDS[] = {
        {{320, 480}, {0, 158, 480, 162}, {0, 264, 320, 216}},
        {{640, 960}, {0, 316, 960, 324}, {0, 528, 640, 432}},
        {{640, 1136}, {0, 316, 1136, 324}, {0, 704, 640, 432}},
        {{768, 1024}, {0, 416, 1024, 352}, {0, 760, 768, 264}},
        {{1536, 2048}, {0, 832, 2048, 704}, {0, 1520, 1536, 528}},
    };
    // The table knows upright screens only, so 480 x 320 is looked up as 320 x 480. Which of the
    // two rectangles is used depends on the stage, not on the screen.
    const QSize now = DeviceFacts::instance().screenSize, screen = isLandscape(now) ? now.transposed() : now;
    const auto *keyboard = std::ranges::find(KEYBOARDS, screen, &Keyboard::screen);
    if (keyboard == std::end(KEYBOARDS))
        throw std::runtime_error("Unknown iOS device");
    // Moves the keyboard up by what the stage lacks in height. On a 480 x 300 stage of a 320 x 480
    // screen, the shift is 300 - 320 = -20, so the top goes from 158 to 138 and the keyboard ends
    // at 300.
    return isLandscape(stage) ? keyboard->landscape.translated(0, stage.height() - screen.width())
                              : keyboard->portrait.translated(0, stage.height() - screen.height());
}

const QString &LumoTools::getDeviceID() {
    static constexpr auto FILE = LumoSdkStorageConstants::DEVICE_ID_LOCAL_STORAGE_KEY;
    // The file comes before the bridge: once the game has made an id, it stays, even if the device
    // tells one later.
    if (_deviceID.isEmpty())
        _deviceID = StorageManager::instance().loadText(FILE);
    if (_deviceID.isEmpty())
        _deviceID = Lumo::bridges().deviceIDProvider.getID();
    // Placeholder answers count as no id, as many devices would share them. Only an id made here
    // is stored; one from the bridge is asked for again in the next run.
    if (_deviceID.isEmpty() || _deviceID == "simulator" || _deviceID == "00000000-0000-0000-0000-000000000000") {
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

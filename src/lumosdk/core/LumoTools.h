#pragma once
#include <QJsonObject>

// By what the platform knows a device again.
class LumoTools {
public:
    static LumoTools &instance();

    // Manufacturer and model.
    QString deviceType() const;
    // Made and kept by the game where the device has none; empty while the device has not told it.
    const QString &getDeviceID();
    // Puts all ids into a payload, as `deviceIds`.
    void applyDeviceIDs(QJsonObject &payload);
    // The same, with the kind of device and its system.
    void applyDevice(QJsonObject &payload);

private:
    QString _deviceID;
};

#pragma once
#include <QJsonObject>
#include <QRect>

// What the platform is told of the device, and by what it knows it again. `DeviceFacts` tells one kind from another.
class LumoTools {
public:
    static LumoTools &instance();

    // Manufacturer and model.
    QString deviceType() const;
    QString os() const;
    QString deviceModel() const;
    static void memLog();

    static bool isLandscape(QSize stage) { return stage.width() > stage.height(); }
    // Where the soft keyboard lies on a stage that may be a little lower than the screen. Throws for an unknown device.
    static QRect getiOSKeyboardRect(QSize stage);

    // Made and kept by the game where the device has none or has not told it yet.
    const QString &getDeviceID();
    // Puts all ids into a payload, as `deviceIds`.
    void applyDeviceIDs(QJsonObject &payload);
    // The same, with the kind of device and its system.
    void applyDevice(QJsonObject &payload);

private:
    QString _deviceID;
};

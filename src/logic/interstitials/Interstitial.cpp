#include "logic/interstitials/Interstitial.h"

#include "platform/device/DeviceFacts.h"

QString Interstitial::getZoneId() const {
    const DeviceFacts &device = DeviceFacts::instance();
    if (!device.manufacturer.contains("iOS"))
        return params.text("androidZoneId");
    return params.text(device.operatingSystem.contains("iPad") ? "ipadZonedId" : "ipodZoneId");
}

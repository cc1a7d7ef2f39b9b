/*
 * Picks by device which of three server parameters names the place; iOS devices other than iPads
 * share one.
 */
#include "logic/interstitials/Interstitial.h"

#include "platform/device/DeviceFacts.h"

QString Interstitial::getZoneId() const {
    const DeviceFacts &device = DeviceFacts::instance();
    if (!device.isiOS())
        return params.text("androidZoneId");
    return params.text(device.isiPad() ? "ipadZonedId" : "ipodZoneId");
}

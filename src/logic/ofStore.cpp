/*
 * Picks one of four texts by the device's store.
 */
#include "logic/ofStore.h"

#include "platform/device/DeviceFacts.h"

QString ofStore(const PerStore &choices) {
    const DeviceFacts &device = DeviceFacts::instance();
    if (device.isiOS())
        return choices.apple;
    // Asked before Android, as such a device may count as both.
    if (device.isAmazon())
        return choices.amazon;
    return device.isAndroid() ? choices.google : choices.none;
}

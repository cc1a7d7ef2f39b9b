/*
 * Hands an address to the device, or shows a popup under the given name if it is empty. Whether
 * the opening succeeds isn't looked at.
 */
#include "logic/openOutside.h"

#include "logic/Game.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NativeCapabilities.h"

void openOutside(const QString &address, const QString &name) {
    if (address.isEmpty())
        Game::instance().currentScreen.showOneButtonPopup(
            {.title = name, .text = TranslationManager::getText("NOT_ON_THIS_DEVICE_DESC")});
    else
        NativeCapabilities::instance().openURL(address);
}

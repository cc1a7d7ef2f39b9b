#include "logic/Logger.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NativeAlertBridge.h"
#include "ui/popups/GeneralPopup.h"
#include "ui/screenManager/ScreenManager.h"

void ScreenManager::showOneButtonPopup(const OneButtonPopup &popup) {
    showPopUp<GeneralPopup>(popup);
}

void ScreenManager::showTwoButtonPopup(const TwoButtonPopup &popup) {
    showPopUp<GeneralPopup>(popup);
}

void ScreenManager::showNativePopup(const TwoButtonPopup &popup) {
    NativeAlertBridge &bridge = NativeAlertBridge::instance();
    if (!bridge.isAvailable())
        return showTwoButtonPopup(popup);
    const auto label = [](const QString &text, const QString &usualKey) {
        return text.isEmpty() ? TranslationManager::getText(usualKey) : text;
    };
    bridge.alert(popup.title, popup.text, label(popup.yesText, "YES_BTN"), popup.onYes, label(popup.noText, "NO_BTN"),
                 popup.onNo);
}

void ScreenManager::comingSoon(const char *what) {
    Logger::info("Coming soon", what);
    showOneButtonPopup({.title = TranslationManager::getText("COMING_SOON_TITLE"),
                        .text = TranslationManager::getText("COMING_SOON_DESC")});
}

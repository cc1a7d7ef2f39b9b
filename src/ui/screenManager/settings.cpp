#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/SelectLocaleScreen.h"

void ScreenManager::showSelectLocaleScreen() {
    stackScreen<SelectLocaleScreen>([](const QString &) { Game::instance().settingsController->saveLanguage(); });
}

/*
 * Stacks the settings pages on top of the current screen, so that "back" leads out of them again.
 * The advanced page gets its data from the caller, while the two account pages are built without
 * the user that the interface passes in. ScreenManager is a virtual base, so a class that joins
 * this one with its siblings has one set of layers and one history.
 */
#pragma once
#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/SelectLocaleScreen.h"
#include "ui/screens/settings/AccountSettingsFBScreen.h"
#include "ui/screens/settings/AccountSettingsScreen.h"
#include "ui/screens/settings/AdvancedSettingsScreen.h"
#include "ui/screens/settings/LegalTermsScreen.h"
#include "ui/screens/settings/LinkedAccountsScreen.h"
#include "ui/screens/settings/SettingsScreen.h"

class SettingsScreens : public virtual ScreenManager {
    void showSettingsScreen() override { stackScreen<SettingsScreen>(); }
    void showAdvancedSettings(const AdvancedSettingsData &data) override { stackScreen<AdvancedSettingsScreen>(data); }
    void showAccountSettingsScreen(const std::shared_ptr<GameUser> &) override { stackScreen<AccountSettingsScreen>(); }
    void showAccountSettingsFBScreen(const std::shared_ptr<GameUser> &) override {
        stackScreen<AccountSettingsFBScreen>();
    }
    void showSelectLocaleScreen() override {
        /* The callback drops the string it is handed. saveLanguage() takes no argument, so the
           chosen language has to reach the controller by another way. */
        stackScreen<SelectLocaleScreen>([](const QString &) { Game::instance().settingsController->saveLanguage(); });
    }
    void showLinkedAccounts() override { stackScreen<LinkedAccountsScreen>(); }
    void showLegalTermsScreen() override { stackScreen<LegalTermsScreen>(); }
};

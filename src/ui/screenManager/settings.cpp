/*
 * Stacks the settings pages, the legal pages and the achievements, so that "back" returns to where
 * the player came from. Most pages are built without arguments; the advanced page gets its data,
 * the terms page its address, and the locale page a callback. The achievements come in two steps,
 * first the screen and then its list.
 */
#include "logic/AdvancedSettingsData.h"
#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/achievements/AchievementsScreen.h"
#include "ui/screens/SelectLocaleScreen.h"
#include "ui/screens/settings/AccountSettingsFBScreen.h"
#include "ui/screens/settings/AccountSettingsScreen.h"
#include "ui/screens/settings/AdvancedSettingsScreen.h"
#include "ui/screens/settings/LegalTermsScreen.h"
#include "ui/screens/settings/LinkedAccountsScreen.h"
#include "ui/screens/settings/PrivacyTermsScreen.h"
#include "ui/screens/settings/SettingsScreen.h"

void ScreenManager::showSettingsScreen() {
    stackScreen<SettingsScreen>();
}

void ScreenManager::showAccountSettingsScreen(const std::shared_ptr<GameUser> &user) {
    stackScreen<AccountSettingsScreen>();
}

void ScreenManager::showAccountSettingsFBScreen(const std::shared_ptr<GameUser> &user) {
    stackScreen<AccountSettingsFBScreen>();
}

void ScreenManager::showAdvancedSettings(const AdvancedSettingsData &data) {
    stackScreen<AdvancedSettingsScreen>(data);
}

void ScreenManager::showSelectLocaleScreen() {
    // The callback ignores the string it receives and has the controller save. The controller is
    // looked up when the callback runs, not when the page opens.
    stackScreen<SelectLocaleScreen>([](const QString &) { Game::instance().settingsController->saveLanguage(); });
}

void ScreenManager::showLegalTermsScreen() {
    stackScreen<LegalTermsScreen>();
}

void ScreenManager::showTermsOfUseOrPrivacyPolicyScreen(const QString &url) {
    stackScreen<PrivacyTermsScreen>(url);
}

void ScreenManager::showLinkedAccounts() {
    stackScreen<LinkedAccountsScreen>();
}

void ScreenManager::showAchievements(bool isOwnProfile) {
    // Opens without a list, which showAchievementsList() supplies later.
    stackScreen<AchievementsScreen>();
}

void ScreenManager::showAchievementsList(const std::vector<JsonReader> &achievements) {
    // Works while the achievements screen is current. A list that arrives before it opens or after
    // it has been left is dropped, not kept for later.
    forward(&AchievementsScreen::setAchievementsList, achievements);
}

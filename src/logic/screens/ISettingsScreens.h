/*
 * Pure interface through which game logic opens the settings and account pages without knowing how
 * they are drawn. The data and user types are only declared ahead, since references to them
 * suffice here.
 */
#pragma once
#include <memory>

struct AdvancedSettingsData;
class GameUser;

// The settings and the player's account.
class ISettingsScreens {
public:
    virtual ~ISettingsScreens() = default;
    virtual void showSettingsScreen() = 0;
    virtual void showAdvancedSettings(const AdvancedSettingsData &data) = 0;
    virtual void showAccountSettingsScreen(const std::shared_ptr<GameUser> &user) = 0;
    virtual void showAccountSettingsFBScreen(const std::shared_ptr<GameUser> &user) = 0;
    virtual void showSelectLocaleScreen() = 0;
    virtual void showLinkedAccounts() = 0;
    virtual void showLegalTermsScreen() = 0;
};

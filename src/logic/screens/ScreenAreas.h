/*
 * Hands out one object that implements twelve screen interfaces as twelve separate references, so
 * that a user of one area depends on that interface alone.
 */
#pragma once

class IAchievementScreens;
class IChatScreens;
class ICurrentScreen;
class IHomeScreens;
class IInterstitialScreens;
class IPeopleScreens;
class IProfileScreens;
class IQuizScreens;
class ISettingsScreens;
class ISharingScreens;
class IShopScreens;
class IWelcomeScreens;

// The areas of the one `IScreenManager`: who needs the shop includes `IShopScreens.h` alone.
struct ScreenAreas {
    // As a template, this converts `all` to its bases only where it is instantiated. The forward
    // declarations above are enough until then; the full type must be known there.
    explicit ScreenAreas(auto &all)
        : achievementScreens(all)
        , chatScreens(all)
        , currentScreen(all)
        , homeScreens(all)
        , interstitialScreens(all)
        , peopleScreens(all)
        , profileScreens(all)
        , quizScreens(all)
        , settingsScreens(all)
        , sharingScreens(all)
        , shopScreens(all)
        , welcomeScreens(all) {}

    // The references own nothing and can't be rebound, so the object passed in must outlive this
    // struct.
    IAchievementScreens &achievementScreens;
    IChatScreens &chatScreens;
    ICurrentScreen &currentScreen;
    IHomeScreens &homeScreens;
    IInterstitialScreens &interstitialScreens;
    IPeopleScreens &peopleScreens;
    IProfileScreens &profileScreens;
    IQuizScreens &quizScreens;
    ISettingsScreens &settingsScreens;
    ISharingScreens &sharingScreens;
    IShopScreens &shopScreens;
    IWelcomeScreens &welcomeScreens;
};

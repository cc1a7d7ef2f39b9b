#pragma once
#include "logic/screens/IAchievementScreens.h"
#include "logic/screens/IChatScreens.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IHomeScreens.h"
#include "logic/screens/IInterstitialScreens.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/screens/IProfileScreens.h"
#include "logic/screens/IQuizScreens.h"
#include "logic/screens/ISettingsScreens.h"
#include "logic/screens/ISharingScreens.h"
#include "logic/screens/IShopScreens.h"
#include "logic/screens/IWelcomeScreens.h"

// Shows everything that fills the display. Controllers call it with plain records and never hold a screen.
//
// An operation shows a screen on top of the current one, to which "back" returns; puts one in its place; shows a
// pop-up; or hands something to the current screen if that is the one it is meant for, and else does nothing.
class IScreenManager : public ICurrentScreen,
                       public IAchievementScreens,
                       public IChatScreens,
                       public IHomeScreens,
                       public IInterstitialScreens,
                       public IPeopleScreens,
                       public IProfileScreens,
                       public IQuizScreens,
                       public ISettingsScreens,
                       public ISharingScreens,
                       public IShopScreens,
                       public IWelcomeScreens {};

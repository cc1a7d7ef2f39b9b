#include "logic/Logger.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/ComingSoonScreen.h"

void ScreenManager::showSignupScreen(const QString &currentLogin) {
    Logger::info("Coming soon", "showSignupScreen");
    emptyPreviousScreens();
    replaceScreen<ComingSoonScreen>();
}

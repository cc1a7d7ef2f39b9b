#include "logic/Logger.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/ComingSoonScreen.h"

void ScreenManager::showPlayScreen(const HomeLists &lists) {
    if (isPlayScreen())
        return;
    Logger::info("Coming soon", "showPlayScreen");
    emptyPreviousScreens();
    replaceScreen<ComingSoonScreen>(Screen::Kind::Home);
}

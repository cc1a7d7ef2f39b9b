/*
 * Swaps the current screen for the genre choice or its tutorial, adding nothing to the history.
 */
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/pick/SelectGenreScreen.h"
#include "ui/screens/pick/SelectGenreTutorialScreen.h"

void ScreenManager::showSelectGenreScreen() {
    replaceScreen<SelectGenreScreen>();
}

void ScreenManager::showSelectGenreTutorialScreen() {
    replaceScreen<SelectGenreTutorialScreen>();
}

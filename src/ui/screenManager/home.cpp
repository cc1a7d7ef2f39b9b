/*
 * Shows the home screen with its challenges and keeps it up to date. The refreshes go through
 * forward() and do nothing while another screen is current; refreshPlayScreen() is the exception,
 * as it puts a new home screen in place of whatever shows.
 */
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/home/CreateGameScreen.h"
#include "ui/screens/home/EmailInputScreen.h"
#include "ui/screens/home/PvpListScreen.h"

void ScreenManager::showPlayScreen(const HomeLists &lists) {
    // A home screen that shows is refreshed in place and not rebuilt. The test goes by kind() but
    // forward() by class, so the screen of kind Home has to be a PvpListScreen.
    if (isPlayScreen())
        return forward(&PvpListScreen::refreshPvpList, lists.challenges);
    emptyPreviousScreens();
    replaceScreen<PvpListScreen>(lists.challenges);
}

void ScreenManager::refreshPlayScreen(const HomeLists &lists) {
    // Unlike showPlayScreen(), this leaves the history as it is.
    replaceScreen<PvpListScreen>(lists.challenges);
}

void ScreenManager::refreshQuizList(const HomeLists &lists) {
    forward(&PvpListScreen::refreshPvpList, lists.challenges);
    // Runs even if no screen took the list, after the refresh so that it sees the new state.
    update();
}

void ScreenManager::updateTrayVisibility() {
    forward(&PvpListScreen::updateTrayVisibility);
    update();
}

void ScreenManager::showPvpListPullToRefresh() {
    forward(&PvpListScreen::showPullToRefresh);
}

void ScreenManager::refreshCrossPromoCount(int count) {
    forward(&PvpListScreen::refreshCrossPromoCount, count);
}

// Friends lend their names and pictures to the challenges with them.
void ScreenManager::refreshFriendsList(const FriendList &) {
    forward(&PvpListScreen::refreshCells);
}
void ScreenManager::refreshDisplayedFriends(const std::vector<LumoUser *> &) {
    forward(&PvpListScreen::refreshCells);
}
void ScreenManager::refreshPvpListAfterNudge(const QStringList &) {
    forward(&PvpListScreen::refreshCells);
}

void ScreenManager::showCreateGameScreen(bool) {
    replaceScreen<CreateGameScreen>();
}

void ScreenManager::showEmailInputScreen() {
    replaceScreen<EmailInputScreen>();
}

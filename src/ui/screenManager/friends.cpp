/*
 * Stacks the two friend lists and, when friends change, rebuilds the one that shows in its place,
 * leaving the history alone.
 */
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/friends/LumoFriendsListScreen.h"

void ScreenManager::showFriendListScreen() {
    stackScreen<FriendsListScreen>();
}

void ScreenManager::showLumoFriendsListScreen() {
    stackScreen<LumoFriendsListScreen>();
}

void ScreenManager::updateFriendsList(const FriendList &friends, Callback, Callback) {
    // current() accepts derived classes too, so the second test keeps a Lumo list from being
    // swapped for the plain one.
    if (current<FriendsListScreen>() && !current<LumoFriendsListScreen>())
        replaceScreen<FriendsListScreen>(friends);
}

void ScreenManager::updateLumoFriendsList() {
    if (current<LumoFriendsListScreen>())
        replaceScreen<LumoFriendsListScreen>();
}

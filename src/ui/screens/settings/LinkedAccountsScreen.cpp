/*
 * Shows the player's Google Play Games account, or a way to sign in to it. The buttons just start
 * a sign-in or sign-out; its outcome comes back through the bridge's signals, to which refresh
 * subscribes, and showAccount then builds the view anew.
 */
#include "ui/screens/settings/LinkedAccountsScreen.h"

#include "clips/Clips.h"
#include "logic/controller/AchievementController.h"
#include "logic/Game.h"
#include "logic/managers/GameCenterManager.h"
#include "logic/openOutside.h"
#include "ui/fill.h"
#include "ui/onTap.h"

namespace {

GooglePlayGamesBridge &games() {
    return GooglePlayGamesBridge::instance();
}

// Where the bridge isn't supported, openOutside is given the name of the app instead.
void signIn() {
    if (games().isSupported())
        games().signIn();
    else
        openOutside({}, "Google Play Games");
}

} // namespace

LinkedAccountsScreen::LinkedAccountsScreen() {
    setTitle("LINKED_ACCOUNTS_TITLE");
}

void LinkedAccountsScreen::refresh() {
    _context.add(games().onSignInSuccess, [this] { showAccount(); });
    _context.add(games().onSignInFail, [this] { showAccount(); });
    _context.add(games().onSignOutSuccess, [this] { showAccount(); });
    showAccount();
}

void LinkedAccountsScreen::showAccount() {
    // The old view has to go first, or the new one would lie on top of it.
    _content->removeChildren();
    const bool isSignedIn = GameCenterManager::instance().isActivated();
    const auto view = Clips::make(isSignedIn ? "SignOutGooglePlayView" : "SignInGoogleView");
    view->x = view->y = 20;
    _content->add(view);
    if (!isSignedIn) {
        fill(*view,
             {{"title", "SIGNIN_GOOGLE_PLAY_DESCRIPTION"}, {"signInButton.textfield", "SIGNIN_GOOGLE_PLAY_BTN"}});
        return onTap(*view, "signInButton", signIn);
    }
    write(*view, "username", games().getActivePlayerName());
    fill(*view,
         {{"achievements.description", "TR_ACHIEVEMENTS_DESCRIPTION"}, {"signOutButton.textfield", "LOGOUT_BTN"}});
    onTap(*view,
          {{"achievements", [] { games().showStandardAchievements(); }}, {"signOutButton", [] { games().signOut(); }}});
    // Reached when signed in, so progress is reported each time the account is shown, also right
    // after a sign-in.
    Game::instance().achievementController->reportProgress();
}

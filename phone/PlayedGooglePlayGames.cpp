/*
 * Handles signing in and out: the choice is kept in the ReportedGames store, and the outcome is
 * told through signals. At launch a player who signed in earlier is greeted with a success without
 * a sheet, and anybody else gets no signal.
 */
#include "PlayedGooglePlayGames.h"

#include "Sheets.h"

void PlayedGooglePlayGames::startAtLaunch() {
    if (isSupported() && _games.isSignedIn())
        later([this] { onSignInSuccess.dispatch(); });
}

void PlayedGooglePlayGames::signIn() {
    Sheets::instance().ask({.service = "Google Play Games",
                            .text = "Trivella wants to report your achievements and your best scores.",
                            .choices = {"Continue as " + getActivePlayerName()}},
                           [this](const SheetAnswer &answer) {
                               // Cancelling counts like failing: both store false, so the next
                               // launch stays silent.
                               const bool isSignedIn = answer.ending == SheetAnswer::Chosen;
                               _games.setSignedIn(isSignedIn);
                               (isSignedIn ? onSignInSuccess : onSignInFail).dispatch();
                           });
}

void PlayedGooglePlayGames::signOut() {
    _games.setSignedIn(false);
    later([this] { onSignOutSuccess.dispatch(); });
}

/*
 * Sorts the errors of failed requests into those with one fixed reaction and those that the
 * calling flow explains by its own table. The fixed ones are tried first, so a table entry for
 * such a code is not reached through `tellFailure`.
 */
#include "logic/controller/AbstractController.h"

#include "logic/Game.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/server/Errors.h"
#include "logic/texts/TranslationManager.h"

// True means that the caller has nothing more to say. `onButton` goes along only with the popups
// for an outdated version and for a lost account; otherwise it is dropped.
bool AbstractController::handleGenericError(const QString &code, Callback onButton) const {
    if (code == LumoSdkErrors::REQUEST_PURGED)
        return true; // the player it was for has logged out
    if (code == LumoSdkErrors::NOT_CONNECTED) {
        _game.showNoInternetConnectionPopup();
        return true;
    }
    if (code == LumoSdkErrors::DEPRECATED_API_VERSION) {
        _game.showErrorPopup("DEPRECATED_API_VERSION", "PLEASE UPDATE YOUR GAME", std::move(onButton));
        return true;
    }
    if (code != LumoSdkErrors::UNKNOWN_USER && code != LumoSdkErrors::AUTHENTICATION_FAILED &&
        code != Errors::USER_NOT_AUTHENTICATED)
        return false;
    _game.logout();
    _game.showErrorPopup(TranslationManager::getText("CREATION_ERROR_POPUP_TITLE"),
                         TranslationManager::getText("CREATION_ERROR_POPUP_BODY"), std::move(onButton));
    return true;
}

void AbstractController::tellFailure(const QString &code, const std::vector<Failure> &table) const {
    // Taken away for any code, also for one that shows no popup.
    _game.currentScreen.removeLoadingScreen();
    if (!handleGenericError(code))
        showFailure(_game.currentScreen, code, table);
}

/*
 * Fills the sheet for an e-mail address that is already taken. Two buttons only close it; the one
 * that keeps the address opens the screen for returning users once the sheet is gone.
 */
#include "ui/popups/EmailActionPopUp.h"

#include "logic/Game.h"
#include "logic/screens/IWelcomeScreens.h"
#include "ui/fill.h"
#include "ui/onTap.h"

EmailActionPopUp::EmailActionPopUp()
    : BottomSheet("EmailAction") {
    fill(*_panel, {{"title", "EXISTING_EMAIL"},
                   {"message", "EMAIL_ALREADY_TAKEN"},
                   {"changeButton.textfield", "TRY_NEW_EMAIL"},
                   {"keepButton.text", "KEEP_EMAIL"}});
    onTap(*_panel, {{"changeButton", [this] { close(); }},
                    {"keepButton", [this] { close([] { Game::instance().welcomeScreens.showReturningUser(); }); }},
                    {"closeButton", [this] { close(); }}});
}

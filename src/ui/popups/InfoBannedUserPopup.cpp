/*
 * Fills the sheet that tells players their chat is disabled. The contact button sends the request
 * to be unblocked and does not itself close the sheet; the close button does that.
 */
#include "ui/popups/InfoBannedUserPopup.h"

#include "logic/Game.h"
#include "ui/fill.h"
#include "ui/onTap.h"

InfoBannedUserPopup::InfoBannedUserPopup()
    : BottomSheet({}, "ChatMessageDisabledAnimation") {
    fill(*_panel, {{"title", "CHAT_DISABLED_POPUP_TITLE"},
                   {"descriptionTexfield", "CHAT_DISABLED_POPUP_DESCRIPTION"},
                   {"restoreTextfield", "CHAT_DISABLED_POPUP_RESTORE"},
                   {"contactUsButton.text", "CHAT_DISABLED_POPUP_CONTACT"}});
    onTap(*_panel,
          {{"contactUsButton", [] { Game::instance().sendUnblockRequest(); }}, {"closeButton", [this] { close(); }}});
}

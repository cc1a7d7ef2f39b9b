#include "ui/popups/InfoBannedUserPopup.h"

#include "logic/Settings.h"
#include "platform/device/AddressGate.h"
#include "ui/fill.h"
#include "ui/onTap.h"

InfoBannedUserPopup::InfoBannedUserPopup()
    : BottomSheet({}, "ChatMessageDisabledAnimation") {
    fill(*_panel, {{"title", "CHAT_DISABLED_POPUP_TITLE"},
                   {"descriptionTexfield", "CHAT_DISABLED_POPUP_DESCRIPTION"},
                   {"restoreTextfield", "CHAT_DISABLED_POPUP_RESTORE"},
                   {"contactUsButton.text", "CHAT_DISABLED_POPUP_CONTACT"}});
    onTap(*_panel, {{"contactUsButton", [] { AddressGate::instance().open(Setting("HELP_URL")); }},
                    {"closeButton", [this] { close(); }}});
}

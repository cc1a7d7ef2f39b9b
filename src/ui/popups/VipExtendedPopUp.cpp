/*
 * Shows four fixed texts on a bottom sheet that tells of the extended VIP time, and closes it with
 * its one button.
 */
#include "ui/popups/VipExtendedPopUp.h"

#include "ui/fill.h"
#include "ui/onTap.h"

VipExtendedPopUp::VipExtendedPopUp()
    : BottomSheet("PopUpExtendedVIP") {
    fill(*_panel, {{"headerText", "VIP_EXTENDED_HEADER"},
                   {"title", "VIP_EXTENDED_TITLE"},
                   {"description", "VIP_EXTENDED_DESCRIPTION"},
                   {"okButton.textfield", "OK_BTN"}});
    onTap(*_panel, "okButton", [this] { close(); });
}

/*
 * Fills the reward panel that fits the type and closes it with its button; a type that is neither
 * "vip" nor "powerup" gets the coin message.
 */
#include "ui/popups/BonusPopUp.h"

#include "ui/fill.h"
#include "ui/onTap.h"

BonusPopUp::BonusPopUp(const QString &type, int amount)
    : BottomSheet(type == "vip" ? "PopUpRewardVip" : "PopUpReward") {
    constexpr double BELOW_THE_STAGE = 100;
    placeByCorner(BELOW_THE_STAGE);
    const QString message = type == "vip"       ? "BONUS_POPUP_DESCRIPTION_VIP"
                            : type == "powerup" ? "BONUS_POPUP_DESCRIPTION_POWERUP"
                                                : "BONUS_POPUP_DESCRIPTION_COIN";
    fill(*_panel, {{"title", "BONUS_POPUP_TITLE"},
                   {"message", message, "{amount}", QString::number(amount)},
                   {"okButton.textfield", "BONUS_POPUP_BUTTON"}});
    // PopUpReward holds both images, so the one that does not belong to the present is hidden.
    if (type != "vip")
        _panel->child(type == "powerup" ? "coinsImage" : "powerUpImage")->visible = false;
    onTap(*_panel, "okButton", [this] { close(); });
}

/*
 * Fills the sheet that offers free coins and connects its two buttons.
 */
#include "ui/popups/FreeCoinsPopUp.h"

#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "ui/fill.h"
#include "ui/onTap.h"

FreeCoinsPopUp::FreeCoinsPopUp()
    : BottomSheet("EarnFreeCoinsPopUp") {
    fill(*_panel, {{"title", "FREE_COINS_QUESTION"},
                   {"sentence", "MANY_WAYS_TO_GET_FREE_COINS_LABEL"},
                   {"callToAction", "EARN_FREE_COINS"},
                   {"actionButton.textField", "GET_THEM_NOW"}});
    onTap(*_panel, {{"actionButton",
                     [this] {
                         // Goes at once instead of through close(), so it is off the stage before
                         // the coins are shown. Nothing after this line uses the sheet.
                         removeFromParent();
                         Game::instance().shopController->showFreeCoins("popUp");
                     }},
                    {"closeButton", [this] { close(); }}});
}

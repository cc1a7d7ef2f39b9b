/*
 * Takes one of three ways before a power-up is spent: a pop-up that offers the shop if none is
 * left, a question if the player still wants it, or `onYes` at once. Nothing is deducted here.
 * Callers must cope with both timings: without the question `onYes` runs before this function
 * returns, otherwise only after the answer.
 */
#include "ui/chat/composer/askForPowerUp.h"

#include "logic/controller/SettingsController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/IChatScreens.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "ui/popups/ParlezoOrUsePowerUpPopUp.h"

void askForPowerUp(const PvPStatus &challenge, const Callback &onYes, const Callback &onNo) {
    Game &game = Game::instance();
    // `onNo` also serves as `onDropped`, so a caller hears of a pop-up that goes away unanswered.
    if (game.getUser()->powerups() == 0)
        return game.currentScreen.showTwoButtonPopup(
            {.title = TranslationManager::getText("NOT_ENOUGH_POWER_UP_POPUP_TITLE"),
             .text = TranslationManager::getText("NOT_ENOUGH_ITEM_POPUP_BODY"),
             .onYes = [&game] { game.shopController->showShopScreen(); },
             .onNo = onNo,
             .onDropped = onNo});
    // Each of the two pop-ups has its own way to be told off.
    const bool wantsQuestion = GameConstants::instance().isParlezoOut
                                   ? !ParlezoOrUsePowerUpPopUp::isDeclined()
                                   : game.settingsController->shouldShowChatConfirmationPowerUp();
    if (wantsQuestion)
        game.chatScreens.showUserPowerUpConfirmationPopup(challenge.getOpponentName(), onYes, onNo);
    else
        onYes();
}

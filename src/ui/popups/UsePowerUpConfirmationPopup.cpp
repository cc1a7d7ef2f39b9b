/*
 * Words the tick box question for spending a power-up in the chat, and has the settings remember
 * whether to ask again.
 */
#include "ui/popups/UsePowerUpConfirmationPopup.h"

#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"

UsePowerUpConfirmationPopup::UsePowerUpConfirmationPopup(const std::function<void()> &onYes,
                                                         const std::function<void()> &onNo)
    : TickBoxQuestion(
          {.title = TranslationManager::getText("CHAT_USE_POWER_UP_TITLE"),
           .description = TranslationManager::getText("CHAT_USE_POWER_UP_DESCRIPTION"),
           .tick = TranslationManager::getText("CHAT_USER_POWER_UP_DONT_REMIND_ME")},
          [onYes](bool dontShowAgain) {
              // Saved before `onYes` runs, and with the box unticked too, which writes false. A no
              // goes straight to `onNo`, so a tick is not saved then.
              Game::instance().settingsController->saveDontShowChatConfirmationPowerUpAgain(dontShowAgain);
              onYes();
          },
          onNo) {}

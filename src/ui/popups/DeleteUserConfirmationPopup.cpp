/*
 * Asks whether a game against an opponent shall be deleted. The base class gets the texts, the
 * action and the kind of button, and the body then adapts the panel to this challenge.
 */
#include "ui/popups/DeleteUserConfirmationPopup.h"

#include "logic/controller/PvPController.h"
#include "logic/Game.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"

DeleteUserConfirmationPopup::DeleteUserConfirmationPopup(const PvPStatus &challenge)
    : TickBoxQuestion(
          {.title = TranslationManager::getText("DELETE_USER_POPUP_TITLE"),
           .description = replaceFirst(TranslationManager::getText("DELETE_USER_POPUP_DESCRIPTION"), "{player}",
                                       challenge.getOpponentName()),
           .tick = TranslationManager::getText("DELETE_USER_REPORT")},
          [opponentId = challenge.opponentId](bool shallReport) {
              // The tick decides whether the opponent is reported too. Only the id is copied, as
              // the challenge is just a reference.
              Game::instance().pvpController->deletePvpStatus(opponentId, shallReport);
          },
          {}, "deleteButton") {
    constexpr double TO_THE_MIDDLE = 30;
    // Without messages from the opponent there is no tick, and the description moves down into the
    // space.
    _tick.visible = challenge.getMessagesReceivedCount() > 0;
    if (!_tick.visible)
        _panel->child("description")->y += TO_THE_MIDDLE;
}

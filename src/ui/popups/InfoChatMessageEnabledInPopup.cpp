/*
 * Shows how far the player has come towards the chat with an opponent, as a sentence, as a
 * fraction and as a frame of the panel.
 */
#include "ui/popups/InfoChatMessageEnabledInPopup.h"

#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

InfoChatMessageEnabledInPopup::InfoChatMessageEnabledInPopup(const QString &opponentName, int remaining, int target)
    : BottomSheet({}, "ChatMessageEnabledInAnimation") {
    // The number goes in before the name, so a name that contains "{nb}" stays as it is.
    const QString description =
        replaceFirst(TranslationManager::getText("CHAT_INFO_POPUP_DESCRIPTION"), "{nb}", QString::number(remaining));
    // With a target of 5 and 2 remaining, both fields read "3/5".
    const int played = target - remaining;
    fill(*_panel, {{"title", "CHAT_INFO_POPUP_TITLE"}});
    write(*_panel, "description", replaceFirst(description, "{player}", opponentName));
    for (const char *field : {"stateText", "underStateText"})
        write(*_panel, field, QString("%1/%2").arg(played).arg(target));
    _panel->gotoAndStop(UIUtils::getTargetFrame(played, target));
    onTap(*_panel, "closeButton", [this] { close(); });
}

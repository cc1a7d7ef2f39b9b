/*
 * Sets a dot before the words of a grey row, level with their middle.
 */
#include "ui/chat/messages/ChatOnlineStatus.h"

#include "clips/Clips.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"

ChatOnlineStatus::ChatOnlineStatus(const QString &opponentName) {
    constexpr double SIZE = 17, BEFORE_TEXT = 24;
    const Text &text = addContextRow(
        replaceFirst(TranslationManager::getText("OPPONENT_ONLINE_STATUS_DESC"), "{username}", opponentName));
    const auto dot = Clips::make("OnlineStatus");
    dot->setWidth(SIZE);
    dot->setHeight(SIZE);
    // The words are centred on 0, so half their width lies to the left: for 200 the dot is put at
    // -124.
    dot->x = -text.textWidth() / 2 - BEFORE_TEXT;
    dot->y = text.y + (text.textHeight() - SIZE) / 2;
    add(dot);
}

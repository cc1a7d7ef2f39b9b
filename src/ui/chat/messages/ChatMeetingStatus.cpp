/*
 * Shows how the players met in a grey row, with the text that fits the current user, and centres
 * the time beneath it if there is one.
 */
#include "ui/chat/messages/ChatMeetingStatus.h"

#include "logic/chat/MeetingInfoMessage.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"

ChatMeetingStatus::ChatMeetingStatus(const MeetingInfoMessage &message, const QString &opponentName) {
    const QString key = message.getMeetingTextKey(Game::instance().getUserId());
    addContextRow(replaceFirst(TranslationManager::getText(key), "{opponent}", opponentName));
    // Negated because NaN fails every comparison; `<= 0` would let it through.
    if (!(message.getTimestamp() > 0)) // it may be no number
        return;
    // Taken before the time field is added, which would count in the bounds.
    const double rowEnd = bounds().bottom();
    addTimeTextfield(message.getTimestamp());
    placeTime({0, rowEnd + 5}, 0.5);
}

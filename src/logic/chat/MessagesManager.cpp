/*
 * Puts a page of messages in front of those already held, with the meeting at its head on the last
 * page.
 */
#include "logic/chat/MessagesManager.h"

void MessagesManager::ingestMessages(const JsonReader &page, const QString &playerId) {
    std::vector<OldMessage> batch;
    const JsonReader meetInfo = page.object("meetInfo");
    if (!page.has("cursor") && meetInfo.isSent("type"))
        batch.push_back(OldMessage::createMeetingMessage(meetInfo, playerId));
    for (const JsonReader &message : page.objects("messages"))
        batch.emplace_back(message);
    // Appended before the first page goes in front, so it stays last however many pages follow.
    if (!std::exchange(_hasOnlineInfo, true))
        _messages.push_back(OldMessage::createOnlineInfoMessage());
    _messages.insert(_messages.begin(), batch.begin(), batch.end());
}

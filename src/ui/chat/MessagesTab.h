#pragma once
#include "ui/chat/ChatTab.h"

class ChatScreen;
class ChatScreenCommentBox;
class LumoMessage;
class PvPStatus;

// The messages of a conversation, and the line in which the player writes. A notice takes their place where the two
// players can't write to each other.
class MessagesTab final : public ChatTab {
public:
    // The context goes with the first message, when that comments a quiz. Where the newest messages are still to come,
    // an empty list waits for them.
    MessagesTab(double top, std::shared_ptr<PvPStatus> challenge, QString additionalContext, bool isToLoad);

    void updateChatScreen(const std::vector<LumoMessage *> &messages, bool hasMore, bool scrollToBottom);
    // See `IChatScreens`.
    bool undoLastMessage(const QString &text, const QString &additionalContext, bool hasJustFailed);

protected:
    void arrived() override;

private:
    NodePtr makeNotice() const;
    void showLine();
    void keepLine(const QString &text) const;
    void reposition(bool isExpanded, double offset);
    void showEnd();
    void follow();
    void fetchOldMessages();
    void sendMessage();

    const std::shared_ptr<PvPStatus> _challenge;
    QString _additionalContext;
    bool _isWaiting, _isFetchingOldMessages = false;
    const std::shared_ptr<ChatScreen> _list;
    const std::shared_ptr<ChatScreenCommentBox> _composer;
    NodePtr _notice;
};

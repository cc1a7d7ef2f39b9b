#pragma once
#include "lumosdk/core/LumoModel.h"
#include "lumosdk/utils/TriggerFuture.h"

class LumoConnection;
class LumoMessage;

// The conversation of a connection, with its id. Holds the messages that are known here, in the order of their times,
// and those that are on their way.
class LumoChat final : public LumoModel {
public:
    static const RecordClass CLASS;
    using Messages = std::vector<LumoMessage *>;

    explicit LumoChat(QString id)
        : LumoModel(std::move(id)) {
        _messagesInitialized.complete();
    }
    const RecordClass &recordClass() const override { return CLASS; }

    const Messages &messages() const { return _messages; }
    const Messages &pending() const { return _pending; } // in the order of sending
    // May be known while the messages are not.
    LumoMessage *latestMessage() const { return _latest; }
    LumoMessage *oldestMessage() const { return _messages.empty() ? nullptr : _messages.front(); }
    // Whether there may be older ones than those that are held.
    bool hasMore() const;
    int nbUnread() const { return _nbUnread; }
    bool chatNotifications() const { return _chatNotifications; }
    const QJsonValue &readTimes() const { return _readTimes; }
    LumoConnection *connection() const { return _connection; }
    // Succeeds once the newest messages are fetched; anew when only the latest one is known here.
    const TriggerFuture<> &messagesInitialized();
    bool hasLoadedMessages() { return messagesInitialized().isComplete(); }

    // The first two at once, the others when an answer is taken in.
    Signal<LumoChat *> newPendingMessage, updatedPending;
    Signal<LumoChat *> newMessage, updatedMessages, updatedLatest, updatedReadTimes;

    // A message that is to be sent.
    void pushPending(LumoMessage &message);
    bool dropPending(const LumoMessage &message);
    // One that is not to be sent any more.
    bool takeBack(LumoMessage &message);
    // One that the platform has stored. Says whether it is new here.
    enum class Origin { Received, Sent };
    bool addMessage(LumoMessage &message, Origin origin = Origin::Received);
    // A page of them, the newest first.
    void addPage(const Messages &page);
    // Drops what lies before messages that are not here. What has come after that time may still wait for those that it
    // follows.
    void dropBehindGap(double newest);

    // Takes over the members of a payload, but its messages.
    void takeState(const QJsonObject &payload);
    void setChatNotifications(bool enabled) { changeProperty(_chatNotifications, enabled); }
    void setLatest(LumoMessage &message) { changeProperty(_latest, &message); }
    void setConnection(LumoConnection &connection) { _connection = &connection; } // no news
    // Up to the latest message.
    void setRead();
    void remove() override;

private:
    // Of those on their way, the one of which this is the stored copy.
    LumoMessage *takeTwin(const LumoMessage &stored);
    void noteLatest(LumoMessage &message, bool isMine);
    void insert(LumoMessage &message);
    void queue(Signal<LumoChat *> &signal);

    Messages _messages, _pending;
    LumoMessage *_latest = nullptr;
    int _nbUnread = 0;
    double _lastNbUnreadTime = -1; // when the newest message was sent that counts as read
    bool _chatNotifications = true;
    QJsonValue _readTimes;
    LumoConnection *_connection = nullptr;
    TriggerFuture<> _messagesInitialized;
};

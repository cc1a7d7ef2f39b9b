#include "lumosdk/services/chat/LumoChat.h"

#include "lumosdk/core/FreeData.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/chat/savedMessages.h"
#include "lumosdk/services/connection/LumoConnection.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"

// Where the app keeps no messages on the device, its chats can't refer to them there.
static RecordField latestField(RecordField field) {
    field.read = [read = field.read](const LumoModel &chat) {
        return Lumo::settings().chatSync ? read(chat) : QVariant();
    };
    return field;
}

const RecordClass LumoChat::CLASS{
    "com.orbwell.lumosdk.services.chat::LumoChat",
    &LumoModel::CLASS,
    {
        field("_lastNbUnreadTime", &LumoChat::_lastNbUnreadTime),
        field("_nbUnread", &LumoChat::_nbUnread, {"nbUnread"}),
        field("_connection", &LumoChat::_connection),
        field("_chatNotifications", &LumoChat::_chatNotifications, {"newMessageNotif"}),
        field("_readTimes", &LumoChat::_readTimes, {"readTimes"}),
        latestField(field("_latest", &LumoChat::_latest)),
    },
};

bool LumoChat::hasMore() const {
    return !_messages.empty() && oldestMessage()->prevMsgState() != LumoMessage::PREV_STATE_NULL;
}

const TriggerFuture<> &LumoChat::messagesInitialized() {
    if (_latest && _messagesInitialized.isComplete() && _latest->prevMsgState() == LumoMessage::PREV_STATE_ON_SERVER)
        _messagesInitialized = {};
    return _messagesInitialized;
}

void LumoChat::queue(Signal<LumoChat *> &signal) {
    LumoSignalQueue::instance().queueSignalWithValue(signal, this);
}

void LumoChat::pushPending(LumoMessage &message) {
    message.showStatus(LumoMessage::MESSAGE_STATUS_PENDING);
    if (std::ranges::count(_pending, &message) || std::ranges::count(_messages, &message))
        return;
    _pending.push_back(&message);
    newPendingMessage.dispatch(this);
    updatedPending.dispatch(this);
}

bool LumoChat::dropPending(const LumoMessage &message) {
    const bool wasPending = std::erase(_pending, &message) > 0;
    if (wasPending)
        queue(updatedPending);
    return wasPending;
}

bool LumoChat::takeBack(LumoMessage &message) {
    const bool wasPending = std::erase(_pending, &message) > 0;
    if (wasPending)
        message.showStatus(LumoMessage::MESSAGE_STATUS_CREATED);
    return wasPending;
}

bool LumoChat::addMessage(LumoMessage &arriving, Origin origin) {
    const LumoMe *me = Lumo::me();
    if (!me || std::ranges::count(_messages, &arriving))
        return false;
    const bool isMine = arriving.sender() == me->profile();
    const bool wasPending = dropPending(arriving);
    LumoMessage *twin = isMine && !wasPending && origin == Origin::Received ? takeTwin(arriving) : nullptr;
    LumoMessage &message = twin ? *twin : arriving;
    noteLatest(message, isMine);
    insert(message);
    markChanged();
    queue(updatedMessages);
    return true;
}

LumoMessage *LumoChat::takeTwin(const LumoMessage &stored) {
    // What was said before in the same words is another message.
    const auto found = std::ranges::find_if(_pending, [&](const LumoMessage *message) {
        return stored.sentAt() > message->sentAfter() && valueCompare(message->content(), stored.content());
    });
    if (found == _pending.end())
        return nullptr;
    LumoMessage *twin = *found;
    twin->standFor(stored);
    twin->update();
    dropPending(*twin);
    return twin;
}

void LumoChat::noteLatest(LumoMessage &message, bool isMine) {
    if (_latest && message.sentAt() <= _latest->sentAt())
        return;
    if (isMine) {
        _lastNbUnreadTime = message.sentAt();
    } else if (message.sentAt() > _lastNbUnreadTime) {
        ++_nbUnread;
        LumoSignalQueue::instance().queueSignal(ChatService::instance().updatedUnreadChats);
    }
    _latest = &message;
    queue(newMessage);
    queue(updatedLatest);
}

void LumoChat::insert(LumoMessage &message) {
    const auto [first, last] = std::ranges::equal_range(_messages, message.sentAt(), {}, &LumoMessage::sentAt);
    // Two people may write at the very same time, one of them may not.
    if (std::none_of(first, last, [&](const LumoMessage *other) { return other->sender() == message.sender(); }))
        _messages.insert(last, &message);
}

void LumoChat::addPage(const Messages &page) {
    if (!page.empty() && !_messages.empty() && page.back()->sentAt() > _messages.back()->sentAt())
        _messages.clear(); // the two don't meet
    for (LumoMessage *message : page)
        addMessage(*message);
}

void LumoChat::dropBehindGap(double newest) {
    const auto gap = std::find_if(_messages.rbegin(), _messages.rend(), [newest](const LumoMessage *message) {
        return message->sentAt() <= newest && message->prevMsgState() == LumoMessage::PREV_STATE_ON_SERVER;
    });
    if (gap == _messages.rend() || *gap == oldestMessage())
        return;
    _messages.erase(_messages.begin(), std::prev(gap.base()));
    markChanged();
    queue(updatedMessages);
}

void LumoChat::takeState(const QJsonObject &payload) {
    const int unread = _nbUnread;
    const QJsonValue readTimes = _readTimes;
    take(payload);
    if (_nbUnread != unread)
        LumoSignalQueue::instance().queueSignal(ChatService::instance().updatedUnreadChats);
    if (_nbUnread == 0 && payload.contains("nbUnread"))
        setRead();
    if (_readTimes != readTimes)
        queue(updatedReadTimes);
}

void LumoChat::setRead() {
    changeProperty(_nbUnread, 0);
    if (_latest)
        changeProperty(_lastNbUnreadTime, _latest->sentAt());
}

void LumoChat::remove() {
    for (LumoMessage *message : Messages(_messages)) // a listener may change the list
        message->remove();
    if (Lumo::settings().chatSync)
        removeSavedMessages(*this);
    LumoModel::remove();
}

#include "lumosdk/services/chat/ChatService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/chat/messageKinds.h"
#include "lumosdk/services/chat/savedMessages.h"
#include "lumosdk/services/chat/uploadFiles.h"
#include "lumosdk/services/connection/LumoConnection.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

ChatService &ChatService::instance() {
    return World::current().get<ChatService>();
}

static Future<QJsonObject> callChat(const LumoChat &chat, const QStringList &path, const QJsonObject &payload,
                                    double timeout = 0) {
    if (!chat.connection()) // a sample
        return Future<QJsonObject>::failed(LumoSdkErrors::INVALID_INPUT);
    return LumoSDKRequest::call(chat.connection()->path() + path, payload, timeout);
}

static void tell(LumoChat &chat) {
    Store::instance().updateModel(chat);
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

// Why a message can't go out; null when it can.
static QString obstacleTo(const LumoMessage &message, bool isPrepared) {
    if (!message.chat() || !isPrepared)
        return LumoSdkErrors::MESSAGE_NOT_PREPARED_FOR_SENDING;
    const bool isSent = message.status() == LumoMessage::MESSAGE_STATUS_PENDING ||
                        message.status() == LumoMessage::MESSAGE_STATUS_SUCCESS;
    return isSent ? LumoSdkErrors::MESSAGE_ALREADY_SENT : QString();
}

Future<LumoChat *> ChatService::sendMessage(LumoMessage &message, const QJsonValue &appData, bool canNotify) {
    if (auto *media = dynamic_cast<LumoDataMessage *>(&message); media && !media->isForwarding())
        return sendDataMessage(*media);
    if (const QString obstacle = obstacleTo(message, loose::flag(message.content())); !obstacle.isNull())
        return Future<LumoChat *>::failed(obstacle);
    const QJsonObject payload{{"type", message.type()},
                              {"data", message.content()},
                              {"appData", appData},
                              {"canNotify", canNotify},
                              {"sentStamp", message.sentAtString()}};
    return sendInTurn(message, [&chat = *message.chat(), payload] {
        constexpr double PATIENCE = 30'000;
        return callChat(chat, {"message", "send"}, payload, PATIENCE);
    });
}

Future<LumoChat *> ChatService::sendDataMessage(LumoDataMessage &message,
                                                const std::function<void(double)> &onProgress) {
    if (const QString obstacle = obstacleTo(message, !message.sendData().isEmpty()); !obstacle.isNull())
        return Future<LumoChat *>::failed(obstacle);
    if (!Lumo::bridges().googleCloudStorageUploadManager)
        return Future<LumoChat *>::failed(LumoSdkErrors::NOT_AVAILABLE);
    const auto tellProgress = [&message, onProgress](double progress) {
        if (onProgress)
            onProgress(progress);
        message.updateUploadProgress(progress);
    };
    const auto request = [&message, tellProgress] {
        return callChat(*message.chat(), {"message", "initUpload"}, message.sendData())
            .chain([&message, tellProgress](const QJsonObject &places) {
                return uploadFiles(message, places, tellProgress);
            });
    };
    return sendInTurn(message, request).onSuccess([&message] {
        for (const QString &path : {message.previewLocalURL(), message.localURL()})
            if (!path.isEmpty())
                StorageManager::instance().removeFile(path);
    });
}

Future<LumoChat *> ChatService::sendInTurn(LumoMessage &message, std::function<Future<QJsonObject>()> request) {
    using Outcome = Future<LumoChat *>;
    LumoChat &chat = *message.chat();
    chat.pushPending(message);
    const auto isSenderGone = [sender = Lumo::me()] { return !sender || Lumo::me() != sender; };
    _currPendingMessage = _currPendingMessage.chainResult([=, this, &message, &chat] {
        // A message that has waited never goes out in the name of the next player.
        if (isSenderGone())
            return Outcome::failed(LumoSdkErrors::REQUEST_PURGED);
        if (message.status() != LumoMessage::MESSAGE_STATUS_PENDING) // meanwhile it was found stored, or taken back
            return message.id().isEmpty() ? Outcome::failed(LumoSdkErrors::CANCELLED_BY_USER)
                                          : Outcome::completed(&chat);
        return request().chain([=, this, &message](const QJsonObject &answer) {
            return isSenderGone() ? Outcome::failed(LumoSdkErrors::REQUEST_PURGED)
                                  : takeSent(message, answer["message"].toObject());
        });
    });
    return _currPendingMessage.onError([&message] {
        // A page or a live message may have brought it, although its own answer is lost.
        if (message.status() == LumoMessage::MESSAGE_STATUS_PENDING)
            message.showStatus(LumoMessage::MESSAGE_STATUS_FAILED);
    });
}

Future<LumoChat *> ChatService::takeSent(LumoMessage &message, const QJsonObject &payload) {
    LumoChat &chat = *message.chat();
    // It has an id when a page or a live message has brought it before this answer.
    LumoMessage *stored = processMessageData(payload, chat, message.id().isEmpty() ? &message : nullptr);
    if (!stored)
        return Future<LumoChat *>::failed(LumoSdkErrors::SERVER_ERROR);
    stored->setStatus(LumoMessage::MESSAGE_STATUS_SUCCESS);
    stored->update();
    chat.dropPending(message);
    chat.addMessage(*stored, LumoChat::Origin::Sent);
    tell(chat);
    return chat.messages().size() > 1 ? Future<LumoChat *>::completed(&chat) : getMessages(chat);
}

Future<LumoChat *> ChatService::forwardMessage(const LumoMessage &message, LumoChat &chat) {
    if (message.status() == LumoMessage::MESSAGE_STATUS_PENDING)
        return Future<LumoChat *>::failed(LumoSdkErrors::MESSAGE_ALREADY_SENT);
    LumoMessage *copy = messageOfKind({{"type", message.type()}, {"data", message.content()}}, {}, nullptr);
    if (!copy)
        return Future<LumoChat *>::failed(LumoSdkErrors::MESSAGE_NOT_PREPARED_FOR_SENDING);
    copy->setDefaultsForSending(chat, message.content());
    copy->setForwarding(message.appData());
    return sendMessage(*copy, copy->appData());
}

bool ChatService::deletePendingMessage(LumoMessage &message) {
    if (!message.chat() || !message.chat()->takeBack(message))
        return false;
    Store::instance().signalsOf<LumoMessage>().removed.dispatch(&message);
    return true;
}

void ChatService::merge(LumoChat &chat, const LumoChat::Messages &messages, Page page) {
    chat.addPage(messages);
    if (page == Page::Newest && !messages.empty())
        chat.dropBehindGap(messages.front()->sentAt());
}

Future<LumoChat *> ChatService::fetchNewest(LumoChat &chat, bool markAsRead) {
    return fetchPage(chat, {{"markAsRead", markAsRead}}, Page::Newest);
}

Future<LumoChat *> ChatService::getMessages(LumoChat &chat, bool markAsRead, bool forceRefresh) {
    const SavedPage saved = savedPage(chat.latestMessage());
    const auto finish = [&chat, initialized = chat.messagesInitialized()] {
        tell(chat);
        initialized.complete();
        return Future<LumoChat *>::completed(&chat);
    };
    if (saved.isComplete && !forceRefresh) {
        merge(chat, saved.messages, Page::Newest);
        return finish();
    }
    return fetchNewest(chat, markAsRead).chainResult([=, &chat](const Either<LumoChat *> &result) {
        if (result.isLeft() && result.getLeft().type() == LumoSdkErrors::REQUEST_PURGED)
            return Future<LumoChat *>::failed(result.getLeft());
        if (result.isLeft())
            merge(chat, saved.messages, Page::Newest);
        return finish();
    });
}

Future<LumoChat *> ChatService::getMessagesOlderThan(const LumoMessage &message) {
    constexpr double JUST_ABOVE = .001; // so the page joins what is here
    if (!message.chat())                // one that only a screen has made
        return Future<LumoChat *>::failed(LumoSdkErrors::INVALID_INPUT);
    LumoChat &chat = *message.chat();
    const SavedPage saved = savedPage(&message);
    if (!saved.isComplete)
        return fetchPage(chat, {{"olderThan", loose::text(message.sentAt() + JUST_ABOVE)}}, Page::Older);
    merge(chat, saved.messages, Page::Older);
    tell(chat);
    return Future<LumoChat *>::completed(&chat);
}

Future<LumoChat *> ChatService::fetchPage(LumoChat &chat, const QJsonObject &payload, Page page) {
    return callChat(chat, {"message", "get"}, payload).map([this, &chat, page](QJsonObject answer) {
        LumoChat::Messages messages;
        for (const QJsonValue &entry : answer.take("messages").toArray())
            if (LumoMessage *message = processMessageData(entry.toObject(), chat))
                messages.push_back(message);
        std::ranges::sort(messages, std::greater(), &LumoMessage::sentAt);
        for (LumoMessage *message : messages)
            if (message != messages.back())
                message->setPrevMsgState(LumoMessage::PREV_STATE_IN_DB);
            else if (answer.contains("hasMore") && !loose::flag(answer.value("hasMore")))
                message->setPrevMsgState(LumoMessage::PREV_STATE_NULL);
        std::ranges::for_each(messages, &LumoMessage::update);
        merge(chat, messages, page);
        processChatData(answer, *chat.connection());
        tell(chat);
        return &chat;
    });
}

Future<LumoChat *> ChatService::markAsRead(LumoChat &chat) {
    if (chat.nbUnread() == 0)
        return Future<LumoChat *>::completed(&chat);
    if (!chat.latestMessage())
        return Future<LumoChat *>::failed(LumoSdkErrors::INVALID_INPUT);
    const QJsonObject payload{{"messageSentAt", chat.latestMessage()->sentAtString()}};
    return callChat(chat, {"message", "read"}, payload).map([this, &chat] {
        chat.setRead();
        LumoSignalQueue::instance().queueSignal(updatedUnreadChats);
        tell(chat);
        return &chat;
    });
}

Future<QJsonObject> ChatService::updateChatNotificationSettings(LumoChat &chat, bool enabled) {
    return callChat(chat, {"update"}, {{"newMessageNotif", enabled}}).onSuccess([&chat, enabled] {
        chat.setChatNotifications(enabled);
        tell(chat);
    });
}

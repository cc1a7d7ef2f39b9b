/*
 * Holds what the kinds of message have in common: the fields that are saved, the defaults of a
 * message made here, and how content, time and status change. Setters record changes through
 * `changeProperty`, and `update` then hands the message to the store, whereas `showStatus` tells
 * its listeners directly.
 */
#include "lumosdk/services/chat/LumoMessage.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/LumoLogger.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "platform/data/Json.h"
#include "platform/World.h"

// `savedPage` names the table and the columns `_chat` and `_sentAt` in its SQL, so renaming them
// here means changing that query too.
const RecordClass LumoMessage::CLASS{
    "com.orbwell.lumosdk.services.chat::LumoMessage",
    &LumoModel::CLASS,
    {
        field("_type", &LumoMessage::_type),
        field("_appData", &LumoMessage::_appData, {"appData"}),
        field("_sentAt", &LumoMessage::_sentAt),
        field("_sentAtStr", &LumoMessage::_sentAtStr),
        field("_sender", &LumoMessage::_sender),
        field("_app", &LumoMessage::_app),
        field("_chat", &LumoMessage::_chat),
        field("_status", &LumoMessage::_status),
        field("prevMsgState", &LumoMessage::_prevMsgState),
    },
    {},
    "table_Message", // of all kinds
};

void LumoMessage::setDefaultsForSending(LumoChat &chat, const QJsonValue &content) {
    _chat = &chat;
    _data = content;
    _app = Lumo::app();
    _sender = Lumo::me() ? Lumo::me()->profile() : nullptr;
    _status = MESSAGE_STATUS_CREATED;
    // The clock counts milliseconds: 1700000000500 becomes 1700000000.5 seconds.
    const double now = double(World::current().clock.wallTime()) / 1000;
    setSentAt(now, loose::text(now));
    _sentAfter = chat.latestMessage() ? chat.latestMessage()->sentAt() : 0;
}

void LumoMessage::setForwarding(const QJsonValue &appData) {
    _appData = appData;
    _forwarding = true;
}

void LumoMessage::update() {
    Store::instance().updateModel(*this, Lumo::settings().chatSync ? Store::Write::Yes : Store::Write::No);
}

// The spelling follows the number: a time equal to the present one leaves the old spelling in
// place.
void LumoMessage::setSentAt(double time, const QString &spelled) {
    if (changeProperty(_sentAt, time))
        changeProperty(_sentAtStr, spelled);
}

void LumoMessage::takeContent(const QJsonValue &content) {
    // A payload without content must not wipe what is already known.
    if (content.isUndefined())
        return;
    if (_type == MESSAGE_TYPE_TEXT)
        changeProperty(_data, content.isString() ? content : loose::text(content));
    else if (QString error; content.isString() && !parseJson(content.toString(), &error))
        LUMO_LOG.error("ChatService couldn't parse JSON message data", error);
    else
        changeData(content);
}

// The new status is in place before the listeners run, and repeating the same one tells them
// nothing.
void LumoMessage::showStatus(const QString &status) {
    if (std::exchange(_status, status) != status)
        updated.dispatch(this);
}

// Only the id, time, status and what is known of the message before are taken over. Content,
// sender and chat stay this message's own.
void LumoMessage::standFor(const LumoMessage &stored) {
    changeId(stored.id());
    setSentAt(stored._sentAt, stored._sentAtStr);
    setStatus(stored._status);
    setPrevMsgState(stored._prevMsgState);
}

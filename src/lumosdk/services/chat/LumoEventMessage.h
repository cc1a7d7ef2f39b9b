/*
 * Represents an event of the conversation as a message, such as someone leaving or a new topic.
 * The accessors read the content at each call, so they follow whatever content the message holds
 * by then.
 */
#pragma once
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/LumoMessage.h"
#include "lumosdk/services/chat/prepared.h"

// Something that has happened to the conversation itself.
class LumoEventMessage final : public LumoMessage {
public:
    static constexpr auto EVENT_TYPE_LEAVE_GROUP = "LEAVE_GROUP", EVENT_TYPE_JOIN_GROUP = "JOIN_GROUP",
                          EVENT_TYPE_UPDATE_GROUP_TOPIC = "UPDATE_GROUP_TOPIC",
                          EVENT_TYPE_ACCEPT_REQUEST = "ACCEPT_REQUEST";
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoEventMessage", &LumoMessage::CLASS};

    // `messageOfKind` picks this class by the same type, so the two have to agree.
    explicit LumoEventMessage(QString id)
        : LumoMessage(std::move(id), MESSAGE_TYPE_CHAT_EVENT) {}
    const RecordClass &recordClass() const override { return CLASS; }
    static LumoEventMessage &createForSending(LumoChat &chat, const QString &eventType) {
        return prepared<LumoEventMessage>(chat, eventType);
    }

    QString eventType() const { return loose::text(getData("type")); }
    QString topic() const { return loose::text(getData("topic")); }
    // Whom it is about. Names from Facebook may come later, which `updated` then tells.
    QStringList usersNames();

private:
    // Empty while a Facebook profile is still to come; `usersNames` leaves such a name out.
    QString nameOf(const QString &identifier);
};

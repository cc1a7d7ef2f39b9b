/*
 * Builds the kinds of `OldMessage`: a written one, the meeting of the players and the online mark.
 * They share one class and are told apart by what their context holds.
 */
#include "logic/chat/OldMessage.h"

#include "logic/chat/meetingTextKey.h"
#include "platform/World.h"

OldMessage::OldMessage(const JsonReader &json)
    : _userId(json.text("userId"))
    , _text(json.text("text"))
    , _fromApp(json.text("fromApp")) {
    if (json.has("type"))
        _type = json.text("type");
    if (json.has("timestamp"))
        _timestamp = json.real("timestamp");
    // A context that comes as a string is passed over, so `hasContext` stays false for it.
    if (json.has("context") && !json.value("context").isString())
        _context = json.object("context");
}

OldMessage OldMessage::createMessage(const QString &userId, const QString &text, const QJsonObject &context) {
    OldMessage message;
    message._userId = userId;
    message._text = text;
    message._timestamp = double(World::current().clock.wallTime() / 1000);
    if (!context.isEmpty())
        message._context = context;
    return message;
}

OldMessage OldMessage::createMeetingMessage(const JsonReader &meetInfo, const QString &playerId) {
    OldMessage message;
    // This is the reader, not a writer: `getMeetingTextKey` compares the id with `by` to pick the
    // wording.
    message._userId = playerId;
    message._timestamp = double(meetInfo.int64("date"));
    message._context = meetInfo;
    return message;
}

OldMessage OldMessage::createOnlineInfoMessage() {
    OldMessage message;
    message._context = QJsonObject{{"online", true}};
    return message;
}

QString OldMessage::getMeetingTextKey() const {
    return isMeetingMessage() ? meetingTextKey(_context->text("type"), _context->text("by") == _userId)
                              : meetingTextKey({}, false);
}

#pragma once
#include "platform/data/JsonReader.h"

#include <optional>

// A message as the game server kept them before the platform did.
class OldMessage {
public:
    explicit OldMessage(const JsonReader &json);
    static OldMessage createMessage(const QString &userId, const QString &text, const QJsonObject &context = {});
    // How the players met, as the player with that id reads it.
    static OldMessage createMeetingMessage(const JsonReader &meetInfo, const QString &playerId);
    static OldMessage createOnlineInfoMessage();

    const QString &getWriterId() const { return _userId; }
    const QString &getText() const { return _text; }
    std::optional<double> getTimestamp() const { return _timestamp; } // seconds since 1970
    const QString &getType() const { return _type; }
    const QString &getFromApp() const { return _fromApp; }

    bool hasContext() const { return _context.has_value(); }
    bool isMeetingMessage() const { return _context && _context->isSent("type"); }
    bool isOnlineStatusMessage() const { return _context && _context->isSent("online"); }
    QString getMeetingTextKey() const;

    // Of the quiz that it comments.
    bool isQuizCompleted() const { return quiz().text("state") == "completed"; }
    QString getPlaylistName() const { return quiz().text("playlistName"); }
    int getOpponenScore() const { return quiz().int32("opponentScore"); }
    int getSenderScore() const { return quiz().int32("senderScore"); }

private:
    OldMessage() = default;
    JsonReader quiz() const { return _context ? _context->object("quiz") : JsonReader(); }

    QString _userId, _text, _type = "text", _fromApp;
    std::optional<double> _timestamp;
    std::optional<JsonReader> _context;
};

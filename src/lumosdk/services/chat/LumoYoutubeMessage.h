/*
 * Carries a video that is only linked to, so there are no files and no upload. Incoming content
 * may have the id and the picture under different keys, and the accessors take the first that is
 * filled.
 */
#pragma once
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/LumoMessage.h"
#include "lumosdk/services/chat/prepared.h"

// A link to a film on the web.
class LumoYoutubeMessage final : public LumoMessage {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoYoutubeMessage", &LumoMessage::CLASS};

    // The same type as an uploaded video. The "provider" that `createForSending` writes is what
    // lets `messageOfKind` recognize it as a link.
    explicit LumoYoutubeMessage(QString id)
        : LumoMessage(std::move(id), MESSAGE_TYPE_VIDEO) {}
    const RecordClass &recordClass() const override { return CLASS; }
    static LumoYoutubeMessage &createForSending(LumoChat &chat, const QString &id, const QString &preview) {
        return prepared<LumoYoutubeMessage>(
            chat, QJsonObject{{"pid", id}, {"preview", QJsonObject{{"url", preview}}}, {"provider", "youtube"}});
    }

    QString thumbURL() const { return firstOf({getData("thumbUrl"), getData("preview")["url"]}); }
    QString videoId() const { return firstOf({getData("id"), getData("url"), getData("pid")}); }

private:
    // With no "thumbUrl" but a preview address, `thumbURL` gives the latter. Empty if none of the
    // values counts as set.
    static QString firstOf(std::initializer_list<QJsonValue> values) {
        const auto found = std::ranges::find_if(values, loose::flag);
        return found == values.end() ? QString() : loose::text(*found);
    }
};

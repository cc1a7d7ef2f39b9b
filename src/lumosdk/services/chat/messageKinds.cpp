/*
 * Finds or makes the record for a message that a payload tells of. The type in the payload selects
 * the class, except for videos, where the data has to be looked at too. The record then comes from
 * the store, or is the caller's own under a new id. A caller must expect null for a type that is
 * empty or not known.
 */
#include "lumosdk/services/chat/messageKinds.h"

#include "lumosdk/core/LumoLogger.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/chat/LumoAudioMessage.h"
#include "lumosdk/services/chat/LumoEventMessage.h"
#include "lumosdk/services/chat/LumoImageMessage.h"
#include "lumosdk/services/chat/LumoMusicMessage.h"
#include "lumosdk/services/chat/LumoStickerMessage.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "lumosdk/services/chat/LumoVideoMessage.h"
#include "lumosdk/services/chat/LumoYoutubeMessage.h"
#include "platform/data/Json.h"

// The store is asked first: a message it knows under this id keeps its record, and `existing` is
// then left as it was.
template <class Kind> static LumoMessage *find(const QString &id, LumoMessage *existing) {
    if (Kind *known = Store::instance().getModel<Kind>(id))
        return known;
    if (!existing)
        return &Store::instance().create<Kind>(id);
    // The record keeps the class it was made with; `Kind` has no say here.
    existing->changeId(id);
    return existing;
}

// The data may come as an object or as its JSON text. An object has no string to parse, so it is
// used as it is.
static bool isLink(const QJsonValue &data) {
    const QJsonValue film = parseJson(data.toString()).value_or(data);
    return loose::flag(film["yt"]) || loose::flag(film["isYoutube"]) || film["provider"] == "youtube";
}

LumoMessage *messageOfKind(const QJsonObject &payload, const QString &id, LumoMessage *existing) {
    // Videos are not in here, since their type alone doesn't settle the class.
    static const std::map<QString, LumoMessage *(*)(const QString &, LumoMessage *)> KINDS{
        {LumoMessage::MESSAGE_TYPE_TEXT, find<LumoTextMessage>},
        {LumoMessage::MESSAGE_TYPE_STICKER, find<LumoStickerMessage>},
        {"sticker", find<LumoStickerMessage>},
        {LumoMessage::MESSAGE_TYPE_IMAGE, find<LumoImageMessage>},
        {LumoMessage::MESSAGE_TYPE_AUDIO, find<LumoAudioMessage>},
        {LumoMessage::MESSAGE_TYPE_CHAT_EVENT, find<LumoEventMessage>},
        {LumoMessage::MESSAGE_TYPE_SHARED_SONG, find<LumoMusicMessage>},
    };
    const QString type = loose::text(payload[u"type"]);
    if (type == LumoMessage::MESSAGE_TYPE_VIDEO)
        return isLink(payload[u"data"]) ? find<LumoYoutubeMessage>(id, existing) : find<LumoVideoMessage>(id, existing);
    // Passed over without a log entry, unlike a type that is filled but not known.
    if (type.isEmpty())
        return nullptr;
    if (const auto kind = KINDS.find(type); kind != KINDS.end())
        return kind->second(id, existing);
    LUMO_LOG.error("Message is not of a recognized type.", type);
    return nullptr;
}

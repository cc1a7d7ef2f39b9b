/*
 * Carries a song as an object under "song" in the content, with an optional text beside it under
 * "message". The accessors of the song share one lookup, which also understands content that has
 * the song's fields at the top level.
 */
#pragma once
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/LumoMessage.h"
#include "lumosdk/services/chat/prepared.h"

// A song, shared from the music quiz of the family.
class LumoMusicMessage final : public LumoMessage {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoMusicMessage", &LumoMessage::CLASS};

    explicit LumoMusicMessage(QString id)
        : LumoMessage(std::move(id), MESSAGE_TYPE_SHARED_SONG) {}
    const RecordClass &recordClass() const override { return CLASS; }
    static LumoMusicMessage &createForSending(LumoChat &chat, const QJsonObject &song, const QString &text = {}) {
        QJsonObject content{{"song", song}};
        if (!text.isEmpty())
            content["message"] = text;
        return prepared<LumoMusicMessage>(chat, content);
    }

    QString songUrl() const { return ofSong("songUrl"); }
    QString thumbUrl() const { return ofSong("picture"); }
    QString songTitle() const { return ofSong("title"); }
    QString songArtist() const { return ofSong("artist"); }
    QString iTunesUrl() const { return ofSong("itunes_url"); }
    QString songCadenzoId() const { return ofSong("cadenzo_id"); }
    // Read from the top level, since the text lies beside the song and not in it.
    QString messageCadenzo() const { return loose::text(getData("message")); }

private:
    // Both {"song": {"title": "A"}} and {"title": "A"} give "A" for "title". Once "song" is an
    // object, the top level is no longer tried, even if the key is missing there.
    QString ofSong(const QString &key) const {
        const QJsonValue song = getData("song");
        return loose::text(song.isObject() ? song[key] : getData(key));
    }
};

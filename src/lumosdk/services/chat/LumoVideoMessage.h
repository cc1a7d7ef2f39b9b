/*
 * A video with a preview image, both files on this device until they are uploaded. When one is
 * made for sending, its content holds just the size of the preview, and the files are set apart
 * from it. The type is shared with `LumoYoutubeMessage`, and `messageOfKind` decides between them
 * by the content.
 */
#pragma once
#include "lumosdk/services/chat/LumoDataMessage.h"
#include "lumosdk/services/chat/prepared.h"

class LumoVideoMessage final : public LumoDataMessage {
public:
    // Shared by all video messages and read when the upload begins.
    static inline int maxDuration = -1; // for the upload; -1 is no limit
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoVideoMessage",
                                          &LumoDataMessage::CLASS};

    explicit LumoVideoMessage(QString id)
        : LumoDataMessage(std::move(id), MESSAGE_TYPE_VIDEO) {}
    const RecordClass &recordClass() const override { return CLASS; }
    static LumoVideoMessage &createForSending(LumoChat &chat, int previewWidth, int previewHeight,
                                              const QString &localURL, const QString &previewLocalURL) {
        const QJsonObject preview{{"width", previewWidth}, {"height", previewHeight}};
        auto &message = prepared<LumoVideoMessage>(chat, QJsonObject{{"preview", preview}});
        // The preview's size goes out twice, in the content and as "previewMeta", from the same
        // object so that they agree.
        message.setFiles({{"contentType", "video/mp4"}, {"previewType", "image/jpg"}, {"previewMeta", preview}},
                         localURL, previewLocalURL);
        return message;
    }

    bool isYoutube() const { return getData("isYoutube") == "true"; }
    // Without a "preview" object the lookup yields an undefined value, not a failure.
    QString previewURL() const { return loose::text(getData("preview")["url"]); }
    int previewWidth() const { return loose::int32(getData("preview")["width"]); }
    int previewHeight() const { return loose::int32(getData("preview")["height"]); }
};

/*
 * Makes an image message for sending: settles the size, writes it into the content, and gives the
 * same content to the platform as the description of the file.
 */
#include "lumosdk/services/chat/LumoImageMessage.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/chat/prepared.h"

LumoImageMessage &LumoImageMessage::createForSending(LumoChat &chat, const QString &localURL, int width, int height,
                                                     const QString &provider) {
    const auto &uploader = Lumo::bridges().googleCloudStorageUploadManager;
    // The content names the size under the upload limits. Without an uploader the size stays as
    // given.
    const QSize size = uploader ? uploader->getImageSize(maxWidth, maxHeight, width, height) : QSize(width, height);
    QJsonObject content{{"width", size.width()}, {"height", size.height()}};
    if (!provider.isEmpty())
        content["provider"] = provider;
    auto &message = prepared<LumoImageMessage>(chat, content);
    message.setFiles({{"contentType", "image/jpg"}, {"contentMeta", content}}, localURL);
    return message;
}

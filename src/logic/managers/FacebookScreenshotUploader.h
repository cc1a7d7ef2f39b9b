#pragma once
#include "lumosdk/utils/Future.h"

#include <QImage>

// Publishes a picture in the player's own album at Facebook, which the first one makes. Whoever has asked for it may
// be gone before it is there.
class FacebookScreenshotUploader final {
public:
    static constexpr auto ALBUM_NAME = "Trivella";
    // What an upload fails with
    static constexpr auto PERMISSION_DENIED_ERROR_EVENT = "PERMISSION_DENIED_ERROR_EVENT",
                          ALBUM_CREATION_ERROR_EVENT = "ALBUM_CREATION_ERROR_EVENT",
                          PICTURE_UPLOAD_ERROR_EVENT = "PICTURE_UPLOAD_ERROR_EVENT";

    // The people on the picture are written as by `photoTags`.
    FacebookScreenshotUploader(QImage picture, QString tags, QString comment = {});

    Future<> publish() const;

private:
    Future<> upload(const QString &album) const;

    QImage _picture;
    QString _tags, _comment;
};

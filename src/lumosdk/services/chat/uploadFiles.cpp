/*
 * Uploads the files of a message through the bridge to the places that the platform has named. If
 * there is a place for a preview, that goes first and the content follows. The uploader reports
 * through a callback with a code and a value, which `ending` turns into progress, success or
 * failure of a future.
 */
#include "lumosdk/services/chat/uploadFiles.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/chat/LumoImageMessage.h"
#include "lumosdk/services/chat/LumoVideoMessage.h"
#include "platform/data/Json.h"

namespace {

using Uploader = IGoogleCloudStorageUpload;
using OnProgress = std::function<void(double)>;

// The callback holds a copy while the upload function returns `stored`, so this relies on copies
// of the future sharing one result.
struct File {
    const char *name;
    QString path;
    TriggerFuture<QJsonObject> stored = {};
};

// Logs the problem and gives the code to fail with. Only FILE_TOO_BIG is passed on; for the others
// the code is empty.
ServerError problemWith(const File &file, const QString &code) {
    if (code == Uploader::NOT_SUPPORTED)
        LUMO_LOG.error("Upload not supported - " + file.path);
    else
        LUMO_LOG.warn(code == Uploader::FILE_TOO_BIG ? "File too big" : "Upload failed", file.name);
    return code == Uploader::FILE_TOO_BIG ? code : QString();
}

// The callback may come many times with progress, which leaves the future open. Any code other
// than progress or done ends it as a failure.
Uploader::Callback ending(const File &file, const OnProgress &onProgress) {
    return [file, onProgress](const QString &code, const QJsonValue &value) {
        if (code == Uploader::FILE_UPLOAD_PROGRESS)
            return onProgress(loose::real(value));
        if (code != Uploader::FILE_UPLOAD_DONE)
            return file.stored.fail(problemWith(file, code));
        // A finished upload can still be refused by the storage, so only an answer with "success"
        // as true counts. An answer that can't be parsed becomes an empty object and thus a
        // failure.
        const QJsonObject answer = parseJson(value.toString()).value_or(QJsonValue()).toObject();
        if (answer["success"] == true)
            file.stored.complete(answer);
        else
            file.stored.fail(loose::text(answer["error"]));
    };
}

// Uploaded without a size limit, and its progress is dropped, so the progress a caller sees is
// that of the content alone.
Future<QJsonObject> uploadPreview(const QString &path, const QJsonValue &place) {
    const File file{"Preview", path};
    Lumo::bridges().googleCloudStorageUploadManager->uploadImageToServer(
        path, loose::text(place["uploadUrl"]), jsonText(place["uploadFields"]), -1, -1, ending(file, [](double) {}));
    return file.stored;
}

Future<QJsonObject> uploadContent(const QString &path, const QJsonValue &place, bool hasPreview,
                                  const OnProgress &onProgress) {
    const File file{"Content", path};
    const auto &uploader = Lumo::bridges().googleCloudStorageUploadManager;
    const QString address = loose::text(place["uploadUrl"]), fields = jsonText(place["uploadFields"]);
    const auto callback = ending(file, onProgress);
    // The kind of file is told from the places, not from the message: a preview means a video, the
    // content type "audio/wav" a sound, and all else is taken for an image.
    if (hasPreview)
        uploader->uploadVideoToServer(path, address, fields, LumoVideoMessage::maxDuration, callback);
    else if (place["uploadFields"]["Content-Type"] == "audio/wav")
        uploader->uploadBinaryFileToServer(path, address, fields, callback);
    else
        uploader->uploadImageToServer(path, address, fields, LumoImageMessage::maxWidth, LumoImageMessage::maxHeight,
                                      callback);
    return file.stored;
}

} // namespace

Future<QJsonObject> uploadFiles(const LumoDataMessage &message, const QJsonObject &places,
                                const OnProgress &onProgress) {
    const bool hasPreview = places.contains("preview");
    // Keeps copies of the path and the places, because with a preview this runs later, when the
    // references passed in may be gone.
    const auto content = [=, path = message.localURL()] {
        return uploadContent(path, places["content"], hasPreview, onProgress);
    };
    return hasPreview ? uploadPreview(message.previewLocalURL(), places["preview"]).chain(content) : content();
}

#pragma once
#include <functional>
#include <QJsonValue>
#include <QSize>

// Brings the files of messages to the cloud storage, at an address and with form fields that the platform has signed.
class IGoogleCloudStorageUpload {
public:
    // Told how far it is, from 0 to 1, and once how it ended: with the storage's answer as JSON text, or with a
    // problem.
    static constexpr auto FILE_UPLOAD_PROGRESS = "FILE_UPLOAD_PROGRESS", FILE_UPLOAD_DONE = "FILE_UPLOAD_DONE",
                          FILE_UPLOAD_ERROR = "FILE_UPLOAD_ERROR", NOT_SUPPORTED = "NOT_SUPPORTED",
                          FILE_TOO_BIG = "FILE_TOO_BIG";
    using Callback = std::function<void(const QString &code, const QJsonValue &value)>;

    virtual ~IGoogleCloudStorageUpload() = default;
    // The fields are JSON text. A limit of -1 is none.
    virtual void uploadImageToServer(const QString &path, const QString &address, const QString &fields, int maxWidth,
                                     int maxHeight, Callback callback) = 0;
    virtual void uploadVideoToServer(const QString &path, const QString &address, const QString &fields,
                                     int maxDuration, Callback callback) = 0;
    virtual void uploadBinaryFileToServer(const QString &path, const QString &address, const QString &fields,
                                          Callback callback) = 0;
    // What a picture will measure once it is within the limits.
    virtual QSize getImageSize(int maxWidth, int maxHeight, int width, int height) const = 0;
};

#pragma once
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/LumoMessage.h"

// A message whose content is a file, which goes to a storage of its own before the message is sent.
class LumoDataMessage : public LumoMessage {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoDataMessage", &LumoMessage::CLASS};

    using LumoMessage::LumoMessage;
    const RecordClass &recordClass() const override { return CLASS; }

    QString url() const { return loose::text(getData("url")); }
    // The file on this device, while it is not stored.
    const QString &localURL() const { return _localURL; }
    const QString &previewLocalURL() const { return _previewLocalURL; }
    // What the platform is told of the files before they come.
    const QJsonObject &sendData() const { return _sendData; }
    double progress() const { return _progress; }
    Signal<double> uploadProgress;

    void setMessageData(const QJsonObject &data) { changeProperty(_data, data); }
    void setFiles(const QJsonObject &sendData, const QString &localURL, const QString &previewLocalURL = {}) {
        _sendData = sendData;
        _localURL = localURL;
        _previewLocalURL = previewLocalURL;
        _progress = 0;
    }
    void updateUploadProgress(double progress) {
        _progress = progress;
        uploadProgress.dispatch(progress);
    }

private:
    QString _localURL, _previewLocalURL;
    QJsonObject _sendData;
    double _progress = 1;
};

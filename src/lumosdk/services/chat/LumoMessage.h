#pragma once
#include "lumosdk/core/LumoModel.h"

class LumoApp;
class LumoChat;
class LumoProfile;

// One message of a conversation; each kind of content has a class of its own. The stored ones are known by their time
// and their sender. One that was made here has no id until the platform has taken it.
class LumoMessage : public LumoModel {
public:
    static inline const QString MESSAGE_TYPE_TEXT = "text", MESSAGE_TYPE_STICKER = "json/sticker",
                                MESSAGE_TYPE_IMAGE = "json/image", MESSAGE_TYPE_VIDEO = "json/video",
                                MESSAGE_TYPE_AUDIO = "json/audio", MESSAGE_TYPE_CHAT_EVENT = "json/chatEvent",
                                MESSAGE_TYPE_SHARED_SONG = "json/sharedSong";
    static inline const QString MESSAGE_STATUS_CREATED = "created", MESSAGE_STATUS_PENDING = "pending",
                                MESSAGE_STATUS_FAILED = "failed", MESSAGE_STATUS_SUCCESS = "success";
    static constexpr auto MESSAGE_ERROR_TOO_LARGE = "MESSAGE_DATA_TOO_LARGE";
    // What is known of the message before this one: there may be one that is not here, it is here, there is none.
    static inline const QString PREV_STATE_ON_SERVER = "PREV_STATE_ON_SERVER", PREV_STATE_IN_DB = "PREV_STATE_IN_DB",
                                PREV_STATE_NULL = "PREV_STATE_NULL";
    static const RecordClass CLASS;

    LumoMessage(QString id, QString type)
        : LumoModel(std::move(id))
        , _type(std::move(type)) {}
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &type() const { return _type; }
    // Seconds since 1970, with a fraction.
    virtual double sentAt() const { return _sentAt; }
    const QString &sentAtString() const { return _sentAtStr; }
    // When the newest message was sent that was there before this one was made; 0 without one.
    double sentAfter() const { return _sentAfter; }
    // What the sender's app has attached.
    virtual QJsonValue appData() const { return _appData; }
    LumoProfile *sender() const { return _sender; }
    LumoApp *app() const { return _app; }
    LumoChat *chat() const { return _chat; }
    const QString &status() const { return _status; }
    const QJsonValue &content() const { return _data; }
    // A copy of another message, whose files are stored already.
    bool isForwarding() const { return _forwarding; }
    const QString &prevMsgState() const { return _prevMsgState; }

    // As one from the signed-in user, at this moment.
    void setDefaultsForSending(LumoChat &chat, const QJsonValue &content);
    void setForwarding(const QJsonValue &appData);
    void setSender(LumoProfile &sender) { changeProperty(_sender, &sender); }
    void setSentAt(double time, const QString &spelled);
    void setApp(LumoApp &app) { changeProperty(_app, &app); }
    void setChat(LumoChat &chat) { _chat = &chat; } // no news
    // Tells what has changed. Messages stay on the device only where the app keeps a copy of its chats.
    void update();
    void setPrevMsgState(const QString &state) { changeProperty(_prevMsgState, state); }
    void setStatus(const QString &status) { changeProperty(_status, status); }
    // At once, for who shows the message on its way.
    void showStatus(const QString &status);
    // A text as it is, all else as an object or its JSON text. Nothing undefined.
    void takeContent(const QJsonValue &content);
    // Takes the place of a record that the platform has sent of the same message.
    void standFor(const LumoMessage &stored);

private:
    QString _type;
    QJsonValue _appData;
    double _sentAt = -1, _sentAfter = 0;
    QString _sentAtStr, _status, _prevMsgState = PREV_STATE_ON_SERVER;
    LumoProfile *_sender = nullptr;
    LumoApp *_app = nullptr;
    LumoChat *_chat = nullptr;
    bool _forwarding = false;
};

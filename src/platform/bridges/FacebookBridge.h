#pragma once
#include "platform/bridges/NativeBridge.h"

#include <functional>
#include <QJsonObject>
#include <QStringList>

class FacebookBridge : public NativeBridge<FacebookBridge> {
public:
    using SessionAnswer = std::function<void(bool success, bool userCancelled, const QString &error)>;
    // Empty when nothing came back.
    using Answer = std::function<void(const QJsonObject &)>;

    virtual bool isSupported() const { return false; }
    // The suffix tells the game's editions apart when the network's own app leads back to them.
    virtual void init(const QString &appId, const QString &urlSuffix) {}
    virtual void activateApp() {}

    virtual bool isSessionOpen() const { return false; }
    virtual QString accessToken() const { return {}; }
    virtual double expirationTimestamp() const { return 0; } // of the token
    // The older way asks through the accounts of the system, where it has some.
    virtual void openSessionWithReadPermissions(const QStringList &permissions, SessionAnswer answer,
                                                bool inOlderWay = false) {
        refuse(std::move(answer));
    }
    virtual void reauthorizeSessionWithReadPermissions(const QStringList &permissions, SessionAnswer answer) {
        refuse(std::move(answer));
    }
    virtual void reauthorizeSessionWithPublishPermissions(const QStringList &permissions, SessionAnswer answer) {
        refuse(std::move(answer));
    }
    virtual void closeSessionAndClearTokenInformation() {}

    virtual void requestWithGraphPath(const QString &path, const QJsonObject &parameters, const QString &method,
                                      Answer answer) {
        later(std::move(answer), QJsonObject());
    }
    // "apprequests" or "feed". Answers with `params`, or with `cancel` when the player has closed it.
    virtual void dialog(const QString &method, const QJsonObject &parameters, Answer answer) {
        later(std::move(answer), QJsonObject());
    }

private:
    static void refuse(SessionAnswer answer) {
        later(std::move(answer), false, false, QString("Facebook is not there"));
    }
};

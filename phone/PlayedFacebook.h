#pragma once
#include "platform/bridges/FacebookBridge.h"

#include <QJsonArray>

struct SheetAnswer;

// Asks the player in windows of the system, and the local stand-in of the servers for all the rest: its address is the
// app id. Who has signed in stays so until the log-out, but the token is a new one in each run and is stored nowhere.
class PlayedFacebook final : public FacebookBridge {
public:
    bool isSupported() const override { return true; }
    void init(const QString &appId, const QString &urlSuffix) override;

    bool isSessionOpen() const override { return _isOpen; }
    QString accessToken() const override { return _isOpen ? _token : QString(); }
    void openSessionWithReadPermissions(const QStringList &permissions, SessionAnswer answer, bool) override;
    void reauthorizeSessionWithReadPermissions(const QStringList &permissions, SessionAnswer answer) override;
    void reauthorizeSessionWithPublishPermissions(const QStringList &permissions, SessionAnswer answer) override;
    void closeSessionAndClearTokenInformation() override;

    void requestWithGraphPath(const QString &path, const QJsonObject &parameters, const QString &method,
                              Answer answer) override;
    void dialog(const QString &method, const QJsonObject &parameters, Answer answer) override;

private:
    struct Decisions {
        QStringList granted, declined;
        bool hasFailed = false;
    };
    void send(const QString &path, QJsonObject fields, const QString &method, Answer answer) const;
    // For what needs the token, which may still be on its way after the start.
    void sendSigned(const QString &path, const QJsonObject &fields, const QString &method, Answer answer);
    void logIn(const Decisions &decisions, std::function<void()> done);
    // Asks who the owner is. The phone knows it before the game needs it, so that its windows open at once.
    void learn(std::function<void()> done = [] {});
    void whenKnown(std::function<void()> done);
    // Friends with these ids; without any, all who can be invited.
    QJsonArray people(const QStringList &ids) const;
    // One after the other.
    static void askFor(QStringList permissions, Decisions made, std::function<void(const Decisions &)> done);
    void askForRequest(const QJsonObject &request, const Answer &answer);
    void askForPost(const QJsonObject &post, const Answer &answer);

    QString _address, _token;
    QJsonObject _owner;
    bool _isOpen = false;
};

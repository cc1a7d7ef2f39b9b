#pragma once
#include <QJsonArray>
#include <QJsonObject>
#include <QString>

// Tells the platform how the game is used: sessions and named events. They go out at once while nobody is signed in,
// and otherwise wait for the log-out.
class TrackingService {
public:
    static TrackingService &instance();

    // Once it is known whether somebody is signed in.
    void start();
    void trackEvent(const QString &name, QJsonObject data = {});
    void loginAttempt(const QString &method);
    void loginSuccess(const QString &method, const QString &userId);
    void loginError(const QString &method, const QString &code);

    // Before a log-out, whose purge does not stop what is sent here.
    void endSession();

    // For links that players share; nothing in it is escaped.
    QString addTrackingToURL(const QString &url, const QString &source = {}) const;

private:
    static constexpr qint64 NEVER = -10;

    static qint64 now();
    // A short absence from the game does not end the session.
    void activate();
    // Of this installation; made at its first start.
    const QString &installId();
    void startSession();
    void sendBatch();

    QString _installId, _sessionId;
    qint64 _leftAt = NEVER;
    QJsonArray _events;
};

#pragma once
#include "lumosdk/services/tracking/PerformanceMeasureService.h"
#include "lumosdk/utils/Future.h"
#include "platform/events/Signal.h"

class LumoApp;
class LumoTrackingEvent;

// Tells the platform how an app is used: sessions and named events, the common ones in `LumoStandardEvents`. They go
// out at once while nobody is signed in, and otherwise wait for the log-out or one of the occasions below.
class TrackingService {
public:
    static TrackingService &instance();

    // Once it is known whether somebody is signed in. Begins a session, as each return after a while does.
    void start();
    Signal<const QString &> sessionStarted; // with its id

    void trackEvent(const QString &name, QJsonObject data = {}, bool forceSend = false);
    // Further occasions to send what waits. The delay is in milliseconds.
    void setBatchTimer(bool isEnabled, double delay = 10'000);
    void setSendBatchOnFocusOut(bool isEnabled) { _sendsOnFocusOut = isEnabled; }
    // All events that wait, for a request of which they are a part; empty without any. They wait again when it fails.
    QJsonObject batchParams(const Future<> &delivery);
    // Before a log-out, whose purge does not stop what is sent here.
    void endSession();

    // Of this installation; made at its first start.
    const QString &installId();

    // For links that players share; nothing in it is escaped.
    QString addTrackingToURL(const QString &url, const QString &source = {}) const;
    Future<QString> shortenURL(const QString &url) const;
    Future<QString> addTrackingAndShortenURL(const QString &url, const QString &source = {}) const {
        return shortenURL(addTrackingToURL(url, source));
    }
    // What became of an advertisement for another app of the family.
    void trackCrossPromo(const QString &action, const LumoApp &target, const QString &campaignId = {}) const;

    // How the app runs on this device, told at these numbers of seconds of its use. Once in a run.
    void startPerformanceMeasureService(const Trackers &trackers, const std::vector<int> &trackingSeconds = {
                                                                      60, 120, 300, 600, 1200, 2400, 3600, 7200});

private:
    static constexpr qint64 NEVER = -10;

    static qint64 now();
    // A short absence from the game does not end the session.
    void startSession();
    void sendBatch();

    QString _installId, _sessionId;
    qint64 _leftAt = NEVER;
    std::vector<LumoTrackingEvent *> _events;
    bool _sendsOnFocusOut = false;
    SlotPtr _batchTimer;
    std::optional<PerformanceMeasureService> _performance;
};

#pragma once
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/utils/Future.h"

#include <QStringList>

// Brings all that is known here of the player's world up to date, in one request.
class ClientService {
public:
    static ClientService &instance();

    // Asks for these parts of it. The push token also registers this device. Succeeds with the answer, once it is
    // taken in.
    Future<QJsonObject> clientInit(const QStringList &fields, const QString &pushToken = {});

    // Asks for what is new since the last answer. With the refresh enabled, this happens again and again, each time
    // after a pause that begins with the answer before.
    void refresh();
    static constexpr double REFRESH_RATE = 15'000; // milliseconds
    // Takes effect with the next answer.
    void setClientRefresh(bool enabled, double pause = REFRESH_RATE);
    void setClientRefreshRate(double pause = REFRESH_RATE);
    // From when on things are new, and how long to pause, as far as an answer tells it.
    void takeTimes(const QJsonObject &answer);
    // For a log-out.
    void reset() { stopTimer(); }

    Future<double> serverTime() const;

private:
    // An answer to `clientInit` holds all contacts and reminders, one to `refresh` only the new ones.
    Future<QJsonObject> ask(const QString &path, const QJsonObject &payload, Items items);
    // Thousands of contacts may come at once, which takes some turns of the event loop.
    Future<> takeIn(const QJsonObject &answer, Items items);
    void takeRest(const QJsonObject &answer, Items items);
    static void takeApps(const QJsonObject &answer);
    void startTimer();
    void stopTimer();

    Future<> _taken = Future<>::completed(); // the last answer that came
    QString _updateTime;
    bool _refreshEnabled = false;
    double _refreshPause = REFRESH_RATE;
    SlotPtr _timer;
};

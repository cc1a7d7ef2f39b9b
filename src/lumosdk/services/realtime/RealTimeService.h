#pragma once
#include <QJsonObject>
#include <QStringList>

// Live messages of the platform, which change the same records as its answers do. They come on channels that the
// platform names for the signed-in user.
class RealTimeService {
public:
    static RealTimeService &instance();

    // Whether the app wants them.
    bool enabled() const { return _enabled; }
    void setEnabled(bool enabled);
    bool isRunning() const { return _isRunning; }

    // The channels of an answer: subscribed to at once, or as soon as the app wants them.
    void init(const QJsonObject &channel);
    // For a log-out.
    void reset();

private:
    friend class World;
    RealTimeService();

    void subscribe();
    void unsubscribe();
    void take(const QJsonObject &message);

    bool _enabled = true, _isRunning = false;
    QString _subscribeKey;
    QStringList _channelNames;
};

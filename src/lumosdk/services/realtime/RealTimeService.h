#pragma once
#include "lumosdk/utils/Future.h"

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

    // Who takes in the part of a message under this key, and who takes out a record of this kind. A later one replaces
    // the former.
    using Processor = std::function<void(const QJsonObject &payload)>;
    using Deleter = std::function<void(const QString &id)>;
    void registerProcessor(const QString &key, Processor processor);
    void unregisterProcessor(const QString &key);
    void registerDeleter(const QString &kind, Deleter deleter);
    void unregisterDeleter(const QString &kind);
    // Of a message or an answer, by their kinds; the ids come as a list or as the keys of an object.
    void takeDeletions(const QJsonObject &deletions) const;

    // Asks for the channels.
    Future<> getRealTimeToken();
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
    // In the order of their registration, since contacts refer to users.
    std::vector<std::pair<QString, Processor>> _processors;
    std::vector<std::pair<QString, Deleter>> _deleters;
};

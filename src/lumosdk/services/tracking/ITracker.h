#pragma once
#include <QJsonObject>

// Somebody who takes down what the app measures of itself.
class ITracker {
public:
    virtual ~ITracker() = default;
    virtual bool logEvent(const QString &eventName, const QJsonObject &data = {}) = 0;
};
using Trackers = std::vector<std::shared_ptr<ITracker>>;

#pragma once
#include "platform/bridges/NativeBridge.h"

#include <QJsonObject>
#include <QStringList>

// Messages that a server sends to all who have subscribed to a channel.
class RealtimeBridge : public NativeBridge<RealtimeBridge> {
public:
    virtual bool isSupported() const { return false; }
    virtual void subscribe(const QString &subscribeKey, const QStringList &channelNames) {}
    virtual void unsubscribe(const QStringList &channelNames) {}

    Signal<const QJsonObject &> received;
};

#pragma once
#include "platform/bridges/RealtimeBridge.h"
#include "platform/events/Slot.h"

// Listens at the local stand-in of the servers, whose address is the key.
class PlayedRealtime final : public RealtimeBridge {
public:
    bool isSupported() const override { return true; }
    void subscribe(const QString &subscribeKey, const QStringList &channelNames) override;
    void unsubscribe(const QStringList &channelNames) override;

private:
    void listen();

    QString _address;
    QStringList _channels;
    QJsonValue _last; // number of the last message
    SlotPtr _answer, _retry;
};

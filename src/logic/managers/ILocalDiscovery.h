#pragma once
#include <functional>
#include <QString>

// Finds players on devices nearby, by the name of a service and that of the player. By itself it is not there.
class ILocalDiscovery {
public:
    using FoundPeer = std::function<void(const QString &peerName)>;

    virtual ~ILocalDiscovery() = default;

    virtual bool isSupported() const { return false; }
    // Lets others find this player.
    virtual void startAssistant(const QString &serviceType, const QString &peerName) {}
    virtual void stopAssistant() {}
    // Calls back for each player found: the same one again and again, and even this one.
    virtual void startDiscovery(const QString &serviceType, const QString &peerName, FoundPeer found) {}
    virtual void stopDiscovery() {}
};

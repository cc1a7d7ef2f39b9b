#include "lumosdk/services/realtime/RealTimeService.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/client/ClientService.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/user/UserService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/bridges/RealtimeBridge.h"
#include "platform/data/Json.h"
#include "platform/data/Loose.h"

RealTimeService &RealTimeService::instance() {
    return World::current().get<RealTimeService>();
}

RealTimeService::RealTimeService() {
    RealtimeBridge::instance().received.add([this](const QJsonObject &message) { take(message); });
    registerProcessor("user", [](const QJsonObject &payload) { UserService::instance().processUserData(payload); });
    registerProcessor("contact", [](const QJsonObject &payload) { DuoService::instance().processDuoData(payload); });
    registerDeleter("contact", [](const QString &id) { DuoService::instance().deleteDuo(id); });
}

template <class Handlers> static void removeHandler(Handlers &handlers, const QString &key) {
    std::erase_if(handlers, [&](const auto &handler) { return handler.first == key; });
}

void RealTimeService::registerProcessor(const QString &key, Processor processor) {
    unregisterProcessor(key);
    _processors.emplace_back(key, std::move(processor));
}

void RealTimeService::unregisterProcessor(const QString &key) {
    removeHandler(_processors, key);
}

void RealTimeService::registerDeleter(const QString &kind, Deleter deleter) {
    unregisterDeleter(kind);
    _deleters.emplace_back(kind, std::move(deleter));
}

void RealTimeService::unregisterDeleter(const QString &kind) {
    removeHandler(_deleters, kind);
}

void RealTimeService::takeDeletions(const QJsonObject &deletions) const {
    for (const auto &[kind, remove] : _deleters) {
        const QJsonValue ids = deletions[kind];
        for (const QString &id : ids.isObject() ? ids.toObject().keys() : ids.toVariant().toStringList())
            remove(id);
    }
}

void RealTimeService::setEnabled(bool enabled) {
    _enabled = enabled;
    if (!enabled)
        unsubscribe();
    else if (!_channelNames.isEmpty())
        subscribe();
    else
        getRealTimeToken();
}

Future<> RealTimeService::getRealTimeToken() {
    return LumoSDKRequest::call("/realtime/subscribe").map([this](const QJsonObject &answer) {
        ClientService::instance().takeTimes(answer);
        init(answer["channel"].toObject());
    });
}

void RealTimeService::init(const QJsonObject &channel) {
    const QString key = channel.contains("subscribeKey") ? loose::text(channel["subscribeKey"]) : _subscribeKey;
    const QStringList names =
        channel.contains("channelNames") ? channel["channelNames"].toVariant().toStringList() : _channelNames;
    if (channel.isEmpty() || key != _subscribeKey || names != _channelNames)
        unsubscribe(); // also from what is no longer named, which may be a former player's
    _subscribeKey = key;
    _channelNames = names;
    if (_enabled && !channel.isEmpty())
        subscribe();
}

void RealTimeService::subscribe() {
    auto &bridge = RealtimeBridge::instance();
    if (!_isRunning && bridge.isSupported()) {
        _isRunning = true;
        bridge.subscribe(_subscribeKey, _channelNames);
    }
}

void RealTimeService::unsubscribe() {
    if (std::exchange(_isRunning, false))
        RealtimeBridge::instance().unsubscribe(_channelNames);
}

void RealTimeService::reset() {
    unsubscribe();
    _subscribeKey.clear();
    _channelNames.clear();
}

void RealTimeService::take(const QJsonObject &message) {
    if (!_enabled || !Lumo::me())
        return;
    LUMO_LOG.info("RealTime Data", jsonText(message));
    takeDeletions(message["delete"].toObject());
    for (const auto &[key, process] : _processors)
        if (message.contains(key))
            process(message[key].toObject());
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

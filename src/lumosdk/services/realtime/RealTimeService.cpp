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
}

void RealTimeService::setEnabled(bool enabled) {
    _enabled = enabled;
    if (!enabled)
        unsubscribe();
    else if (!_channelNames.isEmpty())
        subscribe();
    else
        LumoSDKRequest::call("/realtime/subscribe").onSuccess([this](const QJsonObject &answer) {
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
    ClientService::takeDeletions(message["delete"].toObject());
    UserService::instance().processUserData(message["user"].toObject());
    DuoService::instance().processDuoData(message["contact"].toObject());
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

#include "lumosdk/services/tracking/TrackingService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/GUID.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/account/LumoMe.h"
#include "platform/data/replaceFirst.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

TrackingService &TrackingService::instance() {
    return World::current().get<TrackingService>();
}

void TrackingService::start() {
    ApplicationEvents::instance().activated.add([this] { activate(); });
    ApplicationEvents::instance().deactivated.add([this] { _leftAt = now(); });
    activate();
}

qint64 TrackingService::now() {
    return World::current().clock.wallTime() / 1000;
}

const QString &TrackingService::installId() {
    static constexpr auto FILE = "lumosdkTrackingInstallId.txt";
    if (_installId.isEmpty())
        _installId = StorageManager::instance().loadText(FILE);
    if (_installId.isEmpty()) {
        _installId = GUID::create() + Lumo::settings().appId;
        StorageManager::instance().storeText(FILE, _installId);
    }
    return _installId;
}

void TrackingService::trackEvent(const QString &name, QJsonObject data) {
    if (name.isEmpty())
        return LUMO_LOG.error("TrackingService", "logged event must have a name!");
    if (_sessionId.isEmpty())
        startSession();
    data["eventName"] = replaceFirst(name, " ", "_");
    data["eventTime"] = now();
    _events.append(data);
    if (!Lumo::me())
        sendBatch();
}

void TrackingService::loginAttempt(const QString &method) {
    trackEvent("loginAttempt", {{"installId", installId()}, {"loginMethod", method}});
}
void TrackingService::loginSuccess(const QString &method, const QString &userId) {
    trackEvent("loginSuccess", {{"installId", installId()}, {"loginMethod", method}, {"userId", userId}});
}
void TrackingService::loginError(const QString &method, const QString &code) {
    trackEvent("loginError", {{"installId", installId()}, {"loginMethod", method}, {"loginErrorMessage", code}});
}

void TrackingService::activate() {
    constexpr qint64 SHORT_ABSENCE = 10; // seconds
    const qint64 absence = now() - std::exchange(_leftAt, NEVER);
    if (_sessionId.isEmpty() || std::abs(absence) >= SHORT_ABSENCE)
        startSession();
}

void TrackingService::startSession() {
    _sessionId = installId() + QString::number(now());
    trackEvent("sessionStart", {{"installId", installId()}});
}

void TrackingService::endSession() {
    sendBatch();
    _sessionId.clear();
}

void TrackingService::sendBatch() {
    if (_events.isEmpty())
        return;
    const QJsonArray events = std::exchange(_events, {});
    const QJsonObject batch{
        {"eventData", events}, {"appId", Lumo::settings().appId}, {"sessionId", _sessionId}, {"batchTime", now()}};
    LumoSDKRequest::call("/tracking/event/batch", batch).onError([this, events](const QString &code) {
        if (code == LumoSdkErrors::REQUEST_PURGED) // it has arrived, only its answer was dropped
            return;
        for (const QJsonValue &event : events)
            _events.append(event);
    });
}

QString TrackingService::addTrackingToURL(const QString &url, const QString &source) const {
    const LumoMe *me = Lumo::me();
    const QString address = url.section('#', 0, 0), fragment = url.section('#', 1, 1);
    return address + (address.contains('?') ? "" : "?") + "&source_userId=" + (me ? me->id() : "null") +
           "&source_appId=" + Lumo::settings().appId + (source.isEmpty() ? "" : "&source_ref=" + source) +
           (fragment.isEmpty() ? "" : '#' + fragment);
}

#include "lumosdk/services/app/AppService.h"

#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

AppService &AppService::instance() {
    return World::current().get<AppService>();
}

AppService::Apps AppService::getCachedApps() const {
    return Store::instance().getModelsOfType<LumoApp>();
}

AppService::Apps AppService::getCachedAppsAvailableToUser() const {
    return Store::instance().getModelsOfType<LumoApp>(&LumoApp::availableToUser, true);
}

AppService::Apps AppService::getCachedAppsAvailableToDevice() const {
    return Store::instance().getModelsOfType<LumoApp>(&LumoApp::availableToDevice, true);
}

LumoApp *AppService::getCachedApp(const QString &id) const {
    return Store::instance().getModel<LumoApp>(id);
}

Future<LumoApp *> AppService::getApp(const QString &id) const {
    return LumoSDKRequest::call("/app/get", {{"appIds", QJsonArray{id}}}).map([this](const QJsonObject &answer) {
        const Apps apps = processMultipleModelsWithData(
            answer["update"]["app"], "appId", [this](const QJsonObject &payload) { return processAppData(payload); });
        LumoSignalQueue::instance().releaseSignalDispatchQueue();
        return apps.empty() ? nullptr : apps.front();
    });
}

LumoApp *AppService::processAppData(const QJsonObject &payload, Store::Write write) const {
    const QString id = idOf(payload, u"appId");
    if (id.isEmpty())
        return nullptr;
    auto &app = Store::instance().findOrCreate<LumoApp>(id);
    app.take(payload);
    Store::instance().updateModel(app, write);
    return &app;
}

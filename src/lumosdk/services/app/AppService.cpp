#include "lumosdk/services/app/AppService.h"

#include "lumosdk/datastore/Store.h"
#include "platform/World.h"

AppService &AppService::instance() {
    return World::current().get<AppService>();
}

LumoApp *AppService::getCachedApp(const QString &id) const {
    return Store::instance().getModel<LumoApp>(id);
}

LumoApp *AppService::processAppData(const QJsonObject &payload) const {
    const QString id = idOf(payload, u"appId");
    if (id.isEmpty())
        return nullptr;
    auto &app = Store::instance().findOrCreate<LumoApp>(id);
    app.take(payload);
    Store::instance().updateModel(app);
    return &app;
}

#include "lumosdk/core/Lumo.h"

#include "lumosdk/database/LocalDatabase.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/client/ClientService.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/realtime/RealTimeService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

void Lumo::config(LumoSdkConfig config, LumoBridgeManager bridges) {
    if (World::current().find<Lumo>())
        throw std::logic_error("Lumo should be accessed only in a static way.");
    World::current().add<Lumo>(std::move(config), std::move(bridges));
    LocalDatabase::instance().start();
    if (const LumoMe *user = AccountService::instance().loadMeData())
        setMeID(user->id());
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

Lumo &Lumo::instance() {
    if (Lumo *configured = World::current().find<Lumo>())
        return *configured;
    throw std::logic_error("call .config before using any services.");
}

LumoMe *Lumo::me() {
    return Store::instance().getModel<LumoMe>(instance()._meID);
}

QString Lumo::authToken() {
    const LumoMe *user = me();
    return user && user->account() ? user->account()->authToken() : QString();
}

LumoApp *Lumo::app() {
    return Store::instance().getModel<LumoApp>(settings().appId);
}

Future<QJsonObject> Lumo::clientInit(const QStringList &fields, const QString &pushToken) {
    return ClientService::instance().clientInit(fields, pushToken).onSuccess([] { initialize().complete(); });
}

void Lumo::reset() {
    ClientService::instance().reset();
    RealTimeService::instance().reset();
    DuoService::instance().reset();
    Store::instance().purgeStore();
    LocalDatabase::instance().purgeDatabase();
    LumoSignalQueue::instance().clear();
    AccountService::instance().purgeMeData();
    instance()._meID.clear();
    instance()._initialize = {};
}

#include "lumosdk/core/Lumo.h"

#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/LumoApp.h"
#include "platform/World.h"

void Lumo::config(LumoSdkConfig config, LumoBridgeManager bridges) {
    if (World::current().find<Lumo>())
        throw std::logic_error("Lumo should be accessed only in a static way.");
    World::current().add<Lumo>(std::move(config), std::move(bridges));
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

void Lumo::reset() {
    Store::instance().purgeStore();
    instance()._meID.clear();
    instance()._initialize = {};
}

/*
 * Sets up the one `Lumo` of the current `World` and answers for what hangs on it. `config` creates
 * it, starts the database, looks for the last user among the stored records or through
 * `AccountService`, and completes `configured`. Until then the settings come from `preInitConfig`,
 * if that was called, and `instance` throws. The state of the connection is an entry of its own in
 * the `World`, so it can be read and set before `config`, and `reset` leaves it alone.
 */
#include "lumosdk/core/Lumo.h"

#include "lumosdk/database/LocalDatabase.h"
#include "lumosdk/database/ModelDatabaseService.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/chat/LumoMessage.h"
#include "lumosdk/services/client/ClientService.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/realtime/RealTimeService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

namespace {

struct BeforeConfig {
    LumoSdkConfig settings;
};

bool hasSettings() {
    return World::current().find<Lumo>() || World::current().find<BeforeConfig>();
}

struct Connection {
    bool isThere = true;
    Signal<bool> changed;
};
Connection &connection() {
    return World::current().get<Connection>();
}

// The staging address goes in before the placeholder is filled, so it may hold "{environment}"
// too. In "test", an address with "api-{environment}" gets "api-test"; one without the placeholder
// stays as it is.
LumoSdkConfig forEnvironment(LumoSdkConfig config) {
    if (config.environment == LumoSdkConfig::ENVIRONMENT_STAGE && !config.stagingUrl.isEmpty())
        config.serverUrl = config.stagingUrl;
    config.serverUrl.replace("{environment}", config.environment);
    return config;
}

void forgetRecords() {
    Store::instance().purgeStore();
    LocalDatabase::instance().purgeDatabase();
    LumoSignalQueue::instance().purgeSignalDispatchQueue();
}

// Brings back all records of the last run, if one of them is its user.
LumoMe *userOfDatabase() {
    if (!ModelDatabaseService::loadModelsFromDatabase({LumoMessage::CLASS.tableOverride}))
        return nullptr;
    const auto users = Store::instance().getModelsOfType<LumoMe>();
    if (!users.empty())
        return users.front();
    // Records without a user belong to nobody who is signed in, so they go from the store, the
    // database and the signal queue alike.
    forgetRecords();
    return nullptr;
}

} // namespace

Future<LumoMe *> Lumo::config(LumoSdkConfig config, LumoBridgeManager bridges) {
    if (World::current().find<Lumo>())
        throw std::logic_error("Lumo should be accessed only in a static way.");
    // Has to come before the rest: `settings`, `setMeID` and `initialize` below all need the
    // `Lumo` that is added here.
    World::current().add<Lumo>(forEnvironment(std::move(config)), std::move(bridges));
    LocalDatabase::instance().start();
    LumoMe *user = settings().loadLocal ? userOfDatabase() : nullptr;
    // With the records of the last run back, nobody has to wait for a first `clientInit`. A user
    // from `AccountService` comes without them, so `initialize` stays open then.
    if (user)
        initialize().complete();
    else
        user = AccountService::instance().loadMeData();
    if (user)
        setMeID(user->id());
    // Released only once the id is set, so that listeners who hear of it from here on can ask for
    // `me`.
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
    // Completes with null as well: no user is a result here, not a failure.
    instance()._configured.complete(user);
    return configured();
}

Future<LumoMe *> Lumo::configured() {
    if (const Lumo *lumo = World::current().find<Lumo>())
        return lumo->_configured;
    return Future<LumoMe *>::failed();
}

void Lumo::preInitConfig(LumoSdkConfig config) {
    World::current().get<BeforeConfig>().settings = forEnvironment(std::move(config));
}

const LumoSdkConfig &Lumo::settings() {
    // The early settings count only while there is no `Lumo`; from `config` on, its own take their
    // place.
    const auto *early = World::current().find<Lumo>() ? nullptr : World::current().find<BeforeConfig>();
    return early ? early->settings : instance()._config;
}

QString Lumo::clientVersion() {
    return hasSettings() ? settings().clientVersion : QString();
}

QString Lumo::environment() {
    return hasSettings() ? settings().environment : QString();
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
    // `me` goes through `instance`, which throws before `config`, hence the question first.
    const LumoMe *user = World::current().find<Lumo>() ? me() : nullptr;
    return user && user->account() ? user->account()->authToken() : QString();
}

LumoApp *Lumo::app() {
    return Store::instance().getModel<LumoApp>(settings().appId);
}

Future<QJsonObject> Lumo::clientInit(const QStringList &fields, const QString &pushToken) {
    // A failed request leaves `initialize` open, and a later one can still complete it.
    return ClientService::instance().clientInit(fields, pushToken).onSuccess([] { initialize().complete(); });
}

void Lumo::reset() {
    ClientService::instance().reset();
    RealTimeService::instance().reset();
    DuoService::instance().reset();
    forgetRecords();
    AccountService::instance().purgeMeData();
    instance()._meID.clear();
    // A fresh trigger, which the next successful `clientInit` completes. `_configured` keeps its
    // result, since `config` runs only once.
    instance()._initialize = {};
}

bool Lumo::isConnected() {
    return connection().isThere;
}

void Lumo::setIsConnected(bool isConnected) {
    // The new state is stored before the signal goes out, so listeners who ask `isConnected` get
    // the new answer. Setting the same state again tells nobody.
    if (std::exchange(connection().isThere, isConnected) != isConnected)
        connection().changed.dispatch(isConnected);
}

Signal<bool> &Lumo::onConnectionStatusChange() {
    return connection().changed;
}

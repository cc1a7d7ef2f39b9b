#pragma once
#include "lumosdk/bridges/LumoBridgeManager.h"
#include "lumosdk/core/LumoSdkConfig.h"
#include "lumosdk/utils/TriggerFuture.h"

class LumoApp;
class LumoMe;

// The way into the platform's SDK, for the app and for the SDK itself.
class Lumo {
public:
    // Once in a run, before anything else; the user of the last run is then signed in. Throws at a second time, as all
    // others do before the first.
    static void config(LumoSdkConfig config, LumoBridgeManager bridges);

    static const LumoSdkConfig &settings() { return instance()._config; }
    static LumoBridgeManager &bridges() { return instance()._bridges; }

    // The signed-in user, or none.
    static LumoMe *me();
    static void setMeID(const QString &id) { instance()._meID = id; }
    // Of the signed-in user; else empty.
    static QString authToken();
    // This game's own record, or none before the platform has told of it.
    static LumoApp *app();

    // Asks for parts of the player's world, as a log-in and each refresh do: see `ClientService`.
    static Future<QJsonObject> clientInit(const QStringList &fields, const QString &pushToken = {});
    // Succeeds when the first of these has.
    static const TriggerFuture<> &initialize() { return instance()._initialize; }
    // Forgets the user and all records, as a log-out does at once.
    static void reset();

private:
    friend class World;
    Lumo(LumoSdkConfig config, LumoBridgeManager bridges)
        : _config(std::move(config))
        , _bridges(std::move(bridges)) {}
    static Lumo &instance();

    const LumoSdkConfig _config;
    LumoBridgeManager _bridges;
    QString _meID;
    TriggerFuture<> _initialize;
};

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
    // others do before the first, unless they say otherwise.
    static Future<LumoMe *> config(LumoSdkConfig config, LumoBridgeManager bridges);
    // What that came to: the user of the last run, or none. Fails before it.
    static Future<LumoMe *> configured();
    // For an app that asks the platform before it is configured: what its requests need until then.
    static void preInitConfig(LumoSdkConfig config);

    static const LumoSdkConfig &settings();
    // Of these, what can be asked at any time: empty before `config`.
    static QString clientVersion();
    static QString environment();
    static LumoBridgeManager &bridges() { return instance()._bridges; }

    // The signed-in user, or none.
    static LumoMe *me();
    static void setMeID(const QString &id) { instance()._meID = id; }
    // Of the signed-in user; else empty, also before `config`.
    static QString authToken();
    // This game's own record, or none before the platform has told of it.
    static LumoApp *app();

    // Always fails: what older apps still call, before they move to `clientInit`.
    static Future<> init(const QStringList &fields, const QString &pushToken = {}) { return Future<>::failed(); }
    // Asks for parts of the player's world, as a log-in and each refresh do: see `ClientService`.
    static Future<QJsonObject> clientInit(const QStringList &fields, const QString &pushToken = {});
    // Succeeds when the first of these has.
    static const TriggerFuture<> &initialize() { return instance()._initialize; }
    // Told of each answer that brings the player's world up to date, once it is taken in.
    static Signal<const QJsonObject &> &dataLoaded() { return instance()._dataLoaded; }
    // Forgets the user and all records, as a log-out does at once.
    static void reset();

    // Whether the last request found a connection; `networkInfo` of the bridges knows whether there is one now.
    static bool isConnected();
    static void setIsConnected(bool isConnected);
    static Signal<bool> &onConnectionStatusChange();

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
    TriggerFuture<LumoMe *> _configured;
    Signal<const QJsonObject &> _dataLoaded;
};

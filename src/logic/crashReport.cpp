/*
 * Builds one flat JSON report of an error and posts it to the game server. Facts of the device and
 * runtime go in first; those of the SDK and the game follow only if these objects exist, since an
 * error may strike before they are made.
 */
#include "logic/crashReport.h"

#include "logic/Game.h"
#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/server/parameters.h"
#include "lumosdk/core/Lumo.h"
#include "platform/bridges/NetworkInfoBridge.h"
#include "platform/data/replaceFirst.h"
#include "platform/data/Secrets.h"
#include "platform/device/DeviceFacts.h"
#include "platform/net/HttpTransport.h"

#include <typeinfo>

void sendCrashReport(const std::exception &error) {
    const DeviceFacts &device = DeviceFacts::instance();
    // `typeid` on the reference yields the name of the thrown class, not of `std::exception`, in
    // the spelling of the compiler. The message passes through `withoutSecrets` before it enters
    // the report.
    QJsonObject report{
        {"errorID", typeid(error).name()},
        {"errorMessage", withoutSecrets(QString::fromUtf8(error.what()))},
        {"stackTrace", ""},
        {"manufacturer", device.manufacturer},
        {"os", device.operatingSystem},
        {"cpuArchitecture", QSysInfo::currentCpuArchitecture()},
        {"deviceLanguage", device.language()},
        {"runtimeVersion", qVersion()},
        {"timeElapsed", qRound64(World::current().clock.now() / 1000)},
        {"lumoApiVersion", LumoSdkConfig::API_VERSION},
    };
    // Stays in the report either way, so a missing SDK can be told from missing ids.
    report["lumoConfigured"] = World::current().find<Lumo>() ? "Success" : "Error: null";
    if (World::current().find<Lumo>()) {
        const DeviceIdProvider &ids = Lumo::bridges().deviceIDProvider;
        addText(report, "deviceId", ids.getID());
        addText(report, "deviceIDFV", ids.getIDFV());
        addText(report, "deviceIDFA", ids.getIDFA());
    }
    if (const Game *game = World::current().find<Game>()) {
        addText(report, "userId", game->getUserId());
        report["appVersion"] = game->appVersion;
        report["isPremium"] = GameConstants::instance().isPremium;
        report["isWifi"] = NetworkInfoBridge::instance().isOnWifi();
    }
    addText(report, "deviceModel", device.model);
    addText(report, "osVersion", device.osVersion);
    // The address is that of the version check, with "version" exchanged for "logs/aserror".
    const QString address = replaceFirst(GameConfig::CHECK_VERSION_URL, "version", "logs/aserror");
    HttpTransport::instance().send({.method = HttpRequest::Post, .url = address, .fields = report}, [] {});
}

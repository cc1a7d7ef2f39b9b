#include "lumosdk/services/client/ClientService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/LumoTools.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/client/inTurns.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/realtime/RealTimeService.h"
#include "lumosdk/services/shop/ShopService.h"
#include "lumosdk/services/user/UserService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

#include <QDateTime>

ClientService &ClientService::instance() {
    return World::current().get<ClientService>();
}

Future<QJsonObject> ClientService::clientInit(const QStringList &fields, const QString &pushToken) {
    const int secondsEast = QDateTime::fromMSecsSinceEpoch(World::current().clock.wallTime()).offsetFromUtc();
    QJsonObject payload{
        {"fields", QJsonArray::fromStringList(fields + QStringList("app"))},
        {"appBuildKind", Lumo::settings().clientType},
        {"timezoneOffset", -secondsEast / 60},
        {"deviceType", LumoTools::instance().deviceType()},
        {"deviceOSVersion", Lumo::bridges().nativeCapabilities.getOSVersion()},
    };
    LumoTools::instance().applyDeviceIDs(payload);
    if (!pushToken.isEmpty())
        payload["deviceToken"] = pushToken;
    if (const QString token = Lumo::bridges().facebook->getAccessToken(); !token.isEmpty())
        payload["fbToken"] = token;
    return LumoSDKRequest::call("/client/init", payload).chain([this](const QJsonObject &answer) {
        // One after the other, since each takes out the contacts that it does not name.
        _taken = _taken.chainResult([=, this, me = Lumo::me()] {
            return me == Lumo::me() ? takeIn(answer) : Future<>::failed(LumoSdkErrors::REQUEST_PURGED);
        });
        return _taken.map([answer] { return answer; });
    });
}

Future<> ClientService::takeIn(const QJsonObject &answer) {
    if (!Lumo::me()) {
        LUMO_LOG.error("must be logged in to process a client/init or refresh");
        return Future<>::completed();
    }
    if (answer.contains("contacts"))
        Store::instance().flagGarbage<LumoDuo>();
    auto users = payloadsOf(answer["users"], "userId"), contacts = payloadsOf(answer["contacts"], "contactId");
    const size_t count = users.size() + contacts.size();
    auto take = [users = std::move(users), contacts = std::move(contacts)](size_t i) {
        if (i < users.size())
            UserService::instance().processUserData(users[i]);
        else
            DuoService::instance().processDuoData(contacts[i - users.size()]);
    };
    return inTurns(count, std::move(take)).map([=, this] { takeRest(answer); });
}

void ClientService::takeRest(const QJsonObject &answer) {
    auto &store = Store::instance();
    const bool hasReminders = answer.contains("pendingReminders");
    if (hasReminders)
        store.flagGarbage<LumoReminder>();
    processMultipleModelsWithData(answer["pendingReminders"], "content", [](const QJsonObject &payload) {
        return AccountService::instance().processReminderData(payload);
    });
    store.willTakeOut.dispatch();
    if (answer.contains("contacts"))
        store.takeOut<LumoDuo>();
    if (hasReminders)
        store.takeOut<LumoReminder>();

    processMultipleModelsWithData(answer["purchasedItems"], "id", [](QJsonObject payload) {
        payload["owned"] = true;
        return ShopService::instance().processShopItemData(payload);
    });
    takeApps(answer);
    if (answer.contains("channel"))
        RealTimeService::instance().init(answer["channel"].toObject());
    if (answer.contains("suggestedContactsCount"))
        DuoService::instance().setSuggestedContactsCount(loose::int32(answer["suggestedContactsCount"]));
    takeDeletions(answer["delete"].toObject());
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

void ClientService::takeApps(const QJsonObject &answer) {
    const QJsonArray available = answer["availableAppIds"].toArray();
    processMultipleModelsWithData(answer["app"], "appId", [&](QJsonObject payload) {
        if (available.contains(payload["id"]))
            payload["availableToUser"] = true;
        return AppService::instance().processAppData(payload);
    });
    AppService::instance().processAppData({{"appId", LumoApp::PARLEZO}, {"authToken", Lumo::authToken()}});
}

void ClientService::takeDeletions(const QJsonObject &deletions) {
    const QJsonValue contacts = deletions["contact"];
    for (const QString &id : contacts.isObject() ? contacts.toObject().keys() : contacts.toVariant().toStringList())
        DuoService::instance().deleteDuo(id);
}

/*
 * Loads the signed-in user's data from the platform and keeps it fresh. `clientInit` asks for
 * everything and `refresh` for news since the last update time, so it needs an earlier answer that
 * had one. Both go through `ask`, which halts the refresh timer, takes answers in one after
 * another and starts the timer again. Taking in begins with users and contacts, spread over turns;
 * `takeRest` then does what remains, removes records that a full answer no longer names, and lets
 * the queued signals go.
 */
#include "lumosdk/services/client/ClientService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/LumoTools.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "lumosdk/services/client/inTurns.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/connection/LumoDuo.h"
#include "lumosdk/services/group/GroupService.h"
#include "lumosdk/services/realtime/RealTimeService.h"
#include "lumosdk/services/shop/ShopService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/LumoUser.h"
#include "lumosdk/services/user/UserService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

#include <QDateTime>

ClientService &ClientService::instance() {
    return World::current().get<ClientService>();
}

Future<QJsonObject> ClientService::clientInit(const QStringList &fields, const QString &pushToken) {
    // Sent in minutes with the sign turned, so places east of Greenwich are negative: two hours
    // east is 7200 seconds and gives -120.
    const int secondsEast = QDateTime::fromMSecsSinceEpoch(World::current().clock.wallTime()).offsetFromUtc();
    QJsonObject payload{
        {"fields", QJsonArray::fromStringList(fields + QStringList("app"))},
        {"appBuildKind", Lumo::settings().clientType},
        {"timezoneOffset", -secondsEast / 60},
    };
    LumoTools::instance().applyDevice(payload);
    if (!pushToken.isEmpty())
        payload["deviceToken"] = pushToken;
    if (const QString token = Lumo::bridges().facebook->getAccessToken(); !token.isEmpty())
        payload["fbToken"] = token;
    return ask("/client/init", payload, Items::All);
}

void ClientService::refresh() {
    if (_updateTime.isEmpty())
        return LUMO_LOG.error("calling '/client/refresh/' requires receiving the updateTime field from the "
                              "'/client/init'");
    ask("/client/refresh", {{"latestUpdateTime", _updateTime}}, Items::Some);
}

void ClientService::setClientRefresh(bool enabled, double pause) {
    _refreshEnabled = enabled;
    setClientRefreshRate(pause);
}

void ClientService::setClientRefreshRate(double pause) {
    _refreshPause = pause;
    // Without a running timer the new pause is only noted. During a request there is none, and
    // `ask` starts it with this pause afterwards.
    if (_timer)
        startTimer();
}

void ClientService::takeTimes(const QJsonObject &answer) {
    if (answer.contains("updateTime"))
        _updateTime = loose::text(answer["updateTime"]);
    // An answer without a rate, or with 0, keeps the present pause.
    if (const double pause = loose::real(answer["refreshRate"]); pause > 0)
        setClientRefreshRate(pause);
}

// Drops the old timer first, so two never run side by side. When it fires, `refresh` goes through
// `ask`, which sets up the next one. Nothing is started while refreshing is off or nobody is
// signed in.
void ClientService::startTimer() {
    stopTimer();
    if (_refreshEnabled && Lumo::me())
        _timer = World::current().clock.after(_refreshPause, [this] { refresh(); });
}

void ClientService::stopTimer() {
    // The member is cleared before the timer is removed, and calling this without a timer does
    // nothing.
    if (const SlotPtr timer = std::exchange(_timer, nullptr))
        timer->remove();
}

Future<double> ClientService::serverTime() const {
    return LumoSDKRequest::call("/time/get").map([](const QJsonObject &answer) { return loose::real(answer["time"]); });
}

Future<QJsonObject> ClientService::ask(const QString &path, const QJsonObject &payload, Items items) {
    stopTimer();
    return LumoSDKRequest::call(path, payload)
        .chain([=, this](const QJsonObject &answer) {
            // One after the other, since each takes out the contacts that it does not name.
            _taken = _taken.chainResult([=, this, me = Lumo::me()] {
                // Compares the user at the time the answer came with the one signed in when its
                // turn comes. Otherwise, after a change of account, one user's data would end up
                // with another.
                return me == Lumo::me() ? takeIn(answer, items) : Future<>::failed(LumoSdkErrors::REQUEST_PURGED);
            });
            // By now `_taken` stands for this answer's own turn, so the caller gets the answer
            // only after it has been taken in, or an empty object if nobody is signed in any more.
            return _taken.map([answer] { return Lumo::me() ? answer : QJsonObject(); });
        })
        .onResult([this] { startTimer(); }); // also after a failure, which may pass
}

Future<> ClientService::takeIn(const QJsonObject &answer, Items items) {
    if (!Lumo::me()) {
        LUMO_LOG.error("must be logged in to process a client/init or refresh");
        return Future<>::completed();
    }
    // Flagging has to come before any record is processed, as `takeRest` takes out what is still
    // flagged. Only a full answer may do this, since a refresh doesn't name everything. A list
    // that is absent leaves its records alone.
    if (items == Items::All && answer.contains("contacts"))
        Store::instance().flagGarbage<LumoDuo>();
    if (items == Items::All && answer.contains("groups"))
        Store::instance().flagGarbage<LumoGroup>();
    auto users = payloadsOf(answer["users"], "userId"), contacts = payloadsOf(answer["contacts"], "contactId");
    // Counted before the lists are moved into the lambda.
    const size_t count = users.size() + contacts.size();
    Store::instance().makeRoomFor<LumoUser, LumoProfile>(users.size());
    Store::instance().makeRoomFor<LumoDuo, LumoChat, LumoTextMessage>(contacts.size());
    // One index runs over both lists, users first: with 3 users and 2 contacts, 0 to 2 are users,
    // and 3 and 4 are contacts 0 and 1.
    auto take = [users = std::move(users), contacts = std::move(contacts)](size_t i) {
        if (i < users.size())
            UserService::instance().processUserData(users[i]);
        else
            DuoService::instance().processDuoData(contacts[i - users.size()]);
    };
    return inTurns(count, std::move(take)).map([=, this] { takeRest(answer, items); });
}

void ClientService::takeRest(const QJsonObject &answer, Items items) {
    auto &store = Store::instance();
    processMultipleModelsWithData(answer["groups"], "groupId", [](const QJsonObject &payload) {
        return GroupService::instance().processGroupData(payload);
    });
    // Reminders are handled here in one go, so they are flagged just before they are processed,
    // not in `takeIn` like contacts and groups.
    const bool hasReminders = answer.contains("pendingReminders");
    if (hasReminders && items == Items::All)
        store.flagGarbage<LumoReminder>();
    processMultipleModelsWithData(answer["pendingReminders"], "content", [](const QJsonObject &payload) {
        return AccountService::instance().processReminderData(payload);
    });
    // Listeners hear of this before the removal, while the records are still there.
    if (items == Items::All)
        store.willTakeOut.dispatch();
    if (answer.contains("contacts"))
        store.takeOut<LumoDuo>();
    if (answer.contains("groups"))
        store.takeOut<LumoGroup>();
    if (hasReminders)
        store.takeOut<LumoReminder>();

    // The payload is taken by value so that the mark can be added; being in this list is what
    // makes an item owned.
    processMultipleModelsWithData(answer["purchasedItems"], "id", [](QJsonObject payload) {
        payload["owned"] = true;
        return ShopService::instance().processShopItemData(payload);
    });
    takeApps(answer);
    // The update time moves on only after the data has been processed. If it moved earlier and the
    // taking in failed, the next refresh would skip that data.
    takeTimes(answer);
    if (answer.contains("channel"))
        RealTimeService::instance().init(answer["channel"].toObject());
    if (answer.contains("suggestedContactsCount"))
        DuoService::instance().setSuggestedContactsCount(loose::int32(answer["suggestedContactsCount"]));
    // Deletions follow the records of the same answer, and an answer without any gives an empty
    // object.
    RealTimeService::instance().takeDeletions(answer["delete"].toObject());
    // `dataLoaded` goes out before the queued signals are released, and both wait until the whole
    // answer is in place.
    Lumo::dataLoaded().dispatch(answer);
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

void ClientService::takeApps(const QJsonObject &answer) {
    const QJsonArray available = answer["availableAppIds"].toArray();
    processMultipleModelsWithData(answer["app"], "appId", [&](QJsonObject payload) {
        // The mark is only ever added; an app that isn't listed keeps its payload as it came.
        if (available.contains(idOf(payload, u"appId")))
            payload["availableToUser"] = true;
        return AppService::instance().processAppData(payload);
    });
    // Done for each answer, even one without apps, so that this app's record has the current
    // token.
    AppService::instance().processAppData({{"appId", LumoApp::PARLEZO}, {"authToken", Lumo::authToken()}});
}

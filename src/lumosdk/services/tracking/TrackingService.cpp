/*
 * Queues named events as records in the store and sends them to the platform in batches, each
 * under the current session. trackEvent() fills the queue, and batchParams() empties it into a
 * request and puts the events back if that fails. Sessions begin at the start, after a longer
 * absence, or with the first event when there is none. start() has to run first, as it takes up
 * events still in the store and listens for the app's activation.
 */
#include "lumosdk/services/tracking/TrackingService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/GUID.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/tracking/LumoTrackingEvent.h"
#include "platform/data/replaceFirst.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

TrackingService &TrackingService::instance() {
    return World::current().get<TrackingService>();
}

void TrackingService::start() {
    std::ranges::copy(Store::instance().getModelsOfType<LumoTrackingEvent>(), std::back_inserter(_events));
    ApplicationEvents::instance().activated.add([this] { startSession(); });
    ApplicationEvents::instance().deactivated.add([this] {
        if (_sendsOnFocusOut)
            sendBatch();
        _leftAt = now();
    });
    startSession();
    _leftAt = now(); // the first activation belongs to the start
}

// The clock counts milliseconds; sessions, events and batches use whole seconds.
qint64 TrackingService::now() {
    return World::current().clock.wallTime() / 1000;
}

// Looks in memory, then in the file, and makes a new id only when both are empty. It is stored at
// once, so that later runs find the same one.
const QString &TrackingService::installId() {
    static constexpr auto FILE = "lumosdkTrackingInstallId.txt";
    if (_installId.isEmpty())
        _installId = StorageManager::instance().loadText(FILE);
    if (_installId.isEmpty()) {
        _installId = GUID::create() + Lumo::settings().appId;
        StorageManager::instance().storeText(FILE, _installId);
    }
    return _installId;
}

void TrackingService::startSession() {
    constexpr qint64 SHORT_ABSENCE = 10; // seconds
    // Left at 1000 and back at 1006 continues the session; back at 1010 begins a new one. Without
    // a known departure, NEVER (-10) makes the absence at least 10, which is never short. The
    // absolute value lets a clock set far back count as a long absence.
    const qint64 time = now(), absence = time - std::exchange(_leftAt, NEVER);
    if (!_sessionId.isEmpty() && std::abs(absence) < SHORT_ABSENCE)
        return;
    // Must be set before trackEvent(), which calls startSession() while the id is empty and would
    // recurse without end.
    _sessionId = installId() + QString::number(time);
    trackEvent("sessionStart", {{"installId", installId()}});
    sessionStarted.dispatch(_sessionId);
}

// Sends first, because the batch names the session only while its id is set. The next event or
// activation then begins a new session.
void TrackingService::endSession() {
    sendBatch();
    _sessionId.clear();
}

void TrackingService::trackEvent(const QString &name, QJsonObject data, bool forceSend) {
    if (name.isEmpty())
        return LUMO_LOG.error("TrackingService", "logged event must have a name!");
    if (_sessionId.isEmpty())
        startSession();
    const QString sentName = replaceFirst(name, " ", "_");
    // These two keys replace any that the caller has put into the data.
    data["eventName"] = sentName;
    data["eventTime"] = now();
    auto &store = Store::instance();
    auto &event = store.create<LumoTrackingEvent>(sentName + QString::number(now()));
    store.updateModel(event);
    event.changeData(data);
    store.updateModel(event);
    _events.push_back(&event);
    if (forceSend || !Lumo::me())
        sendBatch();
}

void TrackingService::setBatchTimer(bool isEnabled, double delay) {
    // The old timer goes first, so repeated calls change the delay instead of adding timers.
    if (_batchTimer)
        _batchTimer->remove();
    _batchTimer = isEnabled ? World::current().clock.every(delay, [this] { sendBatch(); }) : nullptr;
}

void TrackingService::sendBatch() {
    // Exists before the request because batchParams() hooks its clean-up to it; bind() then passes
    // on the request's outcome. With an empty batch nothing is hooked and nothing is sent.
    const TriggerFuture<> delivery;
    if (const QJsonObject batch = batchParams(delivery); !batch.isEmpty())
        delivery.bind(LumoSDKRequest::call("/tracking/event/batch", batch).map([] {}));
}

QJsonObject TrackingService::batchParams(const Future<> &delivery) {
    if (_events.empty())
        return {};
    // Emptying the queue now keeps these events out of a second batch while the first is under
    // way. The caller must let `delivery` finish, or they neither return to the queue nor leave
    // the store.
    const auto events = std::exchange(_events, {});
    delivery.onResult([this, events, player = Lumo::me()](const Either<Nothing> &result) {
        // What was purged has arrived, only its answer was dropped. Nobody tells of a player who has logged out.
        const bool isOver = player && player != Lumo::me();
        // Only a failure that is no purge, with the same player or none at the time of the call,
        // puts events back, behind any that came meanwhile. Otherwise their records are removed.
        if (result.isLeft() && result.getLeft().type() != LumoSdkErrors::REQUEST_PURGED && !isOver)
            std::ranges::copy(events, std::back_inserter(_events));
        else
            for (LumoTrackingEvent *event : events)
                event->remove();
    });
    QJsonArray contents;
    for (const LumoTrackingEvent *event : events)
        contents.append(event->content());
    QJsonObject batch{{"eventData", contents}, {"appId", Lumo::settings().appId}, {"batchTime", now()}};
    if (!_sessionId.isEmpty())
        batch["sessionId"] = _sessionId;
    return batch;
}

// The parameters go before the fragment: for user 7 and app 5, "page?a=1#top" becomes
// "page?a=1&source_userId=7&source_appId=5#top". An address without a query gets "?&" first, and
// the user is "null" when nobody is signed in.
QString TrackingService::addTrackingToURL(const QString &url, const QString &source) const {
    const LumoMe *me = Lumo::me();
    const QString address = url.section('#', 0, 0), fragment = url.section('#', 1, 1);
    return address + (address.contains('?') ? "" : "?") + "&source_userId=" + (me ? me->id() : "null") +
           "&source_appId=" + Lumo::settings().appId + (source.isEmpty() ? "" : "&source_ref=" + source) +
           (fragment.isEmpty() ? "" : '#' + fragment);
}

Future<QString> TrackingService::shortenURL(const QString &url) const {
    return LumoSDKRequest::call("/tracking/link/encode", {{"url", url}}).map([](const QJsonObject &answer) {
        return loose::text(answer["url"]);
    });
}

// Goes out directly, past the event queue, and nothing here looks at the answer.
void TrackingService::trackCrossPromo(const QString &action, const LumoApp &target, const QString &campaignId) const {
    QJsonObject payload{{"action", action}, {"targetAppId", target.id()}};
    if (!campaignId.isEmpty())
        payload["ref"] = campaignId;
    LumoSDKRequest::call("/tracking/crosspromo/track", payload);
}

void TrackingService::startPerformanceMeasureService(const Trackers &trackers,
                                                     const std::vector<int> &trackingSeconds) {
    if (_performance)
        return LUMO_LOG.warn("TrackingService", "Performance measure service already started");
    // Built in place because its handlers keep its address. It counts as started even when it has
    // already measured today and stays idle.
    _performance.emplace(trackers, trackingSeconds);
}

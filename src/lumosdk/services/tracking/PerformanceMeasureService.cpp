/*
 * Samples frame times and memory use while the app is active and hands the trackers a summary at
 * set numbers of seconds. The constructor decides whether this run measures at all, then hooks
 * start() and stop() to the app's activation and deactivation. While running, a timer counts
 * seconds and a frame callback collects samples and triggers report(), which removes the time it
 * has served and stops the measuring after the last.
 */
#include "lumosdk/services/tracking/PerformanceMeasureService.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/LumoLogger.h"
#include "lumosdk/core/LumoTools.h"
#include "platform/data/Json.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/device/DeviceFacts.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

#include <numeric>
#include <QDateTime>

namespace {

constexpr auto TITLE = "PerformanceMeasureService", DATE_FILE = "PerformanceMeasureService.lastSessionDate";
constexpr double SLOW_FRAME = 100; // milliseconds

double sum(const std::vector<double> &values) {
    return std::accumulate(values.begin(), values.end(), 0.);
}

double average(const std::vector<double> &values) {
    return sum(values) / double(values.size());
}

// The factor is about 1 / (1024 * 1024), so 104857600 bytes give 100.
double megabytes(double bytes) {
    return std::round(bytes * 9.54e-7);
}

QString list(const std::vector<int> &seconds) {
    QStringList all;
    for (const int time : seconds)
        all << QString::number(time);
    return all.join(", ") + " seconds";
}

} // namespace

// Returns early without trackers or when today is already taken. No handler is added then, so the
// object stays idle for its whole life. Otherwise the handlers keep `this`, and the object must
// neither move nor die while they can be called.
PerformanceMeasureService::PerformanceMeasureService(Trackers trackers, std::vector<int> trackingTimes)
    : _trackers(std::move(trackers))
    , _trackingTimes(std::move(trackingTimes)) {
    if (_trackers.empty()) {
        LUMO_LOG.error(TITLE, "trackers can't be null or empty");
        return;
    }
    const QDateTime now = QDateTime::fromMSecsSinceEpoch(World::current().clock.wallTime());
    auto &storage = StorageManager::instance();
    // Compares calendar days in local time, not 24 hours: a run at 23:50 does not keep one at
    // 00:10 from measuring.
    if (storage.loadObject(DATE_FILE).toDateTime().toLocalTime().date() == now.date()) {
        LUMO_LOG.info(TITLE, "Already tracked performances on this device today. Will track again tomorrow.");
        return;
    }
    // Stored before the first sample, so even a run that ends before any report uses up the day.
    storage.storeObject(DATE_FILE, now);
    ApplicationEvents::instance().activated.add([this] { start(); });
    ApplicationEvents::instance().deactivated.add([this] { stop(); });
    LUMO_LOG.info(
        TITLE,
        QString("Initialized with %1 trackers. Will track after %2").arg(_trackers.size()).arg(list(_trackingTimes)));
    start();
}

// `_everySecond` doubles as the sign that measuring runs, so a second activation adds no second
// timer. Seconds and samples stay as they were, which lets the count resume after a pause.
void PerformanceMeasureService::start() {
    if (_trackingTimes.empty() || _everySecond)
        return;
    LUMO_LOG.info(TITLE, _seconds ? QString("Resuming at %1 seconds").arg(_seconds) : "Starting");
    // Without this the whole pause would count as one very long frame.
    _frameStart = 0;
    _everyFrame = World::current().frames.onFrame([this] { onFrame(); });
    _everySecond = World::current().clock.every(1000, [this] { ++_seconds; });
}

void PerformanceMeasureService::stop() {
    if (!_everySecond)
        return;
    std::exchange(_everyFrame, nullptr)->remove();
    std::exchange(_everySecond, nullptr)->remove();
    LUMO_LOG.info(TITLE, QString("Stopped at %1 seconds").arg(_seconds));
}

// The first frame after a start only sets the mark, as a duration needs two.
void PerformanceMeasureService::onFrame() {
    const double now = World::current().clock.now();
    if (_frameStart > 0) {
        _frames.push_back(now - _frameStart);
        _memory.push_back(double(DeviceFacts::privateMemory()));
    }
    _frameStart = now;
    // Only the front is compared, so the times must ascend: with 120 before 60, the second report
    // would follow on the next frame. The front exists because start() refuses an empty list and
    // report() stops after the last.
    if (!_frames.empty() && _seconds >= _trackingTimes.front())
        report();
}

void PerformanceMeasureService::report() {
    QJsonObject data = measurements();
    LUMO_LOG.info(TITLE,
                  QString("Tracking after %1 seconds. Measurements: ").arg(_trackingTimes.front()) + jsonText(data));
    data["os"] = LumoTools::instance().os();
    data["appVersion"] = Lumo::clientVersion();
    data["runtimeVersion"] = qVersion();
    data["device"] = LumoTools::instance().deviceModel();
    for (const auto &tracker : _trackers)
        tracker->logEvent("Performance Measure", data);
    _trackingTimes.erase(_trackingTimes.begin());
    if (!_trackingTimes.empty())
        return LUMO_LOG.info(TITLE, "Remaining tracking times: " + list(_trackingTimes));
    LUMO_LOG.info(TITLE, "All tracking done");
    stop();
}

// Covers all samples since the first start, not since the previous report, and needs at least one.
// Frames averaging 20 ms give 50 FPS; slow frames adding up to 3000 ms within 60 seconds give a
// lag share of 0.05.
QJsonObject PerformanceMeasureService::measurements() const {
    std::vector<double> slow;
    std::ranges::copy_if(_frames, std::back_inserter(slow), [](double frame) { return frame > SLOW_FRAME; });
    // The program has no runtime beside it, so all its memory is its own.
    const double memory = megabytes(_memory.back());
    return {
        {"averageFPS", std::round(1000 / average(_frames))},
        {"relativeLagTime", std::round(100 * sum(slow) / 1000 / _seconds) / 100},
        {"currentTotalMemoryMB", memory},
        {"currentRuntimeMemoryMB", memory},
        {"averageRuntimeMemoryMB", megabytes(average(_memory))},
        {"elapsedSeconds", _seconds},
    };
}

/*
 * Keeps tasks in a map sorted by due time and then by registration, and runs them from its front.
 * In real mode a single-shot timer is set for the earliest task and set again after each run. By
 * hand, advance() moves _now from one due time to the next and waits in between for whatever
 * hold() counts.
 */
#include "platform/time/Clock.h"

#include <cmath>
#include <QCoreApplication>
#include <QDateTime>
#include <QScopeGuard>

Clock::Clock(Mode mode)
    : _mode(mode)
    , _wallTimeAtStart(QDateTime::currentMSecsSinceEpoch()) {
    _sinceStart.start();
    _wake.setSingleShot(true);
    _wake.setTimerType(Qt::PreciseTimer);
    QObject::connect(&_wake, &QTimer::timeout, &_wake, [this] {
        const auto goOn = qScopeGuard([this] { wakeForNext(); }); // also when a callback has thrown
        runDue(now());
    });
}

double Clock::now() const {
    return _mode == Mode::Real ? double(_sinceStart.nsecsElapsed()) / 1e6 : _now;
}

qint64 Clock::wallTime() const {
    // The system's clock can be set while the game runs, so it is asked anew.
    return _mode == Mode::Real ? QDateTime::currentMSecsSinceEpoch() : _wallTimeAtStart + qint64(_now);
}

void Clock::setWallTime(qint64 milliseconds) {
    // Less what has passed, so that wallTime() by hand gives this very value now: at _now = 500,
    // 10000 is kept as 9500.
    _wallTimeAtStart = milliseconds - qint64(_now);
}

SlotPtr Clock::schedule(double delay, double period, std::shared_ptr<Callback> callback) {
    _tasks.emplace(Due(now() + std::max(delay, 0.), ++_order), Task{period, callback});
    wakeForNext();
    return callback;
}

void Clock::runDue(double until) {
    _now = std::max(_now, until);
    const quint64 last = _order; // what is scheduled meanwhile runs in a later turn
    for (auto next = _tasks.begin(); next != _tasks.end() && next->first.first <= until;) {
        if (next->first.second > last) {
            ++next;
            continue;
        }
        // A copy, as the entry is erased before the call. The callback may change the map, which
        // is why the search starts over afterwards.
        const auto [due, task] = *next;
        _tasks.erase(next);
        if (task.period > 0 && !task.callback->isRemoved()) {
            // Keeps to the old grid: due at 100 with a period of 100 and run at 350, two ticks
            // were missed and the next is due at 400.
            const double missed = std::floor((until - due.first) / task.period);
            _tasks.emplace(Due(due.first + task.period * (missed + 1), ++_order), task);
        }
        task.callback->call();
        next = _tasks.begin();
    }
}

void Clock::wakeForNext() {
    while (!_tasks.empty() && _tasks.begin()->second.callback->isRemoved())
        _tasks.erase(_tasks.begin());
    if (_mode == Mode::Real && !_tasks.empty())
        _wake.start(std::max(0, int(std::ceil(_tasks.begin()->first.first - now()))));
}

std::shared_ptr<void> Clock::hold() {
    ++*_held;
    // The deleter runs for a null pointer too, and its share of the counter lets a holder outlive
    // the clock.
    return {nullptr, [held = _held](void *) { --*held; }};
}

bool Clock::advance(double milliseconds) {
    const double end = _now + milliseconds;
    for (;;) {
        if (!settle())
            return false;
        // Drops removed tasks from the front, so that the check below looks at one that still
        // counts.
        wakeForNext();
        if (_tasks.empty() || _tasks.begin()->first.first > end)
            break;
        runDue(_tasks.begin()->first.first);
    }
    _now = end;
    return true;
}

bool Clock::settle() {
    constexpr int PATIENCE = 10000; // real milliseconds until an answer counts as lost
    QElapsedTimer waited;
    waited.start();
    QCoreApplication::sendPostedEvents();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    while (*_held > 0) {
        if (waited.elapsed() > PATIENCE)
            return false;
        QCoreApplication::processEvents(QEventLoop::AllEvents | QEventLoop::WaitForMoreEvents, 50);
    }
    return true;
}

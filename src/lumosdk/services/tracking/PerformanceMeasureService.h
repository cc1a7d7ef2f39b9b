#pragma once
#include "lumosdk/services/tracking/ITracker.h"
#include "platform/events/Slot.h"

// Measures how fast the app draws and how much memory it takes while somebody looks at it, on one run a day. Tells the
// trackers after each of the given numbers of seconds.
class PerformanceMeasureService {
public:
    PerformanceMeasureService(Trackers trackers, std::vector<int> trackingTimes);

private:
    void start();
    void stop();
    void onFrame();
    void report();
    QJsonObject measurements() const;

    const Trackers _trackers;
    std::vector<int> _trackingTimes; // those still to come
    int _seconds = 0;                // that somebody has looked at the app
    double _frameStart = 0;          // 0 when it is not known
    std::vector<double> _frames, _memory;
    SlotPtr _everySecond, _everyFrame;
};

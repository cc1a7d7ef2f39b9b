#pragma once
#include "logic/records/MasteryItem.h"
#include "ui/screens/play/CoreStarAnimationDisplay.h"

class Clip;
class MasteryMeter;

// The stars that a row of right answers earns: the meter of the player grows, they fly into it one after the other, and
// it fills.
class StarFlight {
public:
    // How far the player had come before these stars.
    StarFlight(Node &area, CoreStarAnimationDisplay &trail, MasteryMeter &meter, int stars, MasteryItem mastery);
    ~StarFlight();
    StarFlight(const StarFlight &) = delete;

    Signal<> firstArrived;
    Signal<> filled; // a level is complete; this ends the flight

private:
    void enlargeUserMastery();
    void light(Node &star);
    void takeOff();
    void moveFlyingStars();
    // So many frames after it has reached the meter.
    void land(int star, int frames);

    Node &_area;
    CoreStarAnimationDisplay &_trail;
    MasteryMeter &_meter;
    const double _meterScale;
    const int _stars;
    MasteryItem _mastery;

    std::vector<std::shared_ptr<Clip>> _flying;
    std::vector<QPointF> _starts;
    Clip *_target = nullptr; // the star of the meter that is being filled
    NodePtr _light;          // behind it
    QPointF _targetPoint;
    double _targetStarScale = 1;
    int _frame = 0;
    Context _context;
};

#pragma once
#include <memory>
#include <QByteArray>
#include <QPointF>

class Node;

// Something that happens to a node: a touch, an arrival, the report of a clip's script.
struct Event {
    // Sent by the display. Touches go up through the parents, the others stay on their node.
    static inline const QByteArray ADDED = "addedToStage", REMOVED = "removedFromStage";
    static inline const QByteArray OVER = "over", DOWN = "down", MOVE = "move", UP = "up", OUT = "out", CLICK = "click";
    static inline const QByteArray SWIPE = "swipe", WHEEL = "wheel";

    explicit Event(QByteArray eventName, bool goesUp = false)
        : name(std::move(eventName))
        , bubbles(goesUp) {}

    QByteArray name;
    bool bubbles;
    QPointF stagePosition = {}; // of a touch, in pixels of the stage
    int touchId = 0;
    int swipeOffset = 0; // -1 to the left, +1 to the right
    QPointF way = {};    // that the mouse wheel goes, in pixels of the stage: down and to the right are positive
    int keyCode = 0;     // of a key, as the game numbers them

    std::shared_ptr<Node> target = {};
    std::shared_ptr<Node> pressed = {}; // what the finger was put on, which it may have left since

    // The event goes no further up; other listeners on the same node still get it.
    void stop() { _stopped = true; }
    // Nobody else gets it.
    void stopAtOnce() { _stopped = _stoppedAtOnce = true; }
    bool isStopped() const { return _stopped; }
    bool isStoppedAtOnce() const { return _stoppedAtOnce; }

private:
    bool _stopped = false, _stoppedAtOnce = false;
};

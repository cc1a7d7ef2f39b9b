#pragma once

// One direction in which a window moves over a content: with the finger, on by itself, and back from beyond an end.
// Lengths are in units of the content, times in milliseconds. It has no clock of its own, and feels the same whether
// its steps are long or short.
struct ScrollAxis {
    // Where the window rests at the beginning and at the end of the content.
    double first = 0, last = 0;

    double position = 0;
    double speed = 0; // 0 when it is hardly noticed

    bool isBefore() const { return position < first; }
    bool isBeyond() const { return position > last; }
    bool isWithin() const { return !isBefore() && !isBeyond(); }

    void jumpTo(double place);
    void stop() { setPace(0); }

    // Each moves it as far as it comes in this time.
    void drag(double distance, double time);
    void coast(double time);
    // True once it is there.
    bool approach(double target, double topSpeed, double time);

    double pace = 0; // the speed that it goes on with

private:
    // Gives the speed at which it came there, or on its way there.
    double move(double place, double topSpeed, double time);
    void setPace(double unitsAMillisecond);
};

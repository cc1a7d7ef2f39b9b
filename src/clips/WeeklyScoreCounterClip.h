#pragma once
#include "platform/clips/Clip.h"

// Rolls from one number to the next.
class WeeklyScoreCounterClip final : public Clip {
public:
    void setCount(int count);
    int nextCount = 0;

private:
    void set(const QByteArray &part) override { write(part, nextCount); }
    void write(const QByteArray &part, int count);
};

#pragma once
#include "util/Context.h"

// Measures Android's soft keyboard once it stands open.
class KeyboardMeasurement {
public:
    static constexpr double FIRST_OPENING = 1000, OTHER_HEIGHT = 500; // milliseconds until it stands

    explicit KeyboardMeasurement(std::function<void()> onMeasured)
        : _onMeasured(std::move(onMeasured)) {}

    void start(double delay);
    void cancel() { _context.renew(); }

private:
    const std::function<void()> _onMeasured;
    Context _context;
};

#pragma once
#include "platform/clips/Clip.h"
#include "util/Context.h"

class Shape;

// A number in a pill that is as wide as the number needs.
class PowerUpCount final : public Clip {
public:
    void setCount(int count);
    // Count for the next number.
    void setLineStyle(QColor color) { _line = color; }
    void setFillColor(QColor color) { _fill = color; }

    // Turns white for a moment, and then calls back.
    void changePowerUpIndicator(std::function<void()> callback = {});

private:
    QColor _line = "#FFFFFF", _fill = "#F92E3C";
    std::shared_ptr<Shape> _pill;
    Context _blink{this};
    std::optional<Tint> _tintBefore;
};

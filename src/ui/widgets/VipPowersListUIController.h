#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

// Lets the lines of a column rise and fade in, one after the other. Hidden ones are left out, and the others close up.
class VipPowersListUIController {
public:
    explicit VipPowersListUIController(int fadeInFrames = 5, int framesBetweenTwo = 3, double rise = 36)
        : _fadeIn(fadeInFrames)
        , _between(framesBetweenTwo)
        , _rise(rise) {}

    // Two lines at least, as they were drawn. It ends with the scope.
    void setupTextsAnimation(Context &scope, const std::vector<NodePtr> &lines) const;

private:
    const int _fadeIn, _between;
    const double _rise;
};

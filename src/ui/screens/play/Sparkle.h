#pragma once
#include "platform/display/Bitmap.h"

// One sparkle of a trail: a bare picture that is exchanged while it falls.
struct Sparkle {
    std::shared_ptr<Bitmap> view;
    size_t animationFrame = 0;
};

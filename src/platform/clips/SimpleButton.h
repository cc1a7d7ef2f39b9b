#pragma once
#include "platform/clips/Clip.h"

// Shows its three frames by itself: up, over and down.
class SimpleButton final : public Clip {
public:
    SimpleButton();
};

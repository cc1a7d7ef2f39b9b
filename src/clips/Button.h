#pragma once
#include "platform/clips/Clip.h"

// Shows "clicked" while a finger is on it, else "normal".
class Button : public Clip {
public:
    Button();
};

#pragma once
#include "platform/display/Node.h"

// Holds parts of a drawing together that come, go and move as one. They belong to the clip around it.
class Group final : public Node {
public:
    bool isTouchTarget() const override { return false; }
    bool isMereGroup() const override { return true; }
};

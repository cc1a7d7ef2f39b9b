#pragma once
#include "platform/display/Node.h"

// Dims a part of the stage, and tells that something is on its way.
class LoadingOverlay final : public Node {
public:
    LoadingOverlay(double width, double height, double textScale = 1);
};

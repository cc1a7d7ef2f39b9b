#pragma once
#include "platform/display/Node.h"

// Tells a beginner what to do before the first film runs, and frames the answers. It lies over the play area and takes
// all taps.
class TutorialOverlay final : public Node {
public:
    TutorialOverlay();
};

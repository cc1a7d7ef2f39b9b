#pragma once
#include "platform/clips/Clip.h"

// Can be tapped once. From then on it shows "feedback".
class ReportButton final : public Clip {
public:
    ReportButton();
};

#pragma once
#include "platform/display/Node.h"

// Welcomes a new VIP with all that comes with it, on the whole stage.
class VipIntroductionPopUp final : public Node {
public:
    VipIntroductionPopUp();
};
